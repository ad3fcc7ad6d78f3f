using System.Text.RegularExpressions;
using Client;
using Shared;
using static Client.FULLSCREENUI;

namespace Workshop;

/// <summary>
/// No script and no button may lead to a window that the game doesn't have.
/// For tables, the word "window" in their second line checks that.
/// </summary>
public sealed partial class WindowWayCheck(TableSet tables) : IContentCheck
{
    /// <summary>The code has a way to these, which stays shut as long as the table has no such row.</summary>
    private static readonly Gate[] _gates =
    [
        Gate.System(UI_HOT_Reminder, ELimitIndex.LI_Hot_Reminder),
        Gate.System(UI_Custom_Activity_Panel, ELimitIndex.LI_OperationActivity),
        Gate.Activity(UI_Activity_Main_Custom_Panel, 46),
        Gate.Activity(UI_Custom_Card_Main, 50),
        Gate.Activity(UI_Monopoly_Panel, 382),
        new(UI_Res_Expired_Panel, nameof(CSVResourceExpire), _ => true),
    ];

    /// <summary>Reached only by a developer's key, and by a film that no setting names.</summary>
    private static readonly FULLSCREENUI[] _notForPlayers = [UI_Robot, UI_Movie_Panel];

    public WindowWayCheck()
        : this(new TableSet(TableSource.AllFiles().Where(file =>
            _gates.Any(gate => gate.Table == Path.GetFileNameWithoutExtension(file)))))
    {
    }

    public IEnumerable<string> Problems() =>
    [
        .. WindowWays.FaultsOfList(),
        .. OpenGates(),
        .. Checkout.Files(TextFiles.Folder, "*.lua").SelectMany(file => InScript(file, File.ReadAllText(Checkout.File(file)))),
        .. Checkout.Files("src/Client", "*.cs").SelectMany(file => InCode(file, File.ReadAllText(Checkout.File(file)))),
    ];

    public IEnumerable<string> OpenGates() =>
        from gate in _gates
        let fault = WindowWays.Fault(gate.Window)
        where fault is not null
        from table in tables.Tables.Where(table => table.Name == gate.Table)
        from row in table.Rows
        where row.Item is not null && gate.Opens(row.Item)
        select $"{table.File}:{row.Line}: with this row the main screen {fault}";

    /// <summary>Sees a window given by its name, as a number, or by a name that the file sets to one.</summary>
    public static IEnumerable<string> InScript(string file, string text) =>
        from call in ScriptOpening().Matches(text)
        let given = call.Groups[1].Value
        let set = Regex.Match(text, $@"\b{given}\s*=\s*(\d+)")
        let window = Enum.TryParse<FULLSCREENUI>(set.Success ? set.Groups[1].Value : given, out var known) ? known : UI_MAIN
        let fault = WindowWays.Fault(window)
        where fault is not null
        select $"{file}:{LineOf(text, call)}: {fault}";

    public static IEnumerable<string> InCode(string file, string text) =>
        from call in CodeOpening().Matches(text)
        let window = Enum.TryParse<FULLSCREENUI>(call.Groups[1].Value, out var named) ? named : UI_NONE
        where window != UI_NONE && !_notForPlayers.Contains(window) && !_gates.Any(gate => gate.Window == window)
        let fault = WindowWays.Fault(window)
        where fault is not null
        select $"{file}:{LineOf(text, call)}: {fault}";

    private static int LineOf(string text, Match found) => text.AsSpan(0, found.Index).Count('\n') + 1;

    [GeneratedRegex(@"\bShowScriptUi\((?:\w+\.)?(\w+)\s*[,)]")]
    private static partial Regex ScriptOpening();

    [GeneratedRegex(@"\b(?:ShowUI|Open)\(\s*(?:\w+,\s+)?(?:FULLSCREENUI\.)?(UI_\w+)")]
    private static partial Regex CodeOpening();

    private sealed record Gate(FULLSCREENUI Window, string Table, Func<ITableRow, bool> Opens)
    {
        public static Gate System(FULLSCREENUI window, ELimitIndex system) =>
            new(window, nameof(CSVSystemLimit),
                row => row is CSVSystemLimit.Item { bOpen: not 0 } limit && limit.id == (int)system);

        public static Gate Activity(FULLSCREENUI window, int type) =>
            new(window, nameof(CSVActivity), row => row is CSVActivity.Item activity && activity.nType == type);
    }
}
