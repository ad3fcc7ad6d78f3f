using Client;
using Engine;

namespace Benchmarks;

/// <summary>How long the campaign map takes to open and to turn a page, with the demo account.</summary>
internal static class CampaignMap
{
    private const float Step = 1 / 60f;

    public static void Run() => DemoInCity.Play(static screen => screen.Undrawn(static () =>
    {
        Measure.Time("the map opens", 100, static () => Open(), 20, Close);

        var (map, page) = (Open(), 0);
        Measure.Time("a page turns", 50, () => Turn(map, page++ % map.GetMaxOpenedChapters(0)), 20);
        Close();
    }));

    private static UITuitu Open()
    {
        var map = UIManager.Instance().ShowUI(FULLSCREENUI.UI_TUITU, 0, 0)!.Get<UITuitu>()!;
        GameLoop.Tick(Step);
        return map;
    }

    private static void Turn(UITuitu map, int chapter)
    {
        map.OnSelectChapter(chapter);
        GameLoop.Tick(Step);
    }

    private static void Close()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_TUITU);
        GameLoop.Tick(0.2f);
        GameLoop.Tick(0.2f);
    }
}
