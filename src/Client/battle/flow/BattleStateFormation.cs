using System.Globalization;
using Shared;

namespace Client;

/// <summary>Names the two formations that meet.</summary>
public class BattleStateFormation(FSMControl kControl) : BattleState(StateID.BT_SID_FORMATION, kControl)
{
    /// <summary>The row "FormationSeconds" of the settings table.</summary>
    private const int SecondsRow = -1494902766;
    private const float UsualSeconds = 3;

    private readonly float timer = CSVMiscConfig.Instance().GetItem(SecondsRow) is not { } row ? UsualSeconds
        : float.TryParse(row.strConfig, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;

    private float m_fTick;
    private bool m_bGoToNextState;

    internal static CSVBattleFormation.Item? FormationOf(ESide side) =>
        (side == ESide.SIDE_Red ? Battle.GetCleanBattleData()?.attack : Battle.GetCleanBattleData()?.defence) is { } troop
            ? CSVBattleFormation.Instance().GetItem(troop.battle_formation)
            : null;

    public override void Enter()
    {
        if (Battle.CheckNeedShowFormation() && FormationOf(ESide.SIDE_Red) is { } red && FormationOf(ESide.SIDE_Blue) is { } blue)
        {
            UIManager.Instance().OpenFormationFight(red.id, blue.id);
        }
        else
        {
            m_bGoToNextState = true;
        }
    }

    public override void Update(float fDelta) => m_bGoToNextState |= timer < (m_fTick += fDelta);

    public override StateID CheckTransitions() => m_bGoToNextState ? StateID.BT_SID_ENCOURAGE : m_eID;

    /// <summary>Closes the window even if it was never open: scripts hear of it.</summary>
    public override void Exit() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Battle_Formation_Fight);
}
