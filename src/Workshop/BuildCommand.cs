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

        if (AssetListCheck.Waiting().Count() is > 0 and var waiting)
        {
            Console.WriteLine($"{waiting} models wait for their components; \"workshop check\" lists them");
        }

        return faults.Count == 0 ? 0 : 1;
    }
}
