using System.Text;

namespace Engine;

/// <summary>A file that the game reads itself.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;

    public string Text => Encoding.UTF8.GetString(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Bytes.AsSpan(3) : Bytes);
}

/// <summary>A TrueType or OpenType file.</summary>
public sealed class Font(byte[] file) : Asset
{
    public byte[] File { get; } = file;
}
