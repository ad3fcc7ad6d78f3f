namespace Client;

/// <summary>The camera shows both armies, before anybody speaks.</summary>
public class BattleStateShowAround(FSMControl kControl) : BattleState(StateID.BT_SID_SHOW_AROUND, kControl)
{
    private bool m_bGoToNextState;

    public override void Enter()
    {
        EventCenter.Battlefield.OpeningShowCompletedEvent += OnOpeningShowCompleted;
        GetBattlefield()?.BattleEffectCtlr?.ActivateOpeningShow();
    }

    public override StateID CheckTransitions() => m_bGoToNextState ? StateID.BT_SID_BATTLE_START_CONVERSATION : m_eID;

    public override void Exit() => Release();

    public override void Release() => EventCenter.Battlefield.OpeningShowCompletedEvent -= OnOpeningShowCompleted;

    private void OnOpeningShowCompleted() => m_bGoToNextState = true;
}
