using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The qualifier: the player's points, the best, and the latest fights.
/// The search for an opponent is in the other file.
/// </summary>
public partial class UICompetitor : UIScriptBase
{
    private const int ms_nMaxRankItemCount = 12;
    private const ulong SecondsBetweenRecords = 6;
    private const ulong SecondsBetweenRankings = 181;

    // A time further away than this counts as none.
    private const ulong LongestRest = 356 * 86400;

    private const float NearlyAll = 0.95f;

    private static readonly Vector3 _headPlace = new(-100, 7, 0);

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public UIPicture m_kTexHeroWord;
    [Layout] public UILabel m_kMyName;
    [Layout] public UILabel m_kMyLevel;
    [Layout] public UILabel m_kMyPoint;
    [Layout] public UILabel m_kBattleInfo;
    [Layout] public UIScrollArea m_kScrollInfo;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kPanelRoot;
    [Layout] public SceneObject m_kItemBase;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnEmbattle;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public UILabel m_kLabRestTime;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public UICompetitorRankItem[] m_kItems = new UICompetitorRankItem[ms_nMaxRankItemCount];

    private ulong m_uiLastReqBattleTime;
    private ulong m_uiLastReqRankTime;

    private static SYSCompetitor Qualifier => SYSCompetitor.Instance();

    private static ulong Now => UT_TimeSystem.Instance().GetServerTime();

    // Whoever has won a place in a team has four minutes to choose one.
    private static bool CanChooseTeam =>
        Qualifier.Wins > 0 && Qualifier.CheckCompetitorState(ECompetitorStage.ECOMP_STAGE_BUILD_TEAM);

    private static ArenaTotalRank? Ranking =>
        PlayerData.Instance().GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_CompetitorRankInfo);

    public void refreshUI()
    {
        m_kMyName.text = PlayerData.Instance().GetPlayerName();
        m_kMyLevel.text = ConstString.Lan("UI_Arena_Adv_BattalLevel_Title") + SYSInfoSystem.Instance().GetMyZhanliLevelTitle();
        m_kMyPoint.text = $"{ConstString.Lan("UI_CupTeam_GamePoint")}[fed655] {Qualifier.m_iCompetitotPoint}";
        RefreshRank();
        m_kGrid.Reposition();

        // Whoever reads earlier lines isn't disturbed.
        m_kScrollInfo.GetDragAmount(out _, out var read);
        var isAtEnd = !m_kScrollInfo.NeedsMove(1) || read > NearlyAll;
        m_kBattleInfo.text = string.Concat(Qualifier.m_kBattleRecordList.Select(record => _GetBattleInfoString(record) + "\n"));

        // The newest stand at the end.
        if (isAtEnd)
        {
            m_kScrollInfo.ResetPositionToBottom();
        }
    }

    public void ShowPlayerAvatarIcon()
    {
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kTexHead.Transform.Parent!.Owner) is { } made)
        {
            m_kHeadIcon = made;
            made.Transform.LocalPosition = _headPlace;
            made.Owner.SetActive(true);
        }

        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
    }

    public void RefreshRank()
    {
        Array.ForEach(m_kItems, static row => row.Owner.SetActive(false));
        foreach (var (place, entry) in (Ranking?.kTotalRank ?? []).Take(ms_nMaxRankItemCount).Index())
        {
            m_kItems[place].SetData(place + 1, entry.strName ?? "", $"{entry.iTotalValue:N0}");
        }
    }

    public void UpdateTime()
    {
        if (Ranking is { } ranking)
        {
            var rest = unchecked(ranking.iCloseTime - Now);
            m_kLabRestTime.text = rest is > 0 and < LongestRest
                ? ConstString.LanFormat("UI_CupCountry_RemainingTime", UT_TimeSystem.GetFormatTime(rest))
                : ConstString.Lan($"Cup_Stage{(int)Qualifier.GetWorldCupStage()}");
        }
    }

    /// <summary>Of the texts of its kind, the one for the longest streak that was reached.</summary>
    public string _GetBattleInfoString(CompetitorData rData)
    {
        var (format, best) = (ConstString.Lan("UI_Competitor_Battle_Info"), 0);
        foreach (var row in CSVCompetitorTextInfo.Instance().m_kItems.Values.Where(row => row.nType == rData.type))
        {
            if (row.nParam > best && row.nParam <= rData.iStreakWinCount)
            {
                (format, best) = (row.strText, row.nParam);
            }
        }

        return StringHelper.SafeStringFormat(format, rData.strWinName ?? "", rData.strLoseName ?? "", rData.iStreakWinCount,
            rData.iPoint);
    }

    public void OnBtnEmbattle(SceneObject? go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_BUDUI, 1, 0);

    public void OnShowReward(SceneObject? go)
    {
        if (UIManager.Instance().ShowRewardTexUI("UI/Activity/WorldCup_Reward").OrNull() is { } picture)
        {
            picture.Transform.LocalPosition = new Vector3(0, 0, Transform.LocalPosition.Z);
            UIManager.Instance().SetDepth(picture, UIManager.Instance().GetDepth(Owner) + 1);
            WhenDestroyed(() => Scenes.Destroy(picture));
        }
    }

    protected override void OnCreated()
    {
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/CupTeam/WorldCup_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexHeroWord, "UI/_Word/YBYxb_Tex", true);
        RenderUtility.LoadUITextureColored(MotorTools.FindChild(m_kBtnFindTarget, "Icon_Text")?.Get<UIPicture>(),
            "UI/_Word/icon_Fight_Tex", true);
        this.Listen(MessageName.MN_COMPETITOR_RANK, RefreshRank);
        UIEventListener.Get(m_kBtnEmbattle).onClick += OnBtnEmbattle;
        UIEventListener.Get(m_kBtnFindTarget).onClick += OnBtnFindTarget;
        UIEventListener.Get(m_kBtnMatchClose).onClick += OnMatchClose;
        UIEventListener.Get(m_kBtnHelp).onClick += static _ =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)FULLSCREENUI.UI_Competitor, 0, null, null);
        UIEventListener.Get(m_kBtnReward).onClick += OnShowReward;
        m_kPanelFindTarget.SetActive(false);
        for (var place = 0; place < m_kItems.Length; place++)
        {
            m_kItems[place] = UITree.Copy(m_kGrid.Owner, m_kItemBase).Get<UICompetitorRankItem>()!;
            m_kItems[place].Owner.SetActive(false);
        }

        m_kGrid.Reposition();
        Scenes.Destroy(m_kItemBase);
        UIManager.Instance().AddTitleToPanel(m_kPanelRoot, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_Competitor)));
        Qualifier.ReqBattleInfo();
        Qualifier.ReqRankInfo();
        this.Watch(() => (PlayerData.Changes(DataTypeIndex.DTI_CompetitorRankInfo),
            PlayerData.Changes(DataTypeIndex.DTI_CompetitorBattleInfo)), refreshUI);
        m_uiLastReqBattleTime = m_uiLastReqRankTime = Now;
        MakePortraits();

        // An opponent who came earlier doesn't open the search.
        this.WhenChanged(() => PlayerData.Changes(DataTypeIndex.DTI_CompetitorTarget), RefreshTargetPanel);
        ShowPlayerAvatarIcon();
        this.Watch(static () => CanChooseTeam, OfferTeams);
    }

    protected override void OnEveryFrame()
    {
        if (Now - m_uiLastReqBattleTime >= SecondsBetweenRecords)
        {
            Qualifier.ReqBattleInfo();
            m_uiLastReqBattleTime = Now;
        }

        if (Now - m_uiLastReqRankTime >= SecondsBetweenRankings)
        {
            Qualifier.ReqRankInfo();
            m_uiLastReqRankTime = Now;
        }

        UpdateTargetPanel();
        if (m_kPanelFindIcom.ActiveInScene)
        {
            UpdateText();
        }

        UpdateTime();
    }

    private void OfferTeams()
    {
        if (CanChooseTeam)
        {
            SYSCompetitor.OfferToGoOn(FULLSCREENUI.UI_Competitor, "Cup_GoToTeams");
        }
    }
}
