using Engine;
using Widgets;

namespace Client;

/// <summary>One band of ranks with its rewards.</summary>
public class UIAnswerRewardItem : Component
{
    private const float IconScale = 0.5f;

    [Layout] public UIGridBox m_kGridReward;

    /// <summary>Holds a label "LableCount".</summary>
    [Layout] public SceneObject m_kObjSlot;
    [Layout] public UILabel m_kLabTitle;

    private readonly List<UIResIcon> m_kListIcon = [];
    private readonly List<UILabel> m_kListCount = [];
    private AnswerRankRewardData? m_kData;

    public void SetData(AnswerRankRewardData kData)
    {
        m_kObjSlot.SetActive(false);
        m_kData = kData;
        Build();
        Owner.SetActive(true);
    }

    /// <summary>Thousands only where they come out even, millions always: 5K, 5500, 1M.</summary>
    private static string Shortened(int count) => count switch
    {
        < 1 => "",
        >= 1_000_000 => $"{count / 1_000_000}M",
        >= 1000 when count % 1000 == 0 => $"{count / 1000}K",
        _ => $"{count}",
    };

    private void Build()
    {
        if (m_kListIcon.Count > 0 || m_kData is null)
        {
            return;
        }

        m_kLabTitle.text = m_kData.strTitle;
        foreach (var reward in m_kData.kListData)
        {
            var slot = UITree.Copy(m_kGridReward.Owner, m_kObjSlot);
            if (SYSInfoSystem.Instance().GetResIcon().PlaceUnder(slot, default, IconScale) is { } icon)
            {
                icon.SetResData(SYSInfoSystem.Instance().SetNewResData(reward.eType, reward.kParam.ElementAtOrDefault(0), 0, 0));
                m_kListIcon.Add(icon);
            }

            if (slot.Transform.FindChild("LableCount")?.Owner.Get<UILabel>() is { } count)
            {
                count.text = $"x {Shortened(reward.nCount)}";
                m_kListCount.Add(count);
            }

            slot.SetActive(true);
        }

        m_kGridReward.Reposition();
    }
}
