using System.IO.Compression;
using Shared;

namespace Workshop;

/// <summary>Packs assets into the bytes of one bundle file.</summary>
public static class BundleWriter
{
    // Bundles of the same assets are equal, whenever they are made.
    private static readonly DateTimeOffset Stamp = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    // Already small; stored as they are, they can be read straight from the file.
    private static readonly HashSet<string> Stored = [".png", ".webp", ".opus"];

    public static byte[] Write(Bundle bundle, Func<BuiltAsset, byte[]> read, TextCipher cipher)
    {
        if (bundle.IsText)
        {
            return TextBundleWriter.Write(
                bundle.Assets.Select(asset => KeyValuePair.Create(asset.Source.Path[(asset.Path.IndexOf('/') + 1)..], read(asset))), cipher);
        }

        var result = new MemoryStream();
        using (var archive = new ZipArchive(result, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var asset in bundle.Assets)
            {
                var entry = archive.CreateEntry(asset.Path, Stored.Contains(asset.Extension) ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = Stamp;
                using var stream = entry.Open();
                stream.Write(read(asset));
            }
        }

        return result.ToArray();
    }
}
