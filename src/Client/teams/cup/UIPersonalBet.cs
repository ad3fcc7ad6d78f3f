using Engine;
using Widgets;

namespace Client;

/// <summary>The player's bets of this season.</summary>
public class UIPersonalBet : Component
{
    [Layout] public UILabel m_kLabTitle;

    /// <summary>In place of the bets, while there are none.</summary>
    [Layout] public UILabel m_kLabPrompt;
    [Layout] public SceneObject m_kClose;
    [Layout] public UIBetItem[] m_kItems = [];
    [Layout] public SceneObject m_kGuessTitle;

    public static bool m_bGuess => SYSTeamBattleSystem.Instance().IsGuessMode();

    public int GetDataVersion() => SYSTeamBattleSystem.Instance().GetDataVersion(SYSTeamBattleSystem.DataVersion.MyBet);

    public void Refresh()
    {
        m_kGuessTitle.SetActive(m_bGuess);
        m_kLabTitle.text = ConstString.Lan(m_bGuess ? "UI_CupTeam_Base_Title2" : "UI_CupTeam_Support_Tip01");
        m_kLabPrompt.text = ConstString.Lan(m_bGuess ? "UI_CupTeam_Notice02" : "UI_CupTeam_Support_Tip02");
        var bets = SYSTeamBattleSystem.Instance().GetOwnHistoryBets();
        m_kLabPrompt.Owner.SetActive(bets.Count == 0);
        foreach (var (place, row) in m_kItems.Index())
        {
            row.Owner.SetActive(place < bets.Count);
            row.Fill(bets.ElementAtOrDefault(place));
        }
    }

    protected override void OnCreated()
    {
        this.WhenChanged(GetDataVersion, Refresh);
        Array.ForEach(m_kItems, static row => row.Owner.SetActive(false));
    }
}
