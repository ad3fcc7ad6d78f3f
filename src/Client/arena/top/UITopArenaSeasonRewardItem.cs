using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of the top arena's rewards.</summary>
public class TopArenaSeasonRewardData
{
    public int nId;

    /// <summary>An <see cref="ETopArenaReward"/>.</summary>
    public int nType;

    public int nLevel;
    public int nCond;
    public string strTitle = "";
    public List<ResData> kListData = [];
}

/// <summary>A reward of the top arena, and the button that takes it.</summary>
public class UITopArenaSeasonRewardItem : Component
{
    private const string CountLabel = "LableCount";
    private const float IconScale = 0.5f;
    private const string Lit = "ButtonYellowBg03_Tex";
    private const string Dimmed = "ButtonYellowBg03_off_Tex";

    [Layout] public UIGridBox m_kRewardGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public UILabel m_kLabRewardTitle;
    [Layout] public SceneObject m_kObjFinish;
    [Layout] public SceneObject m_kButtonReceive;
    [Layout] public UISprite m_kTexBtn;

    public readonly List<UIResIcon> m_kListReward = [];
    public readonly List<UILabel> m_kListRewardCount = [];
    public TopArenaSeasonRewardData? m_kData;

    /// <summary>It can be taken now.</summary>
    public bool bRewardPositive;

    public enum RwardShowType
    {
        Level = ETopArenaReward.Title,
        Rank = ETopArenaReward.Place,
        Advance = ETopArenaReward.Advance,
    }

    private static SYSTopArenaSystem Arena => SYSTopArenaSystem.Instance();

    public void SetActiveButton(bool isActive) => m_kButtonReceive.SetActive(isActive && !m_kObjFinish.Active);

    public void SetData(TopArenaSeasonRewardData? data)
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
        var data = m_kData!;
        m_kLabRewardTitle.text = data.strTitle;
        RefreshUI((RwardShowType)data.nType);
        while (m_kListReward.Count < data.kListData.Count)
        {
            var cell = UITree.Copy(m_kRewardGrid.Owner, m_kItem);
            m_kListRewardCount.Add(MotorTools.FindChild(cell, CountLabel)!.Get<UILabel>()!);
            m_kListReward.Add(UIIcons.Make(cell, IconScale)!);
        }

        foreach (var (place, icon) in m_kListReward.Index())
        {
            var reward = data.kListData.ElementAtOrDefault(place);
            icon.Transform.Parent!.Owner.SetActive(reward is not null);
            if (reward is not null)
            {
                icon.SetResData(SYSInfoSystem.Instance().SetNewResData(reward.eType, reward.kParam[0], 0, 0));
                icon.SetTip(1, ETipPosititon.ETC_Zero);
                m_kListRewardCount[place].text = $"x {(reward.nCount > 9999 ? $"{reward.nCount / 1000}k" : reward.nCount)}";
            }
        }

        m_kRewardGrid.Reposition();
    }

    public void RefreshUI(RwardShowType type)
    {
        if (type == RwardShowType.Advance)
        {
            RefreshAdvanceUI();
        }
        else if (type == RwardShowType.Level)
        {
            RefreshLevelUI();
        }
    }

    public void RefreshLevelUI()
    {
        if (m_kData is { nType: (int)RwardShowType.Level } data && Arena.GetSCTopArenaData() is { } state)
        {
            Show(BitOperator.GetBitFlag(state.iRiseReward, data.nLevel),
                (TopArenaRules.TitleOf(state.iMaxScore)?.id ?? 0) >= data.nCond);
        }
    }

    public void RefreshAdvanceUI()
    {
        if (m_kData is { } data && Arena.GetSCTopArenaData() is { } state)
        {
            Show(state.iStageRewardLevels?.Contains(data.nLevel) == true, state.iHistoryMaxScore >= data.nCond);
        }
    }

    public void OnButtonClick(SceneObject? go)
    {
        if (bRewardPositive && m_kData is { } data)
        {
            Arena.ReqGetReward(data.nType, data.nLevel);
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kButtonReceive).onClick += OnButtonClick;
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_TopArenaAesst), () =>
        {
            if (m_kData is { } data)
            {
                RefreshUI((RwardShowType)data.nType);
            }
        });
    }

    private void Show(bool isTaken, bool isEarned)
    {
        m_kObjFinish.SetActive(isTaken);
        m_kButtonReceive.SetActive(!isTaken);
        bRewardPositive = !isTaken && isEarned;
        m_kTexBtn.Sprite = isEarned ? Lit : Dimmed;
        UIPromptManager.BindPromptForButton(m_kButtonReceive, bRewardPositive, false);
    }
}
