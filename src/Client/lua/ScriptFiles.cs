using Engine;

namespace Client;

/// <summary>
/// Scripts may name only files of their own, in the game's folder on this device. What the game runs on and the player's logins
/// and worlds, which are there as well, are closed to them.
/// </summary>
internal static class ScriptFiles
{
    // How the names of the game's own files begin, with those of its update lists and of the copies kept among them.
    private static readonly string[] _game = ["builtin", "dlcs", "server", "credentials", "prefs", "uab", "code", "V.txt"];

    /// <exception cref="UnauthorizedAccessException">It would lie elsewhere.</exception>
    public static string Find(string path)
    {
        var file = Path.GetFullPath(path, Path.GetFullPath(Device.PersistentFolder));
        return IsOpen(file) ? file : throw new UnauthorizedAccessException($"\"{path}\" is no file for scripts");
    }

    public static bool IsOpen(string file)
    {
        var inside = Path.GetRelativePath(Device.PersistentFolder, file).Split(Path.DirectorySeparatorChar);
        return !Path.IsPathRooted(inside[0]) && inside[0] is not ("." or "..")
            && !Array.Exists(_game, own => inside[0].StartsWith(own, StringComparison.OrdinalIgnoreCase));
    }
}
