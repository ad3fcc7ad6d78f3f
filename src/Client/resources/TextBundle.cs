using System.IO.Compression;
using Engine;
using Shared;

namespace TVG;

/// <summary>One open bundle of tables, settings or scripts: a zip archive, or an asset bundle of texts.</summary>
[ClosedToScripts]
public class TextBundle
{
    private readonly string _name;
    private readonly ZipArchive? _zipFile;
    private readonly AssetPack? _assetBundle;

    public TextBundle(string name, string bundlePath, bool isZip)
    {
        _name = name;
        if (isZip)
        {
            _zipFile = new ZipArchive(new FileStream(bundlePath, FileMode.Open, FileAccess.Read,
                FileShare.ReadWrite | FileShare.Delete));
        }
        else
        {
            _assetBundle = AssetPack.Open(bundlePath);
        }
    }

    public byte[]? LoadAsset(string assetPath) =>
        _zipFile is null ? _assetBundle?.Load<TextAsset>(assetPath)?.Bytes : ZipHelper.ExtractFileToMemory(_zipFile, assetPath);

    public void UnLoad()
    {
        _zipFile?.Dispose();
        _assetBundle?.Close(withLoaded: false);
    }

    public override string ToString() => _name;
}
