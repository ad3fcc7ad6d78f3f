using Engine;
using Widgets;

namespace Client;

/// <summary>Two teams that meet, with the ways to bet on them and to look closer.</summary>
public class UITeamFightGroup : Component
{
    /// <summary>Rows further from the middle of the list aren't drawn.</summary>
    private const int RowsDrawn = 3;

    private static readonly Color _off = new(0.84f, 0.82f, 0.78f);

    [Layout] public UITeamAbstract m_kTeam1;
    [Layout] public UITeamAbstract m_kTeam2;
    [Layout] public SceneObject m_kGuess;
    [Layout] public UILabel m_kLabelGuess;
    [Layout] public SceneObject m_kTexGuessEnable;
    [Layout] public SceneObject m_kTexGuessDisable;
    [Layout] public SceneObject m_kWarSituation;
    [Layout] public UILabel m_kLabelWar;
    [Layout] public SceneObject m_kTexWarEnable;
    [Layout] public SceneObject m_kTexWarDisable;

    public int m_nRound;

    /// <summary>The row's place in the list.</summary>
    public int m_nIndex = -1;

    public static bool m_bGuess => Finals.IsGuessMode();

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    private static int Version => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Winner);

    public void Fill(int teamid1, int teamid2, int round)
    {
        m_kTeam1.FillTeam(round, teamid1);
        m_kTeam2.FillTeam(round, teamid2);
        m_kTeam1.ShowAgainst(m_kTeam2);
        m_kTeam2.ShowAgainst(m_kTeam1);
        m_nRound = round;
        m_kLabelGuess.text = ConstString.Lan(m_bGuess ? "UI_CupTeam_Guess_Title6" : "UI_CupTeam_Support_Tip03");
        var areTeams = Finals.TeamValid(teamid1) && Finals.TeamValid(teamid2);
        SetSituation(areTeams);
        SetGuess(areTeams && round == Finals.GetRound() && Finals.CanGuess());
    }

    public void Refresh() => Fill(m_kTeam1.m_nTeamid, m_kTeam2.m_nTeamid, m_nRound);

    public void SetGuess(bool isOn) => Switch(m_kGuess, m_kLabelGuess, m_kTexGuessEnable, m_kTexGuessDisable, isOn);

    public void SetSituation(bool isOn) => Switch(m_kWarSituation, m_kLabelWar, m_kTexWarEnable, m_kTexWarDisable, isOn);

    public void SetIndex(int index) => m_nIndex = index;

    public void SetCenter(int center) => Owner.SetActive(Math.Abs(center - m_nIndex) < RowsDrawn);

    protected override void OnCreated() => this.WhenChanged(() => Version, Refresh);

    private static void Switch(SceneObject button, UILabel label, SceneObject enabled, SceneObject disabled, bool isOn)
    {
        button.Get<BoxCollider>()!.Enabled = isOn;
        label.color = isOn ? Color.White : _off;
        enabled.SetActive(isOn);
        disabled.SetActive(!isOn);
    }
}
