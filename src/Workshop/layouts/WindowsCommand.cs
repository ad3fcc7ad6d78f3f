using Client;

namespace Workshop;

/// <summary>Lists the windows that still wait for their layout.</summary>
internal sealed class WindowsCommand : ICommand
{
    public string Name => "windows";

    public string Help => "the windows that have no layout yet";

    public int Run(string[] arguments)
    {
        var missing = WindowStandIns.Missing.ToList();
        missing.ForEach(window => Console.WriteLine($"{(int)window.Key,4} {window.Key,-44} {window.Value}"));
        Console.WriteLine($"{missing.Count} of {WindowTable.Layouts().Count} windows have no layout yet.");
        return 0;
    }
}
