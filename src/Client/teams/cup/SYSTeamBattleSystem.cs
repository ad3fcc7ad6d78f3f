using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The finals of the world cup. What is known of them comes from a web address and is asked for when a screen needs it;
/// screens see by the version of each kind of data that something new has come.
/// </summary>
public partial class SYSTeamBattleSystem : Singleton<SYSTeamBattleSystem>
{
    public const int MaxTeamID = CupRules.Teams;
    public const int MaxRound = CupRules.Rounds;
    public const int teamflagcount = CupRules.Flags;

    public SeasonData m_kSeasons = new();

    /// <summary>-1 for none; 0 asks for the current one.</summary>
    public int m_nSeasonid = -1;
    public int m_nCurRound = -1;
    public Stage m_eStage = Stage.Wait;

    /// <summary>-1 while the player isn't on a server.</summary>
    public int m_nGroupID = -1;
    public int m_nServerID = -1;
    public int m_nPlayerID = -1;
    public Dictionary<DataVersion, int> m_DataVersion = [];
    public GameEventAttacher? m_kAttacher;

    private bool _isBehind;

    public enum Stage
    {
        /// <summary>Bets are taken.</summary>
        Guess = 1,

        /// <summary>The members of paired teams challenge each other.</summary>
        Fight = 2,
        Finish = 3,
        Wait = 4,
    }

    public enum DataVersion { Team, Member, Winner, Challenge, Records, Notice, MyBet, TeamBet, Count }

    public enum CupTeamGuessMode
    {
        /// <summary>Bets cost and pay.</summary>
        Guess,

        /// <summary>The player only supports a team.</summary>
        Support,
    }

    private static int Own => (int)PlayerData.Instance().GetPlayerID();

    public void Init()
    {
        m_DataVersion.Clear();
        foreach (var kind in Enum.GetValues<DataVersion>())
        {
            m_DataVersion[kind] = 0;
        }

        m_kAttacher = new GameEventAttacher((int)EGameEvent.GE_Cupteam_Chall_Miss, OnServerGE);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Competitor_State, FollowStage);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.CS_CUP_TEAM_BE_ATTACKED, OnRecBeAttacked);
    }

    public void Update()
    {
        if (SYSServerSystem.Instance().GetRealServerID() is > 0 and var server && server != m_nServerID)
        {
            refreshTeamInfo();
        }
    }

    public void refreshTeamInfo()
    {
        (m_nGroupID, m_nServerID, m_nSeasonid) = (0, SYSServerSystem.Instance().GetRealServerID(), 0);
        UpdateTeamInfo();
    }

    public int GetDataVersion(DataVersion kind) => m_DataVersion.GetValueOrDefault(kind);

    public bool IsGuessMode() => UT_IniConfigSystem.Instance().GetIntValue("Misc", "GuessMode", 0) == (int)CupTeamGuessMode.Guess;

    public string GetCupTeamUrl() => UT_IniConfigSystem.Instance().GetUrl("CupTeamUrl");

    public void OnServerGE() => SYSInfoSystem.ToastKey("NotFindTarget");

    public void OnRecBeAttacked(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<GameEvent>(kStream, true)?.strparam is [var team, var attacker, ..])
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_WorldCup_ProtectTime02", attacker, team));
            MessageHelper.Broadcast(MessageName.MN_CC_WorldCupBeAttacked);
            UpdateChallengeInfo(Math.Min(m_nCurRound, MaxRound - 1));
        }
    }

    /// <summary>Asks for the state of the finals if they have gone on since it was asked for.</summary>
    internal void CatchUp()
    {
        if (_isBehind)
        {
            UpdateTeamInfo();
            UpdateWinnerInfo();
            UpdateBetsInfo();
        }
    }

    /// <summary>The server says when the finals go on: a player who is looking at them must not see the old stage.</summary>
    private void FollowStage()
    {
        _isBehind = true;
        var windows = UIManager.Instance();
        if (windows.IsUIOpened(FULLSCREENUI.UI_CupTeam) || windows.IsUIOpened(FULLSCREENUI.UI_WarSituation))
        {
            CatchUp();
        }
    }

    private void Raise(DataVersion kind) => m_DataVersion[kind] = GetDataVersion(kind) + 1;
}
