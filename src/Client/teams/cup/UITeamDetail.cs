using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A team with its members and what it says of itself.</summary>
public class UITeamDetail : Component
{
    [Layout] public SceneObject m_kBtnLeaveMsg;
    [Layout] public UITeamAbstract m_kTeamAbstrace;
    [Layout] public UIPVPMemberAbstract[] m_kMembers = [];
    [Layout] public SceneObject m_kLabelItem;
    [Layout] public SceneObject m_kPanelWords;
    [Layout] public SceneObject m_kInput;
    [Layout] public UILabel m_kWord;

    public Vector3 StartPoint;
    public int m_nTeamid = -1;
    public int m_nRound = -1;

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    // Its words and its members' attacks are fetched together and come in any order.
    private static int Version => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Notice)
        + Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Challenge);

    public void Fill(int round, int teamid)
    {
        (m_nRound, m_nTeamid) = (round, teamid);
        m_kTeamAbstrace.FillTeam(round, teamid);
        foreach (var (row, player) in m_kMembers.Zip(Finals.GetTeamMembers(teamid) ?? []))
        {
            row.Fill(round, player);
        }

        if (Finals.GetLeaveMessage() is { } words)
        {
            AddWords(words);
        }
    }

    public void Refresh() => Fill(m_nRound, m_nTeamid);

    public void AddWords(string message) => m_kWord.text = ConstString.LanFormat("UI_TopTeam_DeclarationFormat", message);

    protected override void OnCreated()
    {
        StartPoint = m_kLabelItem.Transform.LocalPosition;
        this.WhenChanged(() => Version, Refresh);
    }

    protected override void OnFirstFrame()
    {
        m_kBtnLeaveMsg.SetActive(false);
        m_kWord.Owner.SetActive(false);
    }
}
