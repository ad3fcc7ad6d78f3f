using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What one place or level is worth at the season's end.</summary>
public class ArenaSeasonRewardData
{
    public int nId;

    /// <summary>1 by place, 2 by level.</summary>
    public int nType;

    public string strTitle = "";
    public List<ResData> kListData = [];
}

/// <summary>A block of season rewards.</summary>
public class UIArenaSeasonRewardItem : Component
{
    private const string CountLabel = "LableCount";
    private const float IconScale = 0.5f;

    [Layout] public UIGridBox m_kRewardGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public UILabel m_kLabRewardTitle;

    public readonly List<UIResIcon> m_kListReward = [];
    public readonly List<UILabel> m_kListRewardCount = [];
    public ArenaSeasonRewardData? m_kData;

    public void SetData(ArenaSeasonRewardData? data)
    {
        m_kItem.SetActive(false);
        m_kData = data;
        if (data?.kListData is not null)
        {
            InitUI();
            Owner.SetActive(true);
        }
    }

    public void InitUI()
    {
        if (m_kListReward.Count > 0 || m_kData is not { } data)
        {
            return;
        }

        m_kLabRewardTitle.text = data.strTitle;
        foreach (var reward in data.kListData)
        {
            var cell = UITree.Copy(m_kRewardGrid.Owner, m_kItem);
            var count = MotorTools.FindChild(cell, CountLabel)!.Get<UILabel>()!;
            count.text = StringHelper.Times(reward.nCount);
            m_kListRewardCount.Add(count);
            if (UIIcons.Make(cell, IconScale) is { } icon)
            {
                icon.SetResData(SYSInfoSystem.Instance().SetNewResData(reward.eType, reward.kParam[0], 0, 0));
                m_kListReward.Add(icon);
            }

            cell.SetActive(true);
        }

        m_kRewardGrid.Reposition();
    }
}
