using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The systems that open on the player's way, each with a gift for having come so far.</summary>
public class UISystemLimitOpen : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UISystemGiftItem m_kItem;

    private readonly List<UISystemGiftItem> _rows = [];

    private static PlayerData Player => PlayerData.Instance();

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_System_Limit_Open);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_System_Limit_Open)));
        this.Watch(() => Player.GetDataDirtyFlag(DataTypeIndex.DTI_Limit), Draw);
        m_kScroll.ResetPosition();
    }

    // What can be taken comes first, then what opens next, then what is done.
    private static int Turn(CSVSystemLimit.Item row) =>
        Player.IsLimitCanReward(row.nOrder) ? 2 : Player.IsLimitOpened(row.id) ? 0 : 1;

    private void Draw()
    {
        var rows = CSVSystemLimit.Instance().m_kItems.Values
            .Where(row => row.bOpen != 0 && row.arrExtraReward[0] != 0 && row.nOrder < UISystemGiftItem.Gifts
                && SystemWindows.Stand((ELimitIndex)row.id))
            .OrderBy(Turn).ThenBy(row => row.nOrder).ToList();
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, rows.Count, (row, i) => row.SetData(rows[i]));
        m_kGrid.Reposition();
    }
}
