namespace Client;

/// <summary>The stages of one battle, from the opening talk to the way back.</summary>
public class BattleStateManager : FSMControl
{
    private readonly BattleState[] _states;

    /// <summary>Battles begin with a look at both armies. Only the developers' console asks for it.</summary>
    public static bool ShowsAround { get; set; }

    public BattleStateManager()
    {
        _states =
        [
            .. ShowsAround ? [new BattleStateShowAround(this)] : Array.Empty<BattleState>(),
            new BattleStateStartConversation(this), new BattleStateFormation(this), new BattleStateEncourage(this),
            new BattleStateFighting(this), new BattleStateEndConversation(this), new BattleStateResult(this),
            new BattleStateLottery(this), new BattleStateActivity(this), new BattleStateExit(this),
        ];
        Array.ForEach(_states, m_kMachine.AddState);
        m_kMachine.SetDefaultState(_states[0]);
    }

    public void Update(float fDelta) => m_kMachine.UpdateMachine(fDelta);

    /// <summary>The scene may be left in any stage; whatever still listens stops.</summary>
    public void Release() => Array.ForEach(_states, static state => state.Release());
}

/// <summary>A stage of a battle.</summary>
public abstract class BattleState(StateID eID, FSMControl kControl) : FSMState(eID, kControl)
{
    protected static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    public static Battlefield? GetBattlefield() => Game.Instance()?.GetBattlefield();

    public virtual void Release()
    {
    }
}
