namespace TVG;

/// <summary>Tells which bundles may hold an asset, a scene or the assets of a kind.</summary>
public class UabResourceMap(string uabExt = ".uab")
{
    // Answers of a single group reuse this list.
    private readonly List<UabGroup?> _retContainer = [null];
    private readonly Dictionary<string, UabGroup> _resMap = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, UabGroup> _buildsMap = [];
    private List<UabBuildBatch> _uabBuilds = [];
    private Dictionary<string, string> _sceneMap = [];
    private List<uint> _usedFonts = [];

    public string? CodeVersion { get; set; }
    public string? ResVersion { get; set; }

    /// <summary>The groups that are asked when no other has the asset.</summary>
    public List<UabGroup> FallbackRes { get; set; } = [];

    /// <summary>Reads both lists; false, with the map as it was, when the bundle list doesn't load.</summary>
    public bool LoadMapFile(string resListPath, string codeListPath)
    {
        var code = new CodeInfoFile();
        if (code.Load(codeListPath))
        {
            CodeVersion = code.Version;
        }

        var list = new UabInfoFile();
        if (!list.Load(resListPath))
        {
            return false;
        }

        _retContainer[0] = null;
        _buildsMap.Clear();
        _resMap.Clear();
        _uabBuilds = [.. list.UabMap.Values];
        _sceneMap = list.SceneUabMap;
        _usedFonts = list.UsedFonts;
        ResVersion = list.Header.Version;
        FallbackRes = GetUabGroupByType(AssetType.Fallback);
        return true;
    }

    /// <summary>The groups to try in order, or null. An answer of one group is good until the next call.</summary>
    public List<UabGroup>? GetRelatedBundles(string assetResPath)
    {
        if (_resMap.TryGetValue(assetResPath, out var known))
        {
            return Single(known);
        }

        // The longest matching source path wins; several builds may share it.
        var longest = _uabBuilds.Where(build => Covers(build, assetResPath)).Select(build => build.SourcePath)
            .MaxBy(path => path.Length);
        if (longest is null)
        {
            return null;
        }

        var hash = HashCollection.BkdrHash(assetResPath);
        var groups = _uabBuilds
            .Where(build => build.UabCount > 0 && build.SourcePath.Equals(longest, StringComparison.OrdinalIgnoreCase))
            .Select(build => GroupOf(build, hash % (int)build.UabCount))
            .ToList();
        return groups.Count == 1 ? Single(groups[0]) : groups;
    }

    /// <summary>The name under which the bundle holds the asset.</summary>
    public string GetAssetNameInBundle(string assetResPath) => assetResPath[(assetResPath.LastIndexOf('/') + 1)..];

    public void AddRuntimeResMap(string assetResPath, UabGroup uabGroup) => _resMap.TryAdd(assetResPath, uabGroup);

    public List<UabGroup> GetUabGroupByType(AssetType assetType) =>
        [.. OfType(assetType)
            .SelectMany(build => Enumerable.Range(0, (int)build.UabCount).Select(index => new UabGroup(build, index, uabExt)))];

    /// <summary>The files of all bundles of that type, each build's dependencies after its own.</summary>
    public List<string> GetUabNamesByType(AssetType assetType) =>
        [.. OfType(assetType).SelectMany(build => Names(build, "", build.UabCount, uabExt).Concat(Dependencies(build, uabExt)))];

    public bool IsFontUsed(uint index) => _usedFonts.Count == 0 || _usedFonts.Contains(index);

    public string? GetSceneBundle(string sceneName) => _sceneMap.GetValueOrDefault(sceneName.ToLowerInvariant());

    private static bool Covers(UabBuildBatch build, string path) =>
        build.SourcePath.Length > 0 && path.StartsWith(build.SourcePath, StringComparison.OrdinalIgnoreCase);

    private static IEnumerable<string> Names(UabBuildBatch build, string kind, uint count, string extension) =>
        Enumerable.Range(0, (int)count).Select(index => $"{build.Name}_{kind}{index}{extension}");

    private static IEnumerable<string> Dependencies(UabBuildBatch build, string extension) =>
        Names(build, "tex_", build.DepTexUabCount, extension).Concat(Names(build, "model_", build.DepModelUabCount, extension));

    private List<UabGroup> Single(UabGroup group)
    {
        _retContainer[0] = group;
        return _retContainer!;
    }

    private IEnumerable<UabBuildBatch> OfType(AssetType assetType) =>
        _uabBuilds.Where(build => build.AssetType == (uint)assetType);

    private UabGroup GroupOf(UabBuildBatch build, int index)
    {
        var key = $"{build.Name}_{index}";
        if (!_buildsMap.TryGetValue(key, out var group))
        {
            _buildsMap[key] = group = new UabGroup(build, index, uabExt);
        }

        return group;
    }

    /// <summary>One bundle of a build, with the bundles that it needs.</summary>
    public class UabGroup(UabBuildBatch build, int index, string uabExt = ".uab")
    {
        public string UabName { get; } = $"{build.Name}_{index}{uabExt}";

        public List<string> DependentUabName { get; } = [.. Dependencies(build, uabExt)];
    }
}
