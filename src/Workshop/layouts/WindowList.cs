using Client;

namespace Workshop;

/// <summary>Which windows the game has. A faulty line is named, and keeps no other one from being read.</summary>
public sealed class WindowList
{
    public const string File = $"{WantedAssets.Folder}/windows.tsv";

    private readonly Dictionary<FULLSCREENUI, bool> _built = [];
    private readonly List<string> _faults = [];

    public WindowList(IEnumerable<string> lines)
    {
        foreach (var (place, line) in lines.Index().Skip(1))
        {
            if (line.Split('\t') is [var name, "yes" or "no"] cells && Enum.TryParse<FULLSCREENUI>(name, out var window))
            {
                _built[window] = cells[1] == "yes";
            }
            else
            {
                _faults.Add($"{File}:{place + 1}: \"{line}\" isn't a name of FULLSCREENUI, a tab, and yes or no");
            }
        }
    }

    public IReadOnlyList<string> Faults => _faults;

    /// <summary>A window that has no line may be meant by a faulty one.</summary>
    public bool MayBeBuilt(FULLSCREENUI window) => _built.GetValueOrDefault(window, _faults.Count > 0);

    public bool IsBuilt(FULLSCREENUI window) => _built.GetValueOrDefault(window);
}
