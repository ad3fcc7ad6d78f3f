using System.Diagnostics;
using Shared;
using Workshop;

namespace Benchmarks;

/// <summary>What it costs to make the content, how large it is, and whether it comes out the same again.</summary>
internal static class Content
{
    /// <summary>As "play" does it: a program of its own, with all its checks.</summary>
    public static void Unchanged()
    {
        var seconds = Enumerable.Range(0, 4).Select(_ =>
        {
            var watch = Stopwatch.StartNew();
            using var build =
                Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Workshop.dll"), "build"])
                {
                    RedirectStandardOutput = true,
                })!;
            build.StandardOutput.ReadToEnd();
            build.WaitForExit();
            return build.ExitCode == 0
                ? watch.Elapsed.TotalSeconds
                : throw new InvalidOperationException("The content has errors.");
        }).Skip(1).Order().ToList();
        Measure.Print("a build with nothing to do", seconds[1], 3, "s");
        Measure.Print("all bundles",
            Directory.EnumerateFiles(PlayFolder.Bundles).Sum(file => new FileInfo(file).Length) / 1e6, 290, "MB");
    }

    /// <summary>
    /// Makes everything again without a cache, and compares it with the content that the checkout has made before.
    /// </summary>
    public static void Cold()
    {
        var folder = Directory.CreateTempSubdirectory("cold").FullName;
        try
        {
            Environment.SetEnvironmentVariable(TextKey.Variable,
                File.ReadAllText(Path.Combine(PlayFolder.BuiltIn, TextKey.FileName)));
            var (watch, before) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
            new ContentBuild(folder, new AssetCache(Path.Combine(folder, "cache")), Languages.Supported).Run(
                Found.All<IAssetMaker>());
            Measure.Print("a build from nothing", watch.Elapsed.TotalSeconds, 180, "s",
                $"{(Environment.CpuUsage.TotalTime - before).TotalSeconds:0} s of processor time");

            var other = Directory.EnumerateFiles(Path.Combine(folder, Path.GetFileName(PlayFolder.Bundles)))
                .Select(file => (Fresh: file, Old: Path.Combine(PlayFolder.Bundles, Path.GetFileName(file))))
                .Where(pair =>
                    !File.Exists(pair.Old) || !File.ReadAllBytes(pair.Fresh).AsSpan().SequenceEqual(File.ReadAllBytes(pair.Old)))
                .Select(pair => Path.GetFileName(pair.Fresh)).ToList();
            Measure.Print("bundles with other bytes than before", other.Count, 0, "", string.Join(' ', other));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
