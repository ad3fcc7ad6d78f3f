namespace Engine;

/// <summary>Writes files whole or not at all.</summary>
public static class SafeFile
{
    public static void Write(string file, string text) => Write(file, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Through a temporary file beside it. <paramref name="ownerOnly"/> keeps other users of the machine from reading it.
    /// </summary>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var part = file + ".part";
        File.Delete(part);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }
        using (var stream = new FileStream(part, options))
        {
            stream.Write(bytes);
            stream.Flush(true);
        }
        File.Move(part, file, true);
    }
}
