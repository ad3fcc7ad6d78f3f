using System.Text;

namespace Engine;

/// <summary>A file that the game reads itself.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;

    public string Text => Encoding.UTF8.GetString(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Bytes.AsSpan(3) : Bytes);
}

/// <summary>A TrueType or OpenType file.</summary>
public sealed class Font(ReadOnlyMemory<byte> file) : Asset
{
    public ReadOnlyMemory<byte> File { get; } = file;

    /// <summary>For libraries that read the file in place. It stays there for as long as the font is kept.</summary>
    public unsafe nint Pin() => (nint)File.Pin().Pointer;
}
