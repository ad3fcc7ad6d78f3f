using System.IO.Compression;

namespace Shared;

/// <summary>An open text bundle, for readers without the client's resource manager. Several threads can read at once.</summary>
[ClosedToScripts]
public sealed class TextBundleReader(string path, TextCipher cipher) : IDisposable
{
    // An archive reads all its entries through one stream.
    private readonly Lock _reading = new();
    private readonly ZipArchive _archive = ZipFile.OpenRead(path);

    public IEnumerable<string> Names => _archive.Entries.Select(entry => entry.FullName);

    /// <summary>The plain bytes of an entry, its name in any letter case; null when there is none.</summary>
    public byte[]? Read(string name)
    {
        byte[] content;
        lock (_reading)
        {
            if ((_archive.GetEntry(name) ?? _archive.Entries.FirstOrDefault(e =>
                e.FullName.Equals(name, StringComparison.OrdinalIgnoreCase))) is not { } entry)
            {
                return null;
            }

            content = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(content);
        }

        cipher.Decipher(content);
        return content;
    }

    public void Dispose() => _archive.Dispose();
}
