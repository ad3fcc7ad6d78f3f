namespace Workshop;

/// <summary>
/// One command of the Workshop. A class that implements this is found by itself;
/// it needs a constructor without arguments.
/// </summary>
public interface ICommand
{
    /// <summary>What is typed, for example "layout".</summary>
    string Name { get; }

    /// <summary>One line for the list of commands.</summary>
    string Help { get; }

    /// <summary>Runs it and gives the exit code: 0 when all went well.</summary>
    int Run(string[] arguments);
}
