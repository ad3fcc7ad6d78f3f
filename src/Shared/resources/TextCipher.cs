using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Shared;

/// <summary>
/// Enciphers whole files in place without growing them: three passes over two unequal halves, so every byte
/// depends on the key and on all the others, and equal beginnings of two files don't show.
/// </summary>
public sealed class TextCipher : IDisposable
{
    private const int HalfSize = SHA256.HashSizeInBytes;
    private const int KeySize = 32;
    private const int BlockSize = 16;
    private const int StepSize = 4096;

    private readonly byte[] _first;
    private readonly byte[] _middle;
    private readonly byte[] _last;

    public TextCipher(string key)
    {
        if (string.IsNullOrWhiteSpace(key))
        {
            throw new ArgumentException("The key of the text bundles is empty.", nameof(key));
        }

        var master = Encoding.UTF8.GetBytes(key.Trim());
        byte[] Part(string name) =>
            HKDF.DeriveKey(HashAlgorithmName.SHA256, master, KeySize, info: Encoding.ASCII.GetBytes(name));
        _first = Part("first");
        _middle = Part("middle");
        _last = Part("last");
    }

    public void Encipher(Span<byte> content) => Run(content, _first, _last);

    public void Decipher(Span<byte> content) => Run(content, _last, _first);

    public void Dispose()
    {
        foreach (var key in new[] { _first, _middle, _last })
        {
            CryptographicOperations.ZeroMemory(key);
        }
    }

    // Each pass is its own inverse, so going back means taking the keys in the other order.
    private void Run(Span<byte> content, byte[] opening, byte[] closing)
    {
        if (content.Length <= HalfSize)
        {
            // Too short for two halves.
            Mask(content, _middle, []);
            return;
        }

        var half = content[..HalfSize];
        var rest = content[HalfSize..];
        Mask(rest, opening, half);
        Span<byte> digest = stackalloc byte[HalfSize];
        HMACSHA256.HashData(_middle, rest, digest);
        Combine(half, digest);
        Mask(rest, closing, half);
    }

    /// <summary>Combines the content with a key stream that depends on the salt.</summary>
    private static void Mask(Span<byte> content, byte[] key, ReadOnlySpan<byte> salt)
    {
        using var aes = Aes.Create();
        aes.Key = HMACSHA256.HashData(key, salt);
        var counters = new byte[StepSize];
        var stream = new byte[StepSize];
        var block = 0L;
        for (var at = 0; at < content.Length; at += StepSize)
        {
            for (var counter = 0; counter < StepSize; counter += BlockSize)
            {
                BinaryPrimitives.WriteInt64LittleEndian(counters.AsSpan(counter), block++);
            }

            aes.EncryptEcb(counters, stream, PaddingMode.None);
            Combine(content[at..Math.Min(at + StepSize, content.Length)], stream);
        }
    }

    private static void Combine(Span<byte> content, ReadOnlySpan<byte> with)
    {
        var words = MemoryMarshal.Cast<byte, ulong>(content);
        var withWords = MemoryMarshal.Cast<byte, ulong>(with);
        for (var i = 0; i < words.Length; i++)
        {
            words[i] ^= withWords[i];
        }

        for (var i = words.Length * sizeof(ulong); i < content.Length; i++)
        {
            content[i] ^= with[i];
        }
    }
}
