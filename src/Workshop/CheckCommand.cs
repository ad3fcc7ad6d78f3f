namespace Workshop;

/// <summary>Lists everything that is missing or wrong in the content.</summary>
internal sealed class CheckCommand : ICommand
{
    public string Name => "check";

    public string Help => "lists what is missing or wrong in the content";

    public static List<string> Problems() => Problems(Found.Makers<IContentCheck>());

    /// <summary>A check that fails, mostly over a fault that another one names, doesn't stop the others.</summary>
    public static List<string> Problems(IEnumerable<Func<IContentCheck>> checks)
    {
        var found = checks.AsParallel().AsOrdered().Select(Run).ToList();
        List<string> problems = [.. found.SelectMany(static check => check.Problems).Distinct()];
        return problems.Count == 0 && found.Find(static check => check.Failure is not null).Failure is { } failure
            ? throw new InvalidOperationException("A check has failed.", failure)
            : problems;
    }

    /// <summary>What an operator should know, though nothing is wrong with it.</summary>
    public static void TellNotes()
    {
        foreach (var note in new SettingsCheck().Notes())
        {
            Console.WriteLine(note);
        }
    }

    public int Run(string[] arguments)
    {
        var problems = Problems();
        problems.ForEach(Console.WriteLine);
        if (problems.Count > 0)
        {
            return 1;
        }

        TellNotes();
        return 0;
    }

    private static (List<string> Problems, Exception? Failure) Run(Func<IContentCheck> make)
    {
        try
        {
            return ([.. make().Problems()], null);
        }
#pragma warning disable CA1031 // Faulty content can lead a check anywhere.
        catch (Exception failure)
#pragma warning restore CA1031
        {
            return (Flaw.Behind(failure) is { } flaw ? [flaw.Message] : [], failure);
        }
    }
}
