using Engine;
using Widgets;

namespace Client;

// How the war has ended: for whom, by how much, what the player did in it, and where his pay is.
public partial class UIGuildWar
{
    [Layout] public SceneObject m_kResult;
    [Layout] public UILabel m_kLabResultRed;
    [Layout] public UILabel m_kLabResultBlue;
    [Layout] public UILabel m_kLabResultPoints;
    [Layout] public UILabel m_kLabResultOwn;
    [Layout] public UILabel m_kLabResultPay;

    /// <summary>The player's line of the ranking.</summary>
    public static T_PlayerScore? OwnScore =>
        War.GetKillRank()?.PlayerScores?.Find(static score => score.player_id == PlayerData.Instance().GetPlayerID());

    private static int RankingsTold =>
        PlayerData.Changes(War.isInGuildBattle ? DataTypeIndex.DTI_GuildWarKillRank : DataTypeIndex.DTI_GlobalWarKillRank);

    /// <summary>A player who only looks on is on the red side.</summary>
    private void TellResult()
    {
        (m_fWinTime, m_bPromptWin) = (FrameTime.Now, true);
        HideTitleNotice();

        // Whatever is open would lie under it, even the orders over a building.
        ShowActionButton(false, 0, null);
        foreach (var view in new[] { Shown.Info, Shown.Rank, Shown.Detail }.Where(view => ViewOf(view).Active))
        {
            Show(view, false);
        }

        ViewOf(Shown.Normal).Get<UIGuildWarNormal>()?.m_kHangTip.SetActive(false);
        m_kBtnFinish.SetActive(true);
        m_kPanelFindTarget.SetActive(false);
        var won = (War.GetJoin() ? (uint)War.GetMyTeamID() : War.GetIDRed()) == War.GetIDWin();
        (won ? m_kWin : m_kLose).OrNull()?.SetActive(true);
        (won ? m_kWinRoot : m_kLoseRoot).SetActive(true);
        PlayOnce(won ? "Win" : "Lose");
        m_kResult.SetActive(true);
        (m_kLabResultRed.text, m_kLabResultBlue.text) = (War.GetNameRed(), War.GetNameBlue());
        m_kLabResultPoints.text = $"{War.GetPointRed():N0} : {War.GetPointBlue():N0}";
        War.OnReqKillList(War.GetIDRed(), War.GetIDBlue(), SYSGuildBattleSystem.Instance().m_iRoundID);
        this.Watch(static () => RankingsTold, TellOwnPart);
    }

    private void TellOwnPart()
    {
        var own = OwnScore;
        m_kLabResultOwn.text = own is null
            ? ConstString.Lan(War.GetJoin() ? "GuildWar_NoPart" : "GuildWar_LookedOn")
            : ConstString.LanFormat(War.isInGuildBattle ? "GuildWar_OwnPart" : "GuildWar_OwnPartRooms", own.round_win,
                own.round_contribution, own.rank);
        m_kLabResultPay.text = own is null ? "" : ConstString.Lan("GuildWar_PaidByLetter");
        if (own is not null)
        {
            ViewOf(Shown.Normal).Get<UIGuildWarNormal>()?.ShowEarned(own.round_contribution);
        }
    }
}
