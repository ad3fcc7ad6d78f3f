/*
 * Runs a siege as a machine of three states: a look around, the fight and the result.
 * CupCountryBattlefield calls Update each frame unless a fury holds it up, and CheckTransitions of
 * the first two states decides when the next one begins. The states reach the field and its quit
 * flag through the static members here.
 */
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>A siege from its first view to its result.</summary>
public class CupCountryStateManager : FSMControl
{
    public CupCountryStateManager()
    {
        var first = new CupCountryStateShowAround(this);
        m_kMachine.AddState(first);
        m_kMachine.AddState(new CupCountryStateFighting(this));
        m_kMachine.AddState(new CupCountryStateExit(this));
        m_kMachine.SetDefaultState(first);
    }

    internal static CupCountryBattlefield? Field => CupCountryInstance.Instance().BattleField.OrNull();

    internal static bool HasQuit => Field.OrNull()?.IsBattleFinished() ?? false;

    public void Update(float delta) => m_kMachine.UpdateMachine(delta);
}

public class CupCountryStateShowAround(FSMControl control) : FSMState(StateID.CC_BT_SID_SHOW_AROUND, control)
{
    private const float Seconds = 2;

    public float m_accumulateTime;
    public bool m_bGoToNextState;

    /// <summary>
    /// Quitting leads to the fight as well, not straight to the result, because
    /// CupCountryStateFighting then works out the winner.
    /// </summary>
    public override StateID CheckTransitions() =>
        m_bGoToNextState || CupCountryStateManager.HasQuit ? StateID.CC_BT_SID_FIGHTING : GetID();

    public override void Update(float fDelta)
    {
        m_accumulateTime += fDelta;
        m_bGoToNextState |= m_accumulateTime > Seconds;
    }

    public override void Exit() => CupCountryStateManager.Field.OrNull()?.m_cameraCtrl?.ActivateNormal(false);
}

public class CupCountryStateExit(FSMControl control) : FSMState(StateID.CC_BT_SID_FINISH, control)
{
    private const float Rests = 2;
    private const float ResultComes = 5;

    public SceneObject? m_uiCupCountryBattleFinishUI;
    public float m_accumTime;

    public override void Enter() => m_accumTime = 0;

    public override void Update(float fDelta)
    {
        m_accumTime += fDelta;
        var hasQuit = CupCountryStateManager.HasQuit;
        // The troops keep their last orders for 2 seconds, or lose them at once when the player
        // quits.
        if (m_accumTime > Rests || hasQuit)
        {
            CupCountryStateManager.Field.OrNull()?.ResetWarriorActions(false);
        }

        // The null check lets this happen once. The result comes after 5 seconds, or after 2 if
        // the player has quit; quitting at 3 seconds brings it at the next update.
        if (m_uiCupCountryBattleFinishUI == null && (m_accumTime > ResultComes || (hasQuit && m_accumTime > Rests)))
        {
            m_uiCupCountryBattleFinishUI = Battlefield.Load("Prefab/UI_CupCountry_BattleFinish_Prefab");
            m_uiCupCountryBattleFinishUI.SetActive(true);
            m_uiCupCountryBattleFinishUI.GetBelow<UICupCountryBattleFinish>(true)?.setDate();
            MessageHelper.Broadcast(MessageName.MN_CC_BattleFinish, false);
            CupCountryStateManager.Field.OrNull()?.OnBattleFinish();
        }
    }
}
