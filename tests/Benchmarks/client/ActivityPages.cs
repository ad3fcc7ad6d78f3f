using Client;
using Engine;

namespace Benchmarks;

/// <summary>The activity window with all that the demo account finds open. Needs the content that ./play makes.</summary>
internal static class ActivityPages
{
    private const float Step = 1 / 60f;

    /// <summary>The window fills itself a moment after it has come.</summary>
    private const float Moment = 0.31f;

    public static void Run() => DemoInCity.Play(static screen => screen.Undrawn(static () =>
    {
        var tabs = Open().m_kListBanner.Count;
        Close();
        Measure.Time($"opens with {tabs} tabs", 30, static () => Open(), 30, Close);

        var (window, tab) = (Open(), 0);
        Measure.Time("another tab is shown", 30, () => Turn(window, tab++ % tabs), tabs * 2);
        Close();
    }));

    private static UIActivity Open()
    {
        var window = UIManager.Instance().ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, 0, 0)!.Get<UIActivity>()!;
        GameLoop.Tick(Step);
        GameLoop.Tick(Moment);
        return window;
    }

    private static void Turn(UIActivity window, int tab)
    {
        window.m_kListBanner[tab].OnClick();
        GameLoop.Tick(Step);
    }

    private static void Close()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_ACTIVITY_BASE);
        GameLoop.Tick(0.2f);
        GameLoop.Tick(0.2f);
    }
}
