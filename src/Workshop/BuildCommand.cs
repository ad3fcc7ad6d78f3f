namespace Workshop;

/// <summary>Makes everything in content/ into what the game loads.</summary>
internal sealed class BuildCommand : ICommand
{
    public string Name => "build";

    public string Help => "makes the content";

    public int Run(string[] arguments)
    {
        Console.WriteLine("There is no content to make yet.");
        return 0;
    }
}
