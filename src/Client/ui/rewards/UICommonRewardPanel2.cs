using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Two scores with the rewards that they bring.</summary>
public class UICommonRewardPanel2 : Component
{
    [Layout] public UILabel m_kLabDesc1;
    [Layout] public UILabel m_kLabDesc2;
    [Layout] public UILabel m_kLabNum1;
    [Layout] public UILabel m_kLabNum2;
    [Layout] public SceneObject m_kObjScore1;
    [Layout] public SceneObject m_kObjScore2;
    [Layout] public SceneObject m_kObjNotGet;
    [Layout] public UILabel m_kLabNotGet;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIPicture m_kTexBg;

    private readonly List<UICommonRewardItem> m_kListReward = [];
    private ComRewardPanelData m_kPanelData = new();
    private ECommonRewardItemType m_eItemType;

    public void SetData(ComRewardPanelData kData, ECommonRewardItemType eType, bool bReposition)
    {
        (m_kPanelData, m_eItemType) = (kData, eType);
        if (kData.kListReward.Count > 0)
        {
            Owner.SetActive(true);
            RefreshUI();
        }
    }

    public void RefreshUI()
    {
        if (m_kPanelData.kListStringParams is not [_, _, var first, var second, ..])
        {
            return;
        }

        (m_kLabDesc1.text, m_kLabDesc2.text) = (first, second);
        if (m_kPanelData.kListIntParams is not [var score, var otherScore, ..])
        {
            return;
        }

        m_kLabNum1.text = StringHelper.NumberSpilt(score);
        m_kLabNum2.text = $"{otherScore:N0}";
        m_kObjScore1.Transform.LocalPosition = new Vector3(-15, 145, 0);
        m_kObjScore2.Transform.LocalPosition = new Vector3(245, 145, 0);
        UIRows.Fill(m_kListReward, () => UIManager.Instance().GetCommonRewardItem(m_kGrid.Owner), m_kPanelData.kListReward.Count,
            (row, i) => row.SetData(m_kPanelData.kListReward[i], m_eItemType));
        m_kGrid.Reposition();
        RenderUtility.LoadUITextureColored(m_kTexBg, m_kPanelData.strTexBanner, true);
        var isBelow = m_kPanelData.nConditionParam >= 1 && score < m_kPanelData.nConditionParam;
        m_kObjNotGet.SetActive(isBelow);
        if (isBelow)
        {
            m_kLabNotGet.text = ConstString.LanFormat("UI_Holiday19", first, m_kPanelData.nConditionParam)
                + (m_kPanelData.Hindrance is { Length: > 0 } hindrance ? "\n" + hindrance : "");
        }
    }
}
