using Engine;

namespace TVG;

public static partial class ResourceMgr
{
    /// <summary>Opens the scene's bundle and starts loading the scene.</summary>
    public static SceneLoad AsyncLoadScene(string sceneName)
    {
        LoadSceneBundle(sceneName);
        return Scenes.LoadAsync(sceneName);
    }

    /// <summary>After a scene change: frees what nothing uses any more.</summary>
    public static void OnSceneLoaded(int level)
    {
        Memory.DropUnused();
        Memory.Collect();
    }

    public static void ClearCachedLoadedAsset() => Remove(_cache, entry => entry.GetCacheType() == CacheType.Normal, _ => { });

    /// <summary>Closes the cached bundles of that type and the shorter-lived ones; what was loaded from them stays.</summary>
    public static void ClearCachedBundle(CacheType level)
    {
        Remove(_bundleCache, entry => entry.GetCacheType() <= level, entry => entry.GetObject().Close(withLoaded: false));
        if (level > CacheType.Normal)
        {
            _bundleDepLoaded.Clear();
        }
    }

    public static void ClearCachedAsset()
    {
        ClearCachedLoadedAsset();
        ClearCachedBundle(CacheType.Normal);
    }

    public static void Release(CacheType cacheType)
    {
        CloseTextBundles();
        ClearCachedBundle(cacheType);
        _cache.Clear();
        Memory.DropUnused();
    }

    public static void DoDispose()
    {
        CloseTextBundles();
        Remove(_bundleCache, _ => true, entry => entry.GetObject().Close(withLoaded: true));
        _uabResMap = null;
        AssetPack.Elsewhere = null;
        TextsElsewhere = null;
        _cache.Clear();
        _bundleDepLoaded.Clear();
        _shaderLoadCache.Clear();
        _shaderCache.Clear();
        _fontCache.Clear();
        Memory.DropUnused();
    }

    private static void Remove<T>(Dictionary<string, T> cache, Func<T, bool> isOver, Action<T> close)
    {
        foreach (var (key, entry) in cache.Where(pair => isOver(pair.Value)).ToList())
        {
            close(entry);
            cache.Remove(key);
        }
    }

    private static string BundleFile(string name, bool inPackage) =>
        inPackage ? PackageFile(name) : Path.Combine(_pathProvider!.UabRootPath, name);

    // Files of the package are named from its folder.
    private static string PackageFile(string name) => $"{_pathProvider!.UabFilesDirName}/{name}";

    private static void LoadDependentBundle(string bundleName, List<string> depBundles, bool loadFromStreaming)
    {
        if (!_bundleDepLoaded.Add(bundleName))
        {
            return;
        }

        foreach (var name in depBundles.Where(name => !_bundleCache.ContainsKey(name)))
        {
            if (new AssetBundleLoader(BundleFile(name, loadFromStreaming), loadFromStreaming, false).LoadBundle() is { } bundle)
            {
                _bundleCache.Add(name, bundle, CacheType.Always);
            }
        }
    }

    private static void UnLoadDependentBundle(string bundleName, List<string> depBundles)
    {
        if (_bundleDepLoaded.Remove(bundleName))
        {
            foreach (var name in depBundles)
            {
                if (_bundleCache.Remove(name, out var bundle))
                {
                    bundle.GetObject().Close(withLoaded: false);
                }
            }
        }
    }

    private static void LoadSceneBundle(string sceneName)
    {
        if (_uabResMap?.GetSceneBundle(sceneName) is not { } bundle)
        {
            EngineLog.Info($"can not find bundle contained [{sceneName}] ");
            return;
        }

        var path = Path.Combine(_pathProvider!.UabRootPath, bundle);
        LoadOneSceneBundle(path);
        LoadOneSceneBundle(path.Replace(_pathProvider.UabExt, _sceneDepName, StringComparison.Ordinal));
    }

    private static void LoadOneSceneBundle(string path)
    {
        if (_bundleCache.ContainsKey(path) || !File.Exists(path))
        {
            return;
        }

        if (AssetPack.Open(path) is { } bundle)
        {
            _bundleCache.Add(path, bundle, CacheType.Normal);
        }
        else
        {
            EngineLog.Error("Load scene ab failed: " + path);
        }
    }

    /// <summary>The engine asks for the objects of a scene once its bundle is open.</summary>
    private static Template? FindScene(string sceneName) => _uabResMap?.GetSceneBundle(sceneName) is { } bundle
        && _bundleCache.TryGetValue(Path.Combine(_pathProvider!.UabRootPath, bundle), out var open)
            ? open.GetObject().Load<Template>(sceneName)
            : null;
}
