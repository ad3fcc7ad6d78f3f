using System.Diagnostics;
using Engine;
using Shared;
using TVG;

namespace Workshop;

/// <summary>Makes the game's content: only what changed, on all processors, and the same bytes from the same sources.</summary>
public sealed class ContentBuild(string target, AssetCache cache, IReadOnlyList<string> languages)
{
    private readonly List<string> errors = [];
    private readonly PathProvider paths = new(target, null, null);
    private int made;

    /// <summary>What went wrong; everything else was made all the same.</summary>
    public IReadOnlyList<string> Errors => errors;

    public void Run(IEnumerable<IAssetMaker> makers)
    {
        var watch = Stopwatch.StartNew();
        var digests = new InputDigests();
        var assets = AssetCatalogue.Gather(makers, digests, errors);
        var resources = assets.Where(asset => asset.Path.StartsWith("builtin/", StringComparison.Ordinal)).ToList();
        var textKey = KeepTextKey();
        using var cipher = new TextCipher(textKey);
        var form = string.Join(' ', BundleWriter.Sources.Select(digests.Of));
        var bundles = BundlePlan.Make([.. assets.Except(resources)], languages);
        var known = BundleState.Load(target);
        var stale = bundles.Where(bundle => !known.IsCurrent(bundle, bundle.Key(form, textKey), paths.UabRootPath)).ToList();

        Make([.. stale.SelectMany(bundle => bundle.Assets).Concat(resources).DistinctBy(asset => asset.Key)]);
        Directory.CreateDirectory(paths.UabRootPath);
        Parallel.ForEach(stale, bundle =>
        {
            var present = bundle with { Assets = [.. bundle.Assets.Where(asset => cache.Has(asset.Key))] };
            var content = BundleWriter.Write(present, asset => cache.Read(asset.Key), cipher);
            SafeFile.Write(Path.Combine(paths.UabRootPath, bundle.Name), content);
            known.Set(bundle, present.Assets.Count == bundle.Assets.Count ? bundle.Key(form, textKey) : "", content);
        });
        foreach (var resource in resources.Where(asset => cache.Has(asset.Key)))
        {
            WriteWhenChanged(Path.Combine(target, resource.Source.Path), cache.Read(resource.Key));
        }

        Drop(bundles);
        known.Save(bundles);
        new ListWriter(target, languages).Write(bundles, known);
        Console.WriteLine($"{assets.Count} assets, {made} made; {bundles.Count} bundles, {stale.Count} written; {watch.Elapsed.TotalSeconds:0.0} s");
    }

    private void Make(List<BuiltAsset> assets) => Parallel.ForEach(assets.Where(asset => !cache.Has(asset.Key)), asset =>
    {
        try
        {
            cache.Write(asset.Key, asset.Source.Make());
            Interlocked.Increment(ref made);
        }
        catch (Exception failure)
        {
            lock (errors)
            {
                errors.Add($"{asset.Source.Path}: {failure.GetBaseException().Message}");
            }
        }
    });

    // A key is a secret of the deployment: given from outside, or made up once for this folder.
    private string KeepTextKey()
    {
        var file = Path.Combine(target, "builtin", TextKey.FileName);
        var given = Environment.GetEnvironmentVariable(TextKey.Variable);
        var key = !string.IsNullOrWhiteSpace(given) ? given.Trim()
            : File.Exists(file) ? File.ReadAllText(file)
            : Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32));
        WriteWhenChanged(file, System.Text.Encoding.UTF8.GetBytes(key));
        return key;
    }

    private static void WriteWhenChanged(string file, byte[] content)
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(content))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            SafeFile.Write(file, content);
        }
    }

    private void Drop(List<Bundle> bundles)
    {
        var wanted = bundles.Select(bundle => bundle.Name).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(paths.UabRootPath).Where(file => !wanted.Contains(Path.GetFileName(file))))
        {
            File.Delete(file);
        }
    }
}
