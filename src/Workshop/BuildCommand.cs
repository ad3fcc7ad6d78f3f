using Shared;

namespace Workshop;

/// <summary>Makes all content of the checkout.</summary>
internal sealed class BuildCommand : ICommand
{
    // Of the files with which the content was last checked and found without a fault.
    private static readonly string _soundFile = Path.Combine(PlayFolder.Path, "sound.state");

    public string Name => "build";

    public string Help => "makes everything that the game loads into artifacts/play";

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

    /// <summary>The checks take longer than a build with nothing to do, so they run only when a file has changed that they may read.</summary>
    private static List<string> Check()
    {
        var state = InputDigests.OfText(string.Join('\n', new[] { Checkout.File("content"), Checkout.File("src"), AppContext.BaseDirectory }
            .SelectMany(static folder => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
            .Select(static file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal)));
        if (File.Exists(_soundFile) && File.ReadAllText(_soundFile) == state)
        {
            return [];
        }

        var faults = CheckCommand.Problems();
        if (faults.Count == 0)
        {
            File.WriteAllText(_soundFile, state);
        }

        return faults;
    }
}
