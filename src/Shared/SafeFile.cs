using System.Text;

namespace Shared;

/// <summary>Writes a file whole or not at all, so that a stop in the middle leaves the old one.</summary>
public static class SafeFile
{
    private static readonly UTF8Encoding WithoutMark = new(false);

    public static void Write(string path, string text) => Write(path, WithoutMark.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var fresh = path + ".new";
        File.WriteAllBytes(fresh, content);
        File.Move(fresh, path, overwrite: true);
    }
}
