using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The finals of the world cup: a round at a time, with its pairs.
/// Panels over it take bets and show the player's team.
/// </summary>
public partial class UITeamMain : UIScriptBase
{
    private const float HeightOfOutcome = 60;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelGuess;
    [Layout] public SceneObject m_kGuessClose;
    [Layout] public SceneObject m_kPanelMyGuess;
    [Layout] public SceneObject m_kMyGuessClose;
    [Layout] public SceneObject m_kPanelTeamDetail;
    [Layout] public SceneObject m_kTeamClose;
    [Layout] public SceneObject m_kPanelReward;
    [Layout] public SceneObject m_kBtnRewardClose;

    [Layout] public SceneObject m_kOutcome;
    [Layout] public UILabel m_kLabOutcome;

    /// <summary>Below the final, once it is decided: who has won, by how much, and what became of the player's team.</summary>
    [Layout] public SceneObject m_kEnd;
    [Layout] public UILabel m_kLabChampion;
    [Layout] public UILabel m_kLabGoals;
    [Layout] public UILabel m_kLabOwnEnd;

    public UIPVPGuess m_kPVPGuess = null!;
    public UIPersonalBet m_kMyGuess = null!;
    public UITeamDetail m_kTeamDetail = null!;

    /// <summary>The round in focus.</summary>
    public int m_nCurRound = -1;

    /// <summary>The player's; -1 for none.</summary>
    public int m_nTeamID = -1;

    public static bool m_bGuess => Finals.IsGuessMode();

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    private static int Own => (int)PlayerData.Instance().GetPlayerID();

    private static bool IsNextCupOn => Cup.GetWorldCupStage() < ECompetitorStage.ECOMP_STAGE_WAIT_CUPTEAM;

    private static SYSCompetitor Cup => SYSCompetitor.Instance();

    // Which teams are left comes apart from the teams, and in any order.
    private static (int, int) Version =>
        (Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Team),
            Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Winner));

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupTeam);

    /// <summary>The back key closes what lies over the window; the window itself is closed by its title bar.</summary>
    public void OnReturn() =>
        Array.Find([m_kPanelGuess, m_kPanelMyGuess, m_kPanelTeamDetail], static panel => panel.Active)?.SetActive(false);

    public void Refresh()
    {
        (m_nTeamID, m_nCurRound) = (Finals.GetTeamByPID(Own), -1);
        ShowOutcome();
        initButtons();

        // When a new cup begins, the rounds to come lose their titles, perhaps including the one in the middle.
        // What was known when the window opened may still have been the round before.
        var isElsewhere = _roundSeen > Finals.GetRound() || (_roundSeen < Finals.GetRound() && _awaited == Version.Item1);
        _roundSeen = Finals.GetRound();
        if (isElsewhere)
        {
            TitleGoto(_roundSeen);
        }
    }

    // A player who is still looking at the last final would miss the qualifier, and with it his place in a team.
    private void OfferNextCup()
    {
        if (IsNextCupOn)
        {
            SYSCompetitor.OfferToGoOn(FULLSCREENUI.UI_CupTeam, "Cup_GoToQualifier");
        }
    }

    /// <summary>
    /// Once the player's team is out, or has won: how far it came, and where its prize is. Without one, when the next cup begins.
    /// </summary>
    private void ShowOutcome()
    {
        var last = Enumerable.Range(0, MaxRound).LastOrDefault(round => Finals.GetRoundTeamPair(round, m_nTeamID).First >= 0, -1);
        var (first, second) = Finals.GetRoundTeamPair(last, m_nTeamID);
        var (isOut, hasWon) = (!Finals.GetTeamAlive(last, m_nTeamID),
            last == MaxRound - 1 && !Finals.GetTeamAlive(last, first == m_nTeamID ? second : first));
        var isTold = m_nTeamID >= 0 && last >= 0 && (isOut || hasWon);
        m_kLabOutcome.text = isOut && last >= 0
            ? ConstString.LanFormat("Cup_CameTo", Finals.GetTeamName(m_nTeamID), ConstString.Lan(UIBetItem.rounds[last]))
            : ConstString.LanFormat("Cup_WonByUs", Finals.GetTeamName(m_nTeamID));
        ShowFinal(isTold ? m_kLabOutcome.text : ConstString.Lan("Cup_NoTeam"));
        var isWithout = m_nTeamID < 0 && Finals.GetRoundTeamPairs(0) is [_, ..];
        if (isWithout)
        {
            m_kLabOutcome.text = ConstString.Lan("Cup_Without");
        }

        ShowOutcomeLine((isTold || isWithout) && !m_kEnd.Active);
    }

    /// <summary>The list of pairs ends above the line, so that the last of them can be seen whole.</summary>
    private void ShowOutcomeLine(bool shown)
    {
        if (shown != m_kOutcome.Active)
        {
            var higher = shown ? HeightOfOutcome : -HeightOfOutcome;
            m_kSpTeam.panel.ClipArea += new Vector4(0, higher / 2, 0, -higher);
            m_kOutcome.SetActive(shown);
        }
    }

    private void ShowFinal(string ownEnd)
    {
        const int Final = MaxRound - 1;
        var (first, second) = Finals.GetRoundTeamPairs(Final) is [var pair, ..] ? pair : (-1, -1);
        var champion = first < 0 || second < 0 ? -1
            : !Finals.GetTeamAlive(Final, first) ? second
            : !Finals.GetTeamAlive(Final, second) ? first
            : -1;
        var wasShown = m_kEnd.Active;
        m_kEnd.SetActive(champion >= 0 && m_nCurRound == Final);
        if (!m_kEnd.Active)
        {
            return;
        }

        if (!wasShown)
        {
            Finals.UpdateChallengeInfo(Final);
        }

        var (flags, otherFlags) = (Finals.GetTeamGoal(first, Final), Finals.GetTeamGoal(second, Final));
        m_kLabChampion.text =
            ConstString.LanFormat(flags == otherFlags ? "Cup_WonByPower" : "Cup_WonBy", Finals.GetTeamName(champion));
        m_kLabGoals.text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{flags} : {otherFlags}");
        m_kLabOwnEnd.text = ownEnd;
    }

    protected override void OnCreated()
    {
        this.WhenChanged(() => Version, Refresh);
        this.WhenChanged(static () => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Challenge), ShowOutcome);
        this.WhenChanged(static () => IsNextCupOn, OfferNextCup);
        m_nTeamID = Finals.GetTeamByPID(Own);
        m_kPVPGuess = m_kPanelGuess.GetBelow<UIPVPGuess>(true)!;
        m_kMyGuess = m_kPanelMyGuess.GetBelow<UIPersonalBet>(true)!;
        m_kTeamDetail = m_kPanelTeamDetail.GetBelow<UITeamDetail>(true)!;
        MakeTitles();
        MakePairs();
        m_kPanelNotice.SetActive(false);
        ShowOutcome();
        UIEventListener.Get(m_kNoticeConfirm).onClick += OnFinishNotice;
        UIEventListener.Get(m_kNoticeCancel).onClick += OnFinishNotice;
    }

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_CupTeam)));
        _initTitle = RunRoutine(initTitle());

        // After a battle the window comes back by itself.
        Finals.CatchUp();
        _awaited = Version.Item1 + 1;
        ListenToButtons();
        initButtons();
    }

    protected override void OnEveryFrame()
    {
        MoveButtons();
        UpdateTitles();
        UpdateCenter();
    }
}
