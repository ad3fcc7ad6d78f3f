using Shared;

namespace Workshop;

/// <summary>Makes all content of the checkout.</summary>
internal sealed class BuildCommand : ICommand
{
    public string Name => "build";

    public string Help => "makes everything that the game loads into artifacts/play";

    public int Run(string[] arguments)
    {
        var build = new ContentBuild(PlayFolder.Path, AssetCache.Open(), Languages.Supported);
        build.Run(Found.All<IAssetMaker>());
        var faults = build.Errors.Count > 0 ? build.Errors : CheckCommand.Problems();
        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        return faults.Count == 0 ? 0 : 1;
    }
}
