using Engine;

namespace TVG;

public static partial class ResourceMgr
{
    /// <summary>The template's object, or a new copy of it.</summary>
    public static SceneObject? SyncLoadResource(string resPath, bool instantiate, bool addToCache) =>
        Redirected(resPath) is { } item
            ? SyncLoadAssetFromStreamingFolder<SceneObject>(item.BundleName, item.RedirectAssetPath, true, true)
            : SyncLoadResourceBase<SceneObject>(resPath, instantiate, addToCache, null);

    public static Texture? SyncLoadTexture(string texturePath, bool addToCache) => Redirected(texturePath) is { } item
        ? SyncLoadAssetFromStreamingFolder<Texture>(item.BundleName, item.RedirectAssetPath, false, true)
        : SyncLoadResourceBase<Texture>(texturePath, false, addToCache, null);

    /// <summary>For a texture that may be missing: no error is logged.</summary>
    public static Texture? FindTexture(string texturePath) => As<Texture>(LoadResource<Texture>(texturePath, false, null));

    /// <summary>The text of a text asset, empty when there is none.</summary>
    public static string SyncLoadText(string resPath) => (Redirected(resPath) is { } item
        ? SyncLoadAssetFromStreamingFolder<TextAsset>(item.BundleName, item.RedirectAssetPath, false, true)
        : SyncLoadResourceBase<TextAsset>(resPath, false, false, null))?.Text ?? "";

    public static Material? SyncLoadMaterial(string mtlPath, bool addToCache) =>
        SyncLoadResourceBase<Material>(mtlPath, false, addToCache, null);

    public static PoseClip? SyncLoadAnimationClip(string animPath, bool addToCache) =>
        SyncLoadResourceBase<PoseClip>(animPath, false, addToCache, null);

    public static SoundClip? SyncLoadAudioClip(string resPath, bool addToCache) =>
        SyncLoadResourceBase<SoundClip>(resPath, false, addToCache, clip =>
        {
            if (clip.State is LoadState.Unloaded or LoadState.Failed)
            {
                clip.Load();
            }
        });

    /// <summary>Loads an asset of any kind; scene objects come from templates.</summary>
    public static T? SyncLoadResourceBase<T>(
        string resPath, bool instantiate, bool addToCache, AfterLoadAssetFromBundle<T>? afterLoadFunc)
        where T : EngineObject
    {
        var loaded = LoadResource(resPath, addToCache, afterLoadFunc);
        if (loaded is null)
        {
            EngineLog.Error("SyncLoadResource failed: " + resPath);
            return null;
        }

        return instantiate ? Instantiate<T>(loaded) : As<T>(loaded);
    }

    /// <summary>A text of the built-in resources, which lie in no bundle.</summary>
    public static string? SyncLoadTextFromResourcesFolder(string resPath, bool outputLogWhenFailed)
    {
        var text = BuiltIn.Load<TextAsset>(resPath)?.Text;
        if (text is not null)
        {
            EngineLog.Info($"Load {resPath} from build in resources folder Succeed!");
        }
        else if (outputLogWhenFailed)
        {
            EngineLog.Error($"Load {resPath} from build in resources folder Failed!");
        }

        return text;
    }

    private static AssetRedirectItem? Redirected(string path) => _assetsRedirectMap?.GetValueOrDefault(path);

    // Scene objects lie in the bundles as templates.
    private static T? As<T>(Asset? asset) where T : EngineObject => asset as T ?? (asset as Template)?.Original as T;

    private static T? Instantiate<T>(Asset asset) where T : EngineObject => asset switch
    {
        Template template => template.Make() as T,
        Material material => new Material(material) as T,
        _ => asset as T,
    };

    private static Asset? LoadKind<T>(AssetPack bundle, string name) where T : EngineObject =>
        bundle.Load(name, typeof(T) == typeof(SceneObject) ? typeof(Template) : typeof(T));

    private static T? SyncLoadAssetFromStreamingFolder<T>(string? bundleName, string resName, bool instantiate, bool addToCache)
        where T : EngineObject
    {
        Asset? asset;
        if (_cache.TryGetValue(resName, out var cached))
        {
            asset = cached.GetObject();
        }
        else
        {
            using var loader = new AssetBundleLoader(PackageFile(bundleName + _pathProvider!.UabExt), true, false);
            asset = loader.LoadBundle() is { } bundle ? LoadKind<T>(bundle, _uabResMap!.GetAssetNameInBundle(resName)) : null;
            if (asset is not null && addToCache)
            {
                _cache.TryAdd(resName, new CacheGameObject(asset, CacheType.Normal));
            }
        }

        var found = As<T>(asset);
        if (!instantiate)
        {
            return found;
        }

        if (found is null)
        {
            EngineLog.Error($"instantiate error, bundle: {bundleName}, asset: {resName.ToLowerInvariant()}");
            return null;
        }

        return Instantiate<T>(asset!);
    }

    private static Asset? LoadResource<T>(string resName, bool addToCache, AfterLoadAssetFromBundle<T>? afterLoadFunc)
        where T : EngineObject
    {
        // One path may name assets of several kinds, such as a window and its music; only one of them is in the cache.
        if (_cache.TryGetValue(resName, out var cached) && cached.GetObject() is var known && known != null
            && As<T>(known) is not null)
        {
            return known;
        }

        if (_uabResMap is not { } map)
        {
            // Without bundles, as in previews and tests, the assets come from whoever runs the engine.
            return AssetPack.Elsewhere?.Invoke(resName, typeof(T) == typeof(SceneObject) ? typeof(Template) : typeof(T));
        }

        var path = resName.ToLowerInvariant();
        return LoadFromGroups(map.GetRelatedBundles(path), LoadFromStreamingFolder && !Device.InEditor)
            ?? LoadFromGroups(map.FallbackRes, fromPackage: false);

        Asset? LoadFromGroups(List<UabResourceMap.UabGroup>? groups, bool fromPackage)
        {
            for (var i = 0; i < groups?.Count; i++)
            {
                var group = groups[i];
                if (LoadFromGroup(group, fromPackage) is { } asset)
                {
                    if (addToCache)
                    {
                        _cache.TryAdd(path, new CacheGameObject(asset, CacheType.Normal));
                    }

                    afterLoadFunc?.Invoke(As<T>(asset)!);
                    map.AddRuntimeResMap(path, group);
                    return asset;
                }
            }

            return null;
        }

        Asset? LoadFromGroup(UabResourceMap.UabGroup group, bool fromPackage)
        {
            var name = map.GetAssetNameInBundle(path);
            if (_bundleCache.TryGetValue(group.UabName, out var open))
            {
                return LoadFrom(open.GetObject(), group, name);
            }

            var loader = new AssetBundleLoader(BundleFile(group.UabName, fromPackage), fromPackage, false);
            if (loader.LoadBundle() is not { } bundle)
            {
                return null;
            }

            LoadDependentBundle(group.UabName, group.DependentUabName, fromPackage);
            if (BundleCacheEnabled)
            {
                // First of all, since what is loaded may name more of the same bundle.
                _bundleCache.Add(group.UabName, bundle, CacheType.Always);
                return LoadFrom(bundle, group, name);
            }

            var asset = LoadFrom(bundle, group, name);
            loader.Dispose();
            UnLoadDependentBundle(group.UabName, group.DependentUabName);
            return asset;
        }

        Asset? LoadFrom(AssetPack bundle, UabResourceMap.UabGroup group, string name)
        {
            if (!bundle.Contains(name))
            {
                return null;
            }

            var asset = LoadKind<T>(bundle, name);
            if (asset is null)
            {
                EngineLog.Info($"Load {path} From Bundle {group.UabName} Failed ");
            }

            return asset;
        }
    }

    /// <summary>What an asset names by its path and no open bundle holds: a layout's pictures, a model's materials.</summary>
    private static Asset? FindNamed(string path, Type kind) =>
        kind == typeof(Template) ? LoadResource<SceneObject>(path, false, null)
            : kind == typeof(Texture) ? LoadResource<Texture>(path, false, null)
            : kind == typeof(Material) ? LoadResource<Material>(path, false, null)
            : kind == typeof(Mesh) ? LoadResource<Mesh>(path, false, null)
            : kind == typeof(PoseClip) ? LoadResource<PoseClip>(path, false, null)
            : kind == typeof(SoundClip) ? LoadResource<SoundClip>(path, false, null)
            : LoadResource<Asset>(path, false, null);
}
