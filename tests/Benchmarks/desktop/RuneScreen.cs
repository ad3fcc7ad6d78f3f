using Client;
using Engine;

namespace Benchmarks;

/// <summary>The rune screen of the game itself with a full bag. Needs the content that ./play makes.</summary>
internal static class RuneScreen
{
    private const float Step = 1 / 60f;

    public static void Run() => DemoInCity.Play(static screen =>
    {
        FillBag();
        var count = SYSRuneSystem.Instance().GetRuneList().Count;
        screen.Undrawn(() => Measure.Time($"opens with {count} runes", 30, Open, 30, Close));
    });

    private static void FillBag()
    {
        var system = SYSRuneSystem.Instance();
        var held = system.GetRuneList().Values.ToList();
        for (var i = held.Count; i < (int)RUNE_CONST_NUM.MAX_RUNE_NUM; i++)
        {
            var copy = system.FillRuneProto(held[i % held.Count])!;
            copy.iGuid = held.Max(static rune => rune.Guid) + i;
            system.AddRune(new() { kItems = [copy] });
        }
    }

    private static void Open()
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Rune_System, 0, 0);
        GameLoop.Tick(Step);
    }

    private static void Close()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Rune_System);
        GameLoop.Tick(0.2f);
        GameLoop.Tick(0.2f);
    }
}
