using System.Security.Cryptography;

namespace TVG;

public static class Checksum
{
    private const int BlockSize = 16384;

    /// <summary>The file's MD5 digest as the lists carry it: 32 lower-case hexadecimal characters.</summary>
    public static string Calculate(string path)
    {
        if (!File.Exists(path))
        {
            throw new FileNotFoundException($"File not found: {path}", path);
        }

        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, BlockSize);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }
}
