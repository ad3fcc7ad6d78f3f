using Engine;

namespace TVG;

/// <summary>Loads every asset by its path.</summary>
public static class ResourceMgr
{
    public enum InitStatus
    {
        InitLoadListFail = 0,
        InitMissListFail = 1,
        InitSucceed = 2,
        InitRecoverSucceed = 3,
        InitSuccedWithoutUab = 4,
    }

    public static bool LoadFromStreamingFolder { get; set; }
    public static bool BundleListUpdated { get; set; }
    public static bool BundleCacheEnabled { get; set; }
    public static PathProvider? GetPathProvider() => null;
    public static bool OnUpdated() => false;
    public static ELanguage CurrentLanguage { private get; set; }
    public static InitStatus Init(PathProvider pathProvider, INativeOs? nativeOs, bool useObb) => InitStatus.InitLoadListFail;
    public static void SetRunTimeDecryptFunc(Action<byte[], int> func) => Unfinished.Request();
    public static SceneLoad AsyncLoadScene(string sceneName) => Scenes.LoadAsync(sceneName);
    public static void UnloadTextBundle(string bundleName) => Unfinished.Request();
    public static void Release(CacheType cacheType) => Unfinished.Request();
    public static void OnLevelLoaded(ELevel level) => Unfinished.Request();
    public static void DoDispose() => Unfinished.Request();
    public delegate void AfterLoadAssetFromBundle<T>(T asset);

    public static string? SyncLoadTextFromResourcesFolder(string resPath, bool outputLogWhenFailed) => BuiltIn.Load<TextAsset>(resPath)?.Text;
    public static string SyncLoadText(string assetPath) => "";
    public static byte[]? SyncLoadAssetFromTextBundle(string bundleName, string assetName) => null;
    public static Texture? SyncLoadTexture(string assetPath, bool addToCache) => null;
    public static T? SyncLoadAsset<T>(string assetPath, bool addToCache) where T : Asset => null;
    public static T? SyncLoadResourceBase<T>(string resPath, bool instantiate, bool addToCache, AfterLoadAssetFromBundle<T>? afterLoadFunc) where T : EngineObject => null;
    public static SceneObject? SyncLoadResource(string resPath, bool instantiate, bool addToCache) => null;
    public static Font? FindFont(string fontName) => null;
    public static Shader? FindShader(string shaderName) => Shader.BuiltIn(shaderName);
    public static void ClearCachedLoadedAsset() => Unfinished.Request();
}
