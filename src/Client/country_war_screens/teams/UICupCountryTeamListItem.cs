/*
 * Fills one row of the list of open teams and handles the tap on its join button. SetData stores
 * the team, its member counts and whether the player's troops reach the team's minimum. OnJoin
 * decides from these stored values alone, so its answer is as old as the last SetData.
 */
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>An open team, and the button to join it.</summary>
public class UICupCountryTeamListItem : Component
{
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabBingli;
    [Layout] public UILabel m_kLabMemberCount;
    [Layout] public UILabel m_kLabMiniBingli;
    [Layout] public UIPicture m_kTexBuffIcon;
    [Layout] public UIWidget m_kTexBuffBg;
    [Layout] public SceneObject m_kBtnJoin;

    private CCMoveTeam? m_kTeam;
    /// <summary>
    /// Both counts start at 1, so a row that was never filled counts as full in OnJoin (1 &gt;= 1)
    /// and sends no request.
    /// </summary>
    private int m_nCurMemberCount = 1;
    private int m_nMaxMemberCount = 1;
    private bool m_bCanJoin;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(CCMoveTeam team, int cityBuff)
    {
        // Without a member list or the rules nothing is touched, and the row keeps the team and
        // texts of its last successful call.
        if (team.players is not { } members || War.GetCupCountryConf() is not { } rules)
        {
            return;
        }

        m_kTeam = team;
        (m_nCurMemberCount, m_nMaxMemberCount) = (members.Count, rules.nTeamCap);
        m_kLabName.text = team.creatorName ?? "";
        m_kLabMemberCount.text = $"{members.Count}/{rules.nTeamCap}";
        // The minimum itself is enough: at 5000 asked, 5000 troops may join and 4999 may not. Too
        // few troops turn the label red but leave the button, and a tap then gives a notice.
        m_bCanJoin = War.GetCurResources(ECCRewardGroup.E_CC_RG_BASE_BINGLI) >= team.joinBingliMin;
        m_kLabMiniBingli.text = $"{team.joinBingliMin:N0}";
        m_kLabMiniBingli.color = m_bCanJoin ? Color.White : new Color(1, 0, 0);
        m_kLabBingli.text = WithBonus(UICupCountryTeamList.Average(team), cityBuff + War.GetBingliBuffParam(team.buffID));
        m_kBtnJoin.SetActive(m_nCurMemberCount < m_nMaxMemberCount);
        var buff = CSVCupCountryTeamBuff.Instance().GetItem(team.buffID);
        m_kTexBuffIcon.Owner.SetActive(buff is not null);
        m_kTexBuffBg.Owner.SetActive(buff is not null);
        if (buff is not null)
        {
            WarUI.Show(m_kTexBuffIcon, buff.strTex);
            m_kTexBuffBg.color = new Color(buff.fColorR, buff.fColorG, buff.fColorB);
        }
    }

    /// <summary>Troops, and in green what is added to them.</summary>
    public static string WithBonus(int troops, int bonus) =>
        bonus > 0 ? $"{troops:N0}[73ff72]+{bonus:N0}" : $"{troops:N0}";

    protected override void OnCreated() => UIEventListener.Get(m_kBtnJoin).onClick = OnJoin;

    private void OnJoin(SceneObject go)
    {
        // Fullness is tested first, so a full team that also asks for more troops gives the notice
        // for full teams.
        if (m_nCurMemberCount >= m_nMaxMemberCount)
        {
            WarUI.Notice("UI_TeamBattle_Notice43");
        }
        else if (!m_bCanJoin)
        {
            WarUI.Notice("UI_CupCountry_Notice67");
        }
        else if (m_kTeam is { } team)
        {
            War.ReqJoinTeam(War.myselfOwnQixie(), team.teamId, 0, 0);
        }
    }
}
