namespace Shared;

/// <summary>Where the made content of this checkout lies, which is also the game's persistent folder.</summary>
public static class PlayFolder
{
    private const string Variable = "PLAY_FOLDER";

    /// <summary>The checkout's top folder: the nearest one above the program that holds the content sources.</summary>
    public static string Checkout { get; } = Find();

    public static string Path { get; } = Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } folder
        ? System.IO.Path.GetFullPath(folder)
        : System.IO.Path.Combine(Checkout, "artifacts", "play");

    /// <summary>The bundles.</summary>
    public static string Bundles => System.IO.Path.Combine(Path, "dlcs");

    /// <summary>The resources that are built into the package: launch data and the key of the text bundles.</summary>
    public static string BuiltIn => System.IO.Path.Combine(Path, "builtin");

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (Directory.Exists(System.IO.Path.Combine(folder.FullName, "content"))
                && File.Exists(System.IO.Path.Combine(folder.FullName, "global.json")))
            {
                return folder.FullName;
            }
        }

        return Directory.GetCurrentDirectory();
    }
}
