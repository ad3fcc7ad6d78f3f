using Engine;
using Shared;
using Widgets;
using static System.FormattableString;

namespace Client;

// The overlay of developer servers.
public partial class UIBattlefield
{
    [Layout] public SceneObject m_kLogBtn;
    [Layout] public SceneObject m_kDebugPanel;
    [Layout] public UILabel m_kLabelDebugWarriors;
    [Layout] public UILabel m_kLabEnemyMorale;

    private bool isShowDebug;

    /// <summary>Counts the openings: buffs and equipment are shown in turn.</summary>
    private int m_nLogSwitch;

    protected void OnDebug()
    {
        isShowDebug = !isShowDebug;
        m_nLogSwitch += isShowDebug ? 1 : 0;
        m_kDebugPanel.SetActive(isShowDebug);
    }

    private void DrawDebug()
    {
        m_kLabelDebugWarriors.text =
            $"[FF0000]Warrios:[-]\n{DebugLines(ESide.SIDE_Red, "Index")}\n[FF0000]Enemy:[-]\n{DebugLines(ESide.SIDE_Blue, "ID")}{Battle.GetPassiveLog()}";
        m_kLabEnemyMorale.text = Invariant($"{LogicDllInterface.GetMorale((int)ESide.SIDE_Blue)}");
    }

    private string DebugLines(ESide side, string heading) => string.Concat(Battle.GetSideGids(side)!.Select(id =>
    {
        var field = BattleState.GetBattlefield();
        if (field?.GetWarriors()?.GetWarriorByGlobalID(id) is not { } warrior || (warrior.IsCreature() && warrior.m_bWarriorDead))
        {
            return "";
        }

        var log = m_nLogSwitch % 2 == 1 ? field.GetWarrirorsBuffStateDebug(id) : Battle.GetEquipLog();
        return Invariant($"{heading}:[00FF00]{id}-{warrior.GetName()}[-] life:[00FF00]{warrior.GetData()?.m_nLifeRound}[-] ")
            + Invariant($"兵:[00FF00]{(int)warrior.GetHP()}[-] pos:{Geo.Text(warrior.GetPos())}\n{log}\n");
    }));
}
