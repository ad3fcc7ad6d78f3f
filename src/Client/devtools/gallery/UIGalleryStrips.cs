/*
 * Fills strips and carousels with numbered tiles and a long list with bags. OnCreated copies the
 * tiles, so they are already there when OnFirstFrame resets the stage and hands over the bags.
 * Only the endless strip numbers its tiles anew through a callback.
 */
using Engine;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>The gallery's long lists: rows that are used again while scrolling, an endless strip and carousels.</summary>
public class UIGalleryStrips : UIGalleryBoard
{
    private const int Bags = 60;
    private const int Tiles = 12;
    private const int SeenInStrip = 8;

    [Layout] public WrapListContainerView m_kBags;
    [Layout] public UINewWrapContent m_kEndless;
    [Layout] public UIGridBox m_kMiddle;
    [Layout] public UIGridBox m_kCarousel;
    [Layout] public UIDragPanelMonitor m_kWatched;
    [Layout] public SceneObject m_kTile;
    [Layout] public UIScrollArea m_kStage;
    [Layout] public UIDrawPanel m_kWheel;

    protected override void OnCreated()
    {
        Fill(m_kEndless.Owner, SeenInStrip);
        // The index counts from 0 and the label from 1. This replaces the number that Fill wrote.
        m_kEndless.onInitializeItem = static (tile, _, index) => tile.GetBelow<UILabel>(true)!.text = $"{index + 1}";
        foreach (var strip in new[] { m_kMiddle.Owner, m_kCarousel.Owner, m_kWatched.Owner })
        {
            Fill(strip, Tiles);
        }
    }

    protected override void OnFirstFrame()
    {
        m_kStage.ResetPosition();
        // Bags hold one to four rewards: bag 3 has 3 % 4 + 1 = 4, bag 4 has 1. A reward is written
        // as type|parameter|count, and without kParam the middle stays empty.
        m_kBags.SetDatas(
            Enumerable.Range(1, Bags).Select(static bag => new MultiRewardModel(
                Say($"Bag {bag} of {Bags}", $"第{bag}个礼包，共{Bags}个"),
                [.. Goods(bag % 4 + 1).Select(static reward => $"{(int)reward.eType}|{reward.kParam?[0]}|{reward.nCount}")])),
            true);
    }

    private void Fill(SceneObject strip, int tiles)
    {
        for (var i = 1; i <= tiles; i++)
        {
            var tile = UITree.Copy(strip, m_kTile);
            // The number is written before the tile is switched on, so the template's text doesn't
            // show.
            tile.GetBelow<UILabel>(true)!.text = $"{i}";
            tile.SetActive(true);
        }
    }
}
