namespace Workshop;

/// <summary>Lists everything that is missing or wrong in the content.</summary>
internal sealed class CheckCommand : ICommand
{
    public string Name => "check";

    public string Help => "lists what is missing or wrong in the content";

    public static List<string> Problems() =>
        [.. Found.All<IContentCheck>().AsParallel().AsOrdered().SelectMany(check => check.Problems())];

    public int Run(string[] arguments)
    {
        var problems = Problems();
        problems.ForEach(Console.WriteLine);
        return problems.Count == 0 ? 0 : 1;
    }
}
