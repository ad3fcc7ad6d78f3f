using Engine;
using Shared;

namespace TVG;

/// <summary>Deciphers what the text bundles hold.</summary>
public static class Encrpytion
{
    private static TextCipher? _cipher;

    /// <summary>Deciphers the first bytes in place. The key is built into the package.</summary>
    public static void tvgdecrypt(byte[] content, int len)
    {
        _cipher ??= BuiltIn.Load<TextAsset>(Path.GetFileNameWithoutExtension(TextKey.FileName)) is { } key
            ? new TextCipher(key.Text)
            : throw new NotSupportedException("The package holds no key for the text bundles.");
        _cipher.Decipher(content.AsSpan(0, len));
    }
}
