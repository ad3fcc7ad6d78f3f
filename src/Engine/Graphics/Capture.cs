namespace Engine;

/// <summary>Pictures of the whole screen, as PNG files.</summary>
public static class Capture
{
    private static readonly List<string> _files = [];

    /// <summary>Written at the end of this frame, with everything that it shows.</summary>
    public static void Screen(string file) => _files.Add(file);

    internal static bool IsWanted => _files.Count > 0;

    internal static void Take()
    {
        if (_files.Count == 0)
        {
            return;
        }
        var png = Texture.FromScreen(new Rect(0, 0, View.Width, View.Height)).ToPng();
        foreach (var file in _files)
        {
            try
            {
                SafeFile.Write(file, png);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"The picture \"{file}\" can't be written: {e.Message}");
            }
        }
        _files.Clear();
    }
}
