using Client;
using static Client.FULLSCREENUI;

namespace Workshop;

/// <summary>
/// Which windows may be led to. content/lists/windows.tsv says which ones the game has;
/// it has no others.
/// </summary>
public static class WindowWays
{
    private static readonly WindowList _list = new(File.ReadLines(Checkout.File(WindowList.File)));

    /// <summary>Windows that make no sense without the screen that opens them.</summary>
    private static readonly Dictionary<FULLSCREENUI, string> _inner = new()
    {
        [UI_LOTTERY_CARD] = "sends a draw when it opens",
        [UI_FiveCards] = "shows what a draw has brought",
        [UI_LotteryBorder] = "shows what a draw has brought",
        [UI_LotteryResOrWeapon] = "shows what a draw has brought",
        [UI_LotteryWeaponMulti] = "shows what a draw has brought",
        [UI_Card_Operation] = "needs the cards that its opener hands it",
        [UI_CupCountry_InternalAffairs] = "lives inside the scene of the country war",
    };

    /// <summary>Faulty lines of the list, and windows that are listed as built and have no layout.</summary>
    public static IEnumerable<string> FaultsOfList() => _list.Faults.Concat(
        from window in WindowStandIns.Missing
        where _list.IsBuilt(window.Key)
        select $"{WindowList.File}: {window.Key} is listed as built, but has no layout {window.Value}");

    public static string? Fault(FULLSCREENUI window) =>
        _list.MayBeBuilt(window) ? null : $"leads to window {(int)window} ({window}), which the game doesn't have";

    /// <summary>A way that knows only numbers: the window, where 0 is none, and its parameters.</summary>
    public static string? FaultOfJump(int[] numbers)
    {
        if (numbers is [] or [0, ..])
        {
            return null;
        }

        var window = (FULLSCREENUI)numbers[0];
        var why = window == UI_TrainingBookStore && numbers is [_, 0, ..]
            ? "needs its market as the first parameter"
            : _inner.GetValueOrDefault(window);
        return Fault(window) ?? (why is null ? null : $"leads to window {numbers[0]} ({window}), which {why}");
    }
}
