using Client;
using Engine;
using velmorprotocol;

namespace Benchmarks;

/// <summary>The card browser of the game itself with a full collection. Needs the content that ./play makes.</summary>
internal static class CardBrowser
{
    private const float Step = 1 / 60f;
    private const int FramesToFill = 60;

    public static void Run() => DemoInCity.Play(Browse);

    private static void Browse(Screen screen)
    {
        FillCollection();
        foreach (var look in Enum.GetValues<EBrowseCardType>())
        {
            SYSCardSystem.MBrowseCardType = look;
            var cards = look == EBrowseCardType.BCT_Big ? "big cards" : "small cards";
            screen.Undrawn(() => Measure.Time($"opens with 500 {cards}", 30, () => Open(), 30, Close));

            var browser = Open();
            for (var frame = 0; frame < FramesToFill; frame++)
            {
                GameLoop.Tick(Step);
            }

            var list = look == EBrowseCardType.BCT_Big ? browser.m_kBigDragPane : browser.m_kDragPanel;
            var (rows, place) = (list.Owner.GetAllBelow<UIBrowseCardSeed>(true).Length, 0);
            screen.Undrawn(() =>
                Measure.Time("  a frame that scrolls in a line", 16, () => Scroll(list, place += list.mColumn), 40));
            Measure.Print($"  rows made by scrolling, beyond its {rows}",
                list.Owner.GetAllBelow<UIBrowseCardSeed>(true).Length - rows, 0, "");
            Close();
        }

        SYSCardSystem.MBrowseCardType = EBrowseCardType.BCT_Big;
    }

    private static void FillCollection()
    {
        var cards = SYSCardSystem.Instance();
        var held = cards.GetAllCardGuid();
        for (var i = held.Count; i < SYSCardSystem.MAX_CARD_COUNT; i++)
        {
            var id = cards.FindOneCard(held[i % held.Count])!.GetCsvId();
            cards.OnRecUpdateOneCard(new OneCard { guid = held.Max() + i, cardID = id, caredLevel = 1 + (i % 60) });
        }
    }

    private static UICardBrowse Open()
    {
        var browser = UIManager.Instance().ShowUI(FULLSCREENUI.UI_CARD_BROWSE, 0, 0)!.Get<UICardBrowse>()!;
        GameLoop.Tick(Step);
        return browser;
    }

    private static void Close()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_CARD_BROWSE);
        GameLoop.Tick(0.2f);
        GameLoop.Tick(0.2f);
    }

    private static void Scroll(UT_UIScrollView list, int place)
    {
        list.MoveTo(place % list.mItemCount, false);
        GameLoop.Tick(Step);
    }
}
