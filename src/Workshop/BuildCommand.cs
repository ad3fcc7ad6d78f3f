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
        foreach (var error in build.Errors)
        {
            Console.Error.WriteLine(error);
        }

        var layouts = build.Errors.Count == 0 ? LayoutCheck.Problems(LayoutFiles.All) : [];
        layouts.ForEach(problem => Console.Error.WriteLine($"{problem.Place}: error: {problem.Text}"));
        if (CheckCommand.Problems().Count is > 0 and var problems)
        {
            Console.WriteLine($"{problems} faults in the content; \"workshop check\" lists them");
        }

        if (AssetListCheck.Waiting().Count() is > 0 and var waiting)
        {
            Console.WriteLine($"{waiting} models wait for their components; \"workshop check\" lists them");
        }

        return build.Errors.Count + layouts.Count == 0 ? 0 : 1;
    }
}
