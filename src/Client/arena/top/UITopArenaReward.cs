using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the top arena pays: for every fight, for titles, for places and for going further than ever.</summary>
public class UITopArenaReward : Component
{
    private static readonly string[] _tabs = ["UI_TopArena35", "UI_TopArena06", "UI_TopArena07", "UI_TopArena36"];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kButtonGod;

    /// <summary>Shared by the rewards for titles and for advances.</summary>
    [Layout] public SceneObject m_kPanelLevel;
    [Layout] public UILabel m_kPanelLavelLabel;
    [Layout] public SceneObject m_kPanelRank;
    [Layout] public SceneObject m_kPanelFight;
    [Layout] public UIScrollArea m_kSpringLevel;
    [Layout] public UIScrollArea m_kSpringRank;
    [Layout] public UIGridBox m_kGridFightReward;
    [Layout] public UIGridBox m_kGridRankReward;
    [Layout] public UIGridBox m_kGridLevelReward;
    [Layout] public UITopArenaSeasonRewardItem m_kLevelRewardItem;
    [Layout] public UITopArenaSeasonRewardItem m_kRankRewardItem;

    public UICommoneWindow1? m_kPanelWindows1;
    public ETopArenaPanel m_eArena = ETopArenaPanel.ETAP_FightReward;
    public List<CommonWindowData> m_kData = [];

    private readonly List<UITopArenaSeasonRewardItem> _levels = [];
    private readonly List<UITopArenaSeasonRewardItem> _ranks = [];

    public enum ETopArenaPanel
    {
        ETAP_FightReward = 1,
        ETAP_LevelReward = 2,
        ETAP_RankReward = 3,
        ETAP_AdvanceReward = 4,
    }

    public enum ETopArenaRewardType
    {
        ETART_Level = ETopArenaReward.Title,
        ETART_Rank = ETopArenaReward.Place,
        ETART_Advance = ETopArenaReward.Advance,
    }

    public static List<CommonWindowData> FillCommonData() =>
    [
        .. _tabs.Select(static (key, place) => new CommonWindowData { nId = place, strName = ConstString.Lan(key) }),
    ];

    public static List<TopArenaSeasonRewardData> GetTopArenaSeasonRewardDataList(int nType) =>
    [
        .. CSVTopArenaReward.Instance().m_kItems.Values.Where(row => row.nType == nType)
            .Select(static row => new TopArenaSeasonRewardData
            {
                nId = row.id,
                nType = row.nType,
                nLevel = row.nLevel,
                nCond = row.nCond,
                strTitle = row.strTitleName,
                kListData = GetRewardDataList(row.nRewardMail),
            }),
    ];

    /// <summary>What comes with a letter.</summary>
    public static List<ResData> GetRewardDataList(int nRewardMail) => CSVMail.Instance().GetItem(nRewardMail) is { } mail
        ? [.. CSVMailAttachment.Instance().m_kItems.Values.Where(row => row.nType == mail.nAttachmentType)
            .Select(static row => SYSInfoSystem.Instance().FillResData($"{row.nGoodsType}|{row.sParam}|{row.nGoodsCount}"))]
        : [];

    /// <summary>Each kind of thing that a fight can bring, once.</summary>
    public static List<ResData> GetRewardDataForFight()
    {
        var entries = CSVTopArenaEveryReward.Instance().m_kItems.Values.SelectMany(static row => row.iRewardId)
            .Where(static entry => entry != 0).ToHashSet();
        return
        [
            .. CSVMagicWeaponBag.Instance().m_kItems.Values.Where(row => entries.Contains(row.nEntry))
                .Select(static row => CSVResourceItem.Instance().GetItem(row.nItemID)).OfType<CSVResourceItem.Item>()
                .DistinctBy(static item => $"{item.nItemClass}{item.nItemType}")
                .Select(static item => SYSInfoSystem.Instance().FormatReward(item.nItemClass, item.nItemType, 0))
                .OfType<ResData>(),
        ];
    }

    public void OnChangePanel(int nSelectID)
    {
        m_eArena = nSelectID is >= 0 and <= 3 ? (ETopArenaPanel)(nSelectID + 1) : m_eArena;
        OnRefreshRewardPanel();
    }

    public void OnClose() => Owner.SetActive(false);

    public void OnRefreshRewardPanel()
    {
        m_kLevelRewardItem.Owner.SetActive(false);
        m_kRankRewardItem.Owner.SetActive(false);
        m_kPanelFight.SetActive(m_eArena == ETopArenaPanel.ETAP_FightReward);
        m_kPanelLevel.SetActive(m_eArena is ETopArenaPanel.ETAP_LevelReward or ETopArenaPanel.ETAP_AdvanceReward);
        m_kPanelRank.SetActive(m_eArena == ETopArenaPanel.ETAP_RankReward);
        switch (m_eArena)
        {
            case ETopArenaPanel.ETAP_FightReward:
                OnShowFightReward();
                break;
            case ETopArenaPanel.ETAP_LevelReward:
                OnShowLevelReward();
                break;
            case ETopArenaPanel.ETAP_RankReward:
                OnShowRankReward();
                break;
            case ETopArenaPanel.ETAP_AdvanceReward:
                OnShowAdvanceReward();
                break;
        }
    }

    public void OnShowFightReward()
    {
        if (m_kGridFightReward.Transform.ChildCount > 0)
        {
            return;
        }

        foreach (var reward in GetRewardDataForFight())
        {
            var icon = UIIcons.Make(m_kGridFightReward.Owner);
            icon?.SetResData(reward);
            icon?.SetTip(1, ETipPosititon.ETC_Zero);
        }

        m_kGridFightReward.Reposition();
    }

    public void OnShowLevelReward() => ShowLevels("UI_Arena_Reward_Tip02", ETopArenaRewardType.ETART_Level);

    public void OnShowRankReward()
    {
        ShowItems(m_kGridRankReward, _ranks, m_kRankRewardItem,
            GetTopArenaSeasonRewardDataList((int)ETopArenaRewardType.ETART_Rank), false);
        m_kSpringRank.ResetPosition();
    }

    public void OnShowAdvanceReward() => ShowLevels("UI_TopArena36", ETopArenaRewardType.ETART_Advance);

    protected override void OnFirstFrame()
    {
        m_kPanelWindows1 = UIManager.Instance().AddCommonWindow1ToPanel(
            m_kAnchor, ConstString.Lan("UI_TopArena19"), OnChangePanel, OnClose, ECommonWindowSize.EWS_Small_Three);
        m_kData = FillCommonData();
        if (m_kPanelWindows1 != null)
        {
            m_kPanelWindows1.SetCommonData(m_kData);
            m_kPanelWindows1.Transform.LocalPosition = Vector3.Zero;
        }

        m_kButtonGod.SetActive(false);
        OnSwitchedOn();
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_TopArenaAesst), ShowWaiting);
    }

    private void ShowWaiting() => m_kPanelWindows1.OrNull()?.RefreshPrompt(
    [
        false, SYSTopArenaSystem.Instance().HasRewardsOf(ETopArenaReward.Title),
        false, SYSTopArenaSystem.Instance().HasRewardsOf(ETopArenaReward.Advance),
    ]);

    protected override void OnSwitchedOn()
    {
        m_eArena = ETopArenaPanel.ETAP_FightReward;
        OnRefreshRewardPanel();
        m_kPanelWindows1.OrNull()?.SetChoiceBanner(0);
    }

    private static void ShowItems(
        UIGridBox grid, List<UITopArenaSeasonRewardItem> rows, UITopArenaSeasonRewardItem template,
        List<TopArenaSeasonRewardData> rewards, bool canTake)
    {
        UIRows.Fill(rows, template, grid.Owner, rewards.Count, (row, place) =>
        {
            row.SetActiveButton(canTake);
            row.SetData(rewards[place]);
        });
        grid.Reposition();
    }

    private void ShowLevels(string heading, ETopArenaRewardType type)
    {
        m_kPanelLavelLabel.text = ConstString.Lan(heading);
        ShowItems(m_kGridLevelReward, _levels, m_kLevelRewardItem, GetTopArenaSeasonRewardDataList((int)type), true);
        m_kSpringLevel.ResetPosition();
    }
}
