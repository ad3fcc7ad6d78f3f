using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Workshop;

/// <summary>Digests of the files and folders that assets are made from, each read once in a build.</summary>
public sealed class InputDigests
{
    private readonly ConcurrentDictionary<string, Lazy<string>> _known = new();

    public string Of(string path) => _known.GetOrAdd(path, p => new Lazy<string>(() => Calculate(p))).Value;

    public static string OfText(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private string Calculate(string path)
    {
        var full = Checkout.File(path);
        if (File.Exists(full))
        {
            using var file = File.OpenRead(full);
            return Convert.ToHexStringLower(SHA256.HashData(file));
        }

        // A missing folder is an empty one: its first file changes the digest.
        // On this thread alone: the pool's others may all be waiting for this very digest.
        return OfText(string.Join('\n', Checkout.Files(path).Select(file => $"{file} {Of(file)}")));
    }
}
