using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

// After a team battle: the three players' heads, and the captain's question whether to go on together.
public partial class UIBattleResult
{
    private const float ChosenHeadScale = 1.2f;

    [Layout] public UIGridBox m_kTeamMemberGrid;
    [Layout] public UIBattleResultPlayerHeadItem MemberItem;
    [Layout] public UILabel m_kLabBattleTime;

    private readonly List<UIBattleResultPlayerHeadItem> m_kBtnMemberList = [];
    private bool bLeave;

    // A record is watched alone: the player's team of today didn't fight it.
    // Its players are only numbers, so each seat has the face of its first general.
    private static bool IsTeamsOwn => Formation.IsTeamBattleType() && !Battle.GetModeRunning(EDllRunMode.RM_REPLAY);

    private static List<TeamMember> Members => IsTeamsOwn ? Formation.GetGeneralTeamMyTeam()?.kMembers ?? [] : [];

    private static IEnumerable<TeamMember> Seated =>
        IsTeamsOwn ? Members.OrderBy(static member => member.iPos) : BattleStatistics.Seats().Select(static seat => new TeamMember
        {
            iPos = seat.Seat,
            kPlayerBase = new GlobalPlayer
            {
                iPlayerId = Battle.GetRecordBattleData()?.attack?.teammember?.ElementAtOrDefault(seat.Seat) ?? 0,
                avatarInfo =
                    new SelfAvatar { iAvatarIcon = seat.First.GetCSVID(), iAvatarIconType = (int)EAvatarIconType.EAIT_CARD },
            },
        });

    /// <summary>Why the team can't fight again; empty when it can.</summary>
    public string CheckTeamFight() => CSVLevel.Instance().GetItem(Formation.GetGeneralTeamMyTeam()?.iLevel ?? -1) is { } level
        ? SYSInfoSystem.Instance().CheckResource(SYSBanditSystem.Instance().GetOrders(level), ERewardType.RT_Junling, 0)
        : "";

    public bool IsNeedInvite() => Members.Exists(static member => !member.isMercenary && !member.bIsCaptain);

    public void OnSendInviteRequest()
    {
        foreach (var member in Members.Where(static member =>
            !member.isMercenary && !UIBattleResultPlayerHeadItem.IsPlayer(member)))
        {
            if (member.kPlayerBase is { } mate)
            {
                Formation.SendInvitePlayer(Formation.GetGeneralTeamMyTeamType(), mate.iServerId, mate.iPlayerId, member.iPos);
            }
        }

        OnCloseInviteAskUI();
    }

    public void OnCloseInviteAskUI()
    {
        UIManager.Instance().OnCloseConfirmAskUI();
        Close();
    }

    public void ShowPlayerHead()
    {
        if (m_kBtnMemberList.Count > 0)
        {
            return;
        }

        List<TeamMember> seated = [.. Seated];
        UIRows.Fill(m_kBtnMemberList, MemberItem, m_kTeamMemberGrid.Owner, seated.Count, (head, i) => head.SetData(seated[i]));
        m_kTeamMemberGrid.Reposition();
        OnBtnMemberClick(m_kBtnMemberList.ElementAtOrDefault(Math.Max(0, seated.FindIndex(UIBattleResultPlayerHeadItem.IsPlayer)))
            ?.Owner);
    }

    public void OnBtnMemberClick(SceneObject? go)
    {
        foreach (var head in m_kBtnMemberList)
        {
            var scale = head.Owner == go ? ChosenHeadScale : 1;
            head.Transform.LocalScale = new Vector3(scale, scale, 1);
            m_nController = head.Owner == go ? head.Seat : m_nController;
        }

        ShowStatisticsUI(true);
    }

    // A captain without the orders for another fight leaves his team.
    private bool AsksToInviteAgain()
    {
        if (!IsTeamsOwn || !Formation.IsGeneralTeamCaptain((int)PlayerData.Instance().GetPlayerID()))
        {
            return false;
        }

        var lack = CheckTeamFight();
        if (lack.Length == 0 && IsNeedInvite())
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_GeneralTeam_Tip27"), OnSendInviteRequest,
                OnCloseInviteAskUI);
            return true;
        }

        if (lack.Length > 0 && !bLeave)
        {
            bLeave = true;
            SYSInfoSystem.Toast(lack);
            Formation.SendLeaveTeam(Formation.GetGeneralTeamMyTeamType());
        }

        return false;
    }
}
