using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;
using Shared;
using TVG;

namespace Workshop;

/// <summary>Makes the game's content: only what changed, on all processors, and the same bytes from the same sources.</summary>
public sealed class ContentBuild(string target, AssetCache cache, IReadOnlyList<string> languages)
{
    private const string ContentFolder = "content";

    private static readonly TimeSpan _betweenReports = TimeSpan.FromSeconds(5);

    private readonly List<string> _errors = [];
    private readonly ConcurrentDictionary<string, bool> _lost = new();
    private readonly PathProvider _paths = new(target, null, null);
    private int _made;

    /// <summary>What went wrong; everything else was made all the same.</summary>
    public IReadOnlyList<string> Errors => _errors;

    public void Run(IReadOnlyList<IAssetMaker> makers)
    {
        var watch = Stopwatch.StartNew();
        var begun = DateTime.UtcNow;
        var assets = AssetCatalogue.Gather(makers, new InputDigests(), _errors);
        var resources = assets.Where(asset => asset.Path.StartsWith("builtin/", StringComparison.Ordinal)).ToList();
        var textKey = KeepTextKey();
        using var cipher = new TextCipher(textKey);
        var form = BundleWriter.Form;
        var bundles = BundlePlan.Make([.. assets.Except(resources)], languages);
        var known = BundleState.Load(target);
        var stale = bundles.Where(bundle => !known.IsCurrent(bundle, bundle.Key(form, textKey), _paths.UabRootPath)).ToList();

        cache.Keep(assets.Select(asset => asset.Key));
        var missing = stale.SelectMany(bundle => bundle.Assets).Concat(resources).DistinctBy(asset => asset.Key)
            .Where(asset => !cache.Has(asset.Key)).ToList();

        // Checkouts that build at the same time each begin elsewhere, and leave out what another has made by then.
        Random.Shared.Shuffle(CollectionsMarshal.AsSpan(missing));
        Make(missing);
        if (missing.Count > 0 && Checkout.ChangedSince(ContentFolder, begun))
        {
            DropOvertaken(missing, makers);
        }

        Directory.CreateDirectory(_paths.UabRootPath);
        Parallel.ForEach(stale, bundle =>
        {
            var present = bundle with { Assets = [.. bundle.Assets.Where(IsMade)] };
            var content = BundleWriter.Write(present, asset => cache.Read(asset.Key), cipher);
            SafeFile.Write(Path.Combine(_paths.UabRootPath, bundle.Name), content);
            known.Set(bundle, present.Assets.Count == bundle.Assets.Count ? bundle.Key(form, textKey) : "", content);
        });
        foreach (var resource in resources.Where(IsMade))
        {
            WriteWhenChanged(Path.Combine(target, resource.Source.Path), cache.Read(resource.Key));
        }

        Drop(bundles);
        known.Save(bundles);
        cache.Prune();
        new ListWriter(target, languages).Write(bundles, known);
        Console.WriteLine(
            $"{assets.Count} assets, {_made} made; {bundles.Count} bundles, {stale.Count} written; {watch.Elapsed.TotalSeconds:0.0} s");
    }

    private void Make(List<BuiltAsset> assets)
    {
        // On a thread of its own: the pool's are all at work.
        using var done = new ManualResetEventSlim();
        var reporter = new Thread(() =>
        {
            while (!done.Wait(_betweenReports))
            {
                Console.WriteLine($"Making the content: {_made} of {assets.Count}");
            }
        });
        reporter.Start();

        // One at a time, since some take a thousand times as long as others.
        var options = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(assets, EnumerablePartitionerOptions.NoBuffering), options, Make);
        done.Set();
        reporter.Join();
    }

    // When a file is saved during the build, an asset may be made from the new file under the digest of the old one.
    private void DropOvertaken(List<BuiltAsset> made, IReadOnlyList<IAssetMaker> makers)
    {
        var current = AssetCatalogue.Gather(makers, new InputDigests(), []).Select(asset => asset.Key).ToHashSet();
        var overtaken = made.FindAll(asset => !current.Contains(asset.Key));
        foreach (var asset in overtaken)
        {
            _lost[asset.Key] = true;
            cache.Remove(asset.Key);
        }

        if (overtaken.Count > 0)
        {
            _errors.Add($"{overtaken[0].Source.Path}: its sources changed during the build; build again");
        }
    }

    // Another checkout that shares the cache may just have dropped what it saw change.
    private bool IsMade(BuiltAsset asset)
    {
        if (cache.Has(asset.Key))
        {
            return true;
        }

        lock (_lost)
        {
            if (!cache.Has(asset.Key) && !_lost.ContainsKey(asset.Key))
            {
                Make(asset);
            }

            return cache.Has(asset.Key);
        }
    }

    private void Make(BuiltAsset asset)
    {
        try
        {
            if (!cache.Has(asset.Key))
            {
                cache.Write(asset.Key, asset.Source.Make());
            }

            Interlocked.Increment(ref _made);
        }
        catch (Exception failure)
        {
            _lost[asset.Key] = true;
            lock (_errors)
            {
                _errors.Add($"{asset.Source.Path}: {failure.GetBaseException().Message}");
            }
        }
    }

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
        foreach (var file in Directory.EnumerateFiles(_paths.UabRootPath).Where(file => !wanted.Contains(Path.GetFileName(file))))
        {
            File.Delete(file);
        }
    }
}
