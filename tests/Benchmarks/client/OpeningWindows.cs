using System.Collections;
using System.Reflection;
using Client;
using Engine;
using Workshop;

namespace Benchmarks;

/// <summary>What the window manager's windows cost to open, and what they leave behind.</summary>
internal static class OpeningWindows
{
    private const int Times = 1000;

    public static void Run()
    {
        var assets = new PreviewAssets();
        using var stage = new LayoutStage(assets);
        PreviewGame.Use(assets, "en");

        // The stage paints without a graphics card, which no player's device does.
        GameLoop.Use();
        UIManager.Release();
        var manager = UIManager.Instance();
        manager.Init();
        manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0);
        Opening("help window", FULLSCREENUI.UI_HELP, static _ => { });
        Opening("window with tabs and six reward rows", FULLSCREENUI.UI_Common_Reward, static window => window.Get<UICommonReward>()!.SetData(Panels(), "Gifts", 0, 0, true, ECommonWindowSize.EWS_Big_Three));
        Leftovers(manager);

        void Opening(string what, FULLSCREENUI window, Action<SceneObject> fill) => Measure.Time(what + " opens", 10, () =>
        {
            fill(manager.ShowUI(window, false, 1, 0, null, null)!);
            Frame();
        }, between: () =>
        {
            manager.CloseUI(window);
            Frame();
        });
    }

    private static List<ComRewardPanelData> Panels() => [.. Enumerable.Range(0, 3).Select(static tab => new ComRewardPanelData
    {
        strBannerName = $"Tab {tab}", ePanelType = ComRewardPanelType.ECRPT_StageReward,
        kListReward = [.. Enumerable.Range(0, 6).Select(static row => new ComRewardData { strTitle = $"Win {row} battles", kListData = [new ResData { eType = Shared.ERewardType.RT_CardSoul, nCount = row }] })],
    })];

    private static void Leftovers(UIManager manager)
    {
        OpenAndClose(10);
        var before = Left();
        OpenAndClose(Times);
        var after = Left();
        Measure.Print($"objects left by {Times} openings", after.Objects - before.Objects, 0, "");
        Measure.Print("listeners left", after.Listeners - before.Listeners, 0, "");
        Measure.Print("memory left", (after.Bytes - before.Bytes) / 1024.0, 256, "KB");

        void OpenAndClose(int times)
        {
            for (; times > 0; times--)
            {
                manager.ShowUI(FULLSCREENUI.UI_UseGoodsPanel, false, 0, 0, null, null);
                Frame();
                manager.CloseUI(FULLSCREENUI.UI_UseGoodsPanel);
                Frame();
            }
        }
    }

    private static (int Objects, int Listeners, long Bytes) Left()
    {
        var table = (IDictionary)typeof(MessageHelper).GetField("_messageTable", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null)!;
        return (Scenes.All<Component>().Length, table.Values.Cast<Delegate[]>().Sum(static handlers => handlers.Length), GC.GetTotalMemory(true));
    }

    private static void Frame() => GameLoop.Tick(1 / 60f);
}
