using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A team in short. A layout has as much of it as it needs.</summary>
public class UITeamAbstract : Component
{
    public const string TeamHeadPath = "UI/CupTeam/CupTeam1_Tex";

    /// <summary>From this stake on, prices are shown in tens of thousands.</summary>
    private const int LargeStake = 10_000;

    [Layout(Optional = true)] public UILabel? m_kTeamName;
    [Layout(Optional = true)] public UILabel? m_kServerName;
    [Layout(Optional = true)] public UILabel? m_kZhanli;
    [Layout(Optional = true)] public UILabel? m_kPrice;
    [Layout(Optional = true)] public UIPicture? m_kHead;

    /// <summary>The team is out.</summary>
    [Layout(Optional = true)] public SceneObject? m_kLose;

    /// <summary>The team has beaten the one that it met.</summary>
    [Layout(Optional = true)] public SceneObject? m_kWon;

    /// <summary>The player is one of its members.</summary>
    [Layout(Optional = true)] public SceneObject? m_kOwn;

    public int m_nTeamid;
    public int m_nRound;

    public static bool m_bGuess => Finals.IsGuessMode();

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    public static string getHeadPath(int i) => string.Create(CultureInfo.InvariantCulture, $"UI/CupTeam/CupTeam{i}_Tex");

    public void FillTeam(int round, int teamid)
    {
        if (Finals.GetTeamInfo(teamid) is not { } team)
        {
            return;
        }

        (m_nRound, m_nTeamid) = (round, teamid);
        m_kTeamName.OrNull()?.text = team.teamname;
        m_kOwn.OrNull()?.SetActive(Finals.GetTeamByPID((int)PlayerData.Instance().GetPlayerID()) == teamid);
        m_kServerName.OrNull()?.text = ConstString.Lan("ServerBelong") + team.servername;
        m_kZhanli.OrNull()?.text = ConstString.Before("YellowBattleTotalZhanli", team.zhanli);
        RenderUtility.LoadUITextureColored(m_kHead, getHeadPath(teamid + 1), true);
        m_kLose.OrNull()?.SetActive(!Finals.GetTeamAlive(round, teamid));
        m_kPrice.OrNull()?.text = $"{ConstString.Lan(m_bGuess ? "Worth" : "UI_CupTeam_Support_Tip04")}{PriceOf(round, teamid)}";
    }

    public void ShowAgainst(UITeamAbstract other) => m_kWon.OrNull()?.SetActive(
        Finals.GetTeamAlive(m_nRound, m_nTeamid) && Finals.TeamValid(other.m_nTeamid) && !Finals.GetTeamAlive(m_nRound, other.m_nTeamid));

    private long PriceOf(int round, int teamid)
    {
        long price = Finals.GetTeamPrice(round, teamid);
        return m_bGuess && CSVCupTeamBet.Instance().GetItem(round + 1) is { } bet
            && SYSInfoSystem.Instance().FillResData(bet.strBetValue).nCount >= LargeStake
            ? price * LargeStake
            : price;
    }
}
