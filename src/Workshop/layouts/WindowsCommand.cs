using Client;

namespace Workshop;

/// <summary>Lists the windows, popups and pieces that still wait for their layout.</summary>
internal sealed class WindowsCommand : ICommand
{
    public string Name => "windows";

    public string Help => "lists the windows, popups and pieces without a layout";

    public int Run(string[] arguments)
    {
        var missing = WindowStandIns.Missing.ToList();
        missing.ForEach(window => Console.WriteLine($"{(int)window.Key,4} {window.Key,-44} {window.Value}"));
        var sources = new LayoutSources();
        var others = WantedLayouts.Listed.WithoutFile.ExceptBy(WindowTable.Layouts().Values, template => template.Path)
            .Where(template => !sources.HasTemplate(template.Path)).ToList();
        others.ForEach(template => Console.WriteLine($"     {template.Class,-44} {template.Path}"));
        Console.WriteLine(
            $"{missing.Count} of {WindowTable.Layouts().Count} windows and {others.Count} popups and pieces have no layout yet.");
        return 0;
    }
}
