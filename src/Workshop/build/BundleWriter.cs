using Engine;
using Shared;

namespace Workshop;

/// <summary>Packs assets into the bytes of one bundle file.</summary>
public static class BundleWriter
{
    /// <summary>What shapes a bundle besides its assets.</summary>
    public static string Form => CodeDigest.Of([typeof(BundleWriter).GetMethod(nameof(Write))!]);

    public static byte[] Write(Bundle bundle, Func<BuiltAsset, byte[]> read, TextCipher cipher)
    {
        if (bundle.IsText)
        {
            return TextBundleWriter.Write(
                bundle.Assets.Select(asset =>
                    KeyValuePair.Create(asset.Source.Path[(asset.Path.IndexOf('/') + 1)..], read(asset))), cipher);
        }

        var pack = new AssetPackWriter();
        foreach (var asset in bundle.Assets)
        {
            var format = AssetKinds.Of(asset.Extension);
            pack.Add(asset.Path, format.Kind,
                format.Read is null ? read(asset) : AssetCodec.Write(Plain(asset, format.Read(read(asset)))).Bytes);
        }

        return pack.ToBytes();
    }

    private static Engine.Asset Plain(BuiltAsset asset, Engine.Asset plain)
    {
        plain.Name = Path.GetFileNameWithoutExtension(asset.Source.Path);
        if (plain is Texture picture)
        {
            picture.Density = asset.Source.Density;
        }

        return plain;
    }
}
