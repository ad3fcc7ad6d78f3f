using Engine;
using Shared;

namespace TVG;

/// <summary>One bundle file, opened when something is first asked of it.</summary>
[ClosedToScripts]
public class AssetBundleLoader(string bundlePath, bool loadfromStreaming, bool skipNotFoundReport) : IDisposable
{
    private AssetPack? _ab;

    public AssetPack? LoadBundle()
    {
        if (_ab is not null || (!loadfromStreaming && !File.Exists(bundlePath)))
        {
            return _ab;
        }

        _ab = AssetPack.Open(bundlePath, loadfromStreaming);
        if (_ab is null && !skipNotFoundReport)
        {
            EngineLog.Error("Load assetbundle failed. -- " + bundlePath);
        }

        return _ab;
    }

    public bool ContainAsset(string assetName) => _ab?.Contains(assetName) == true;

    public T? Load<T>(string assetName) where T : Asset => LoadBundle()?.Load<T>(assetName);

    public T[]? LoadAll<T>() where T : Asset => LoadBundle()?.LoadAll<T>();

    /// <summary>Closes the bundle; what was loaded from it stays.</summary>
    public virtual void Dispose()
    {
        _ab?.Close(withLoaded: false);
        _ab = null;
        GC.SuppressFinalize(this);
    }
}
