using Engine;

namespace TVG;

/// <summary>Loads every asset by its path.</summary>
public static class ResourceMgr
{
    public delegate void AfterLoadAssetFromBundle<T>(T asset);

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
