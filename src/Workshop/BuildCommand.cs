using Shared;

namespace Workshop;

/// <summary>Makes all content of the checkout.</summary>
internal sealed class BuildCommand : ICommand
{
    // What the files were when the content was last found without a fault.
    private static readonly string _checkedFile = Path.Combine(PlayFolder.Path, "checked.state");

    public string Name => "build";

    public string Help => "builds everything that the game loads, into artifacts/play";

    public int Run(string[] arguments)
    {
        var build = new ContentBuild(PlayFolder.Path, AssetCache.Open(), Languages.Supported);
        build.Run(Found.All<IAssetMaker>());
        var faults = build.Errors.Count > 0 ? build.Errors : Check();
        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// The checks take longer than a build with nothing to do, so they run only when a file has changed that they may read.
    /// </summary>
    private static List<string> Check()
    {
        var state = InputDigests.OfText(string.Join('\n',
            new[] { Checkout.File("content"), Checkout.File("src"), AppContext.BaseDirectory }
                .SelectMany(static folder => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
                .Select(static file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
                .Order(StringComparer.Ordinal)));
        if (File.Exists(_checkedFile) && File.ReadAllText(_checkedFile) == state)
        {
            return [];
        }

        var faults = CheckCommand.Problems();
        if (faults.Count == 0)
        {
            CheckCommand.TellNotes();
            File.WriteAllText(_checkedFile, state);
        }

        return faults;
    }
}
