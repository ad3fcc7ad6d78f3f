using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A team that the player may join, with its places.</summary>
public class UIWorldCupCreateTeamItem : Component
{
    private const int MAX_MEMBER_COUNT = 3;
    private const string Marked = "[fed655] ";

    [Layout] public UILabel m_kLabTeamName;
    [Layout] public List<UILabel> m_kListPlayerName = [];
    [Layout] public List<UILabel> m_kListZhanli = [];
    [Layout] public List<SceneObject> m_kListAddBtn = [];

    public CompetitorTeam? m_kData;

    private int _asked;

    public void SetData(CompetitorTeam? team)
    {
        m_kData = team;
        Owner.SetActive(team is not null);
        if (team is null)
        {
            return;
        }

        m_kLabTeamName.text = team.teamName ?? "";
        for (var place = 0; place < MAX_MEMBER_COUNT; place++)
        {
            var member = team.members?.ElementAtOrDefault(place) is { playerID: > 0 } seated ? seated : null;
            m_kListPlayerName[place].text = member is null
                ? ""
                : ConstString.Lan("UI_CupTeam_TeamMembers") + Marked + member.playerName;
            m_kListZhanli[place].text = member is null ? "" : $"{ConstString.Lan("PowerWithColon")}{Marked}{member.zhanli:N0}";
            m_kListAddBtn[place].SetActive(member is null);
        }
    }

    public void OnClick()
    {
        if (m_kData is not { } team || !UIWorldCupCreateTeam.MayChange())
        {
            return;
        }

        if (team.members?.Count >= MAX_MEMBER_COUNT)
        {
            SYSInfoSystem.ToastKey("Refused_SeatTaken");
            return;
        }

        // Another team may stand in this row when he answers.
        _asked = team.teamID;
        UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_WorldCup_Notice20", team.teamName), OnConfrim, OnCancel);
    }

    public void OnConfrim()
    {
        var cup = SYSCompetitor.Instance();
        if (cup.GetCompetitorTeamInfo()?.teamList?.Find(team => team.teamID == _asked) is { } team && (team.members?.Count ?? 0) < MAX_MEMBER_COUNT
            && cup.GetCompetitorMemberId().Contains((int)PlayerData.Instance().GetPlayerID()))
        {
            cup.OnReqCompetitorJoinTeam(team.teamID);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_WorldCup_Notice19");
        }
    }

    public void OnCancel() => UIManager.Instance().OnCloseConfirmAskUI();
}
