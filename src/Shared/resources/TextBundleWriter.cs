using System.IO.Compression;

namespace Shared;

/// <summary>Writes the text bundles: zip archives of tables, settings and scripts, each entry enciphered.</summary>
public static class TextBundleWriter
{
    // Archives of the same entries are equal, whenever they are made.
    private static readonly DateTimeOffset Stamp = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static byte[] Write(IEnumerable<KeyValuePair<string, byte[]>> entries, TextCipher cipher)
    {
        var result = new MemoryStream();
        using (var archive = new ZipArchive(result, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in entries.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            {
                var hidden = content.AsSpan().ToArray();
                cipher.Encipher(hidden);

                // Enciphered bytes don't shrink.
                var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
                entry.LastWriteTime = Stamp;
                using var stream = entry.Open();
                stream.Write(hidden);
            }
        }

        return result.ToArray();
    }
}
