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
        build.Run(Makers());
        foreach (var error in build.Errors)
        {
            Console.Error.WriteLine(error);
        }

        return build.Errors.Count == 0 ? 0 : 1;
    }

    private static IEnumerable<IAssetMaker> Makers() =>
        from type in typeof(IAssetMaker).Assembly.GetTypes()
        where type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IAssetMaker))
        orderby type.Name
        select (IAssetMaker)Activator.CreateInstance(type)!;
}
