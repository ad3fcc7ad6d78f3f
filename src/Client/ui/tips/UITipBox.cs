using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What is in a treasure box.</summary>
public class UITipBox : Component
{
    [Layout] public UITip m_kTip;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDetail;
    [Layout] public UILabel m_kLabCount;
    [Layout] public SceneObject m_kItem;
    [Layout] public UT_UIScrollView m_kBoxDragPane;
    [Layout] public UISprite m_kBg;
    [Layout] public SceneObject m_kIconPos;

    private UIResIcon? resIcon;

    public void SetItem(int iResClass, int iResType)
    {
        Owner.SetActive(true);
        CSVTreasureBoxConf.Item[] treasurebox_csv =
            [.. CSVTreasureBoxConf.Instance().m_kItems.Values.Where(row => row.id == iResType)];
        if (treasurebox_csv.Length == 0)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        var type = (ERewardType)iResClass;
        UIIcons.Show(ref resIcon, m_kIconPos, hub.SetNewResData(type, iResType, 0, 0));
        m_kBg.height = 374;
        m_kLabName.text = hub.GetResourceName(type, iResType, 0, 0);
        m_kLabDetail.text = ConstString.Lan(treasurebox_csv[0].nSelfSelect >= 1
            ? "UI_Self_Select_Tip_Desc1"
            : "UI_Self_Select_Tip_Desc2");
        m_kLabCount.text = ConstString.LanFormat("UI_Self_Select_Reward_Num", hub.GetResourceNum(type, iResType));
        if (int.TryParse(treasurebox_csv[0].strLootBag, NumberStyles.Integer, CultureInfo.InvariantCulture, out var bag))
        {
            m_kBoxDragPane.SetCloneItemData(m_kItem, hub.GetDropBagReward(bag, 0));
            m_kBoxDragPane.ResetItemsData(true);
        }
    }

    public void OnClose(SceneObject? go) => m_kTip.CloseUI();
}
