using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The fights of a promotion series: won, lost, and still to come.</summary>
public class UIArenaBattleCount : Component
{
    private const int MarkerSize = 40;

    [Layout] public UISprite m_kSprItem;
    [Layout] public UIGridBox m_kGrid;

    public readonly List<UISprite> m_kSprList = [];
    public ArenaAsset? m_kArenaData;

    public void SetData(ArenaAsset? data)
    {
        if (data is not null)
        {
            m_kArenaData = data;
            RefreshUI();
            Owner.SetActive(true);
        }
    }

    public void RefreshUI()
    {
        if (m_kArenaData is not { } arena || CSVArenaLevel.Instance().GetItem(arena.iArenaLevel) is not { } level)
        {
            return;
        }

        m_kSprItem.Owner.SetActive(false);
        UIRows.Fill(m_kSprList, m_kSprItem, m_kGrid.Owner, level.nTotalBattleCount, (marker, place) =>
        {
            var isWon = BitOperator.GetBitFlag(arena.iAdvancedBattleWinCount, place + 1);
            marker.Sprite = place >= arena.iAdvancedBattleCount ? "bt_gray" : isWon ? "bt_green" : "bt_red";
            marker.SetSize(MarkerSize, MarkerSize);
        });
        m_kGrid.Transform.LocalPosition = new(-(m_kSprItem.width * (level.nTotalBattleCount / 2)), 0, 0);
        m_kGrid.Reposition();
    }
}
