using static Client.CCTroopStateType;
using static Client.StateID;

namespace Client;

/// <summary>What a siege's troop is seen to do; it follows the troop's action.</summary>
public abstract class CCFSMState(StateID eID, CupCountryBattleWarrior warrior) : FSMState(eID, warrior)
{
    protected CupCountryBattleWarrior Warrior => warrior;

    /// <summary>The state of the troop's action, if this one can lead there.</summary>
    protected StateID Follow(params ReadOnlySpan<CCTroopStateType> known) =>
        !known.Contains(Warrior.GetCurrentAction()) ? GetID() : Warrior.GetCurrentAction() switch
        {
            CC_ACT_IDLE => CC_SID_IDLE,
            CC_ACT_MOVE => CC_SID_MOVE,
            CC_ACT_ATTACK => CC_SID_ATTACK,
            CC_ACT_CLIMB_UP => CC_SID_CLIMBUP,
            CC_ACT_CLIMB_DOWN => CC_SID_CLIMBDOWN,
            CC_ACT_DEAD => CC_SID_DIE,
            CC_ACT_BORN => CC_SID_BORN,
            _ => GetID(),
        };
}

public class CCFSMStateIdle(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions() =>
        Follow(CC_ACT_MOVE, CC_ACT_ATTACK, CC_ACT_CLIMB_UP, CC_ACT_CLIMB_DOWN, CC_ACT_DEAD);

    public override void Enter()
    {
        if (Warrior.GetWarriorMiliType() != CCMiliType.CC_DllMT_Wall)
        {
            Warrior.PlayAnimation("idle2");
        }

        Warrior.OnEnterState(CC_ACT_IDLE);
    }
}

public class CCFSMStateMove(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions() =>
        Follow(CC_ACT_IDLE, CC_ACT_ATTACK, CC_ACT_CLIMB_UP, CC_ACT_CLIMB_DOWN, CC_ACT_DEAD);

    public override void Enter()
    {
        Warrior.PlayAnimation("run");
        Warrior.OnEnterState(CC_ACT_MOVE);
    }
}

public class CCFSMStateAttack(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions() =>
        Follow(CC_ACT_IDLE, CC_ACT_MOVE, CC_ACT_CLIMB_UP, CC_ACT_CLIMB_DOWN, CC_ACT_DEAD);

    public override void Enter()
    {
        SiegeNotices.TellOfEngine(Warrior);
        Warrior.PlayAnimation("attack1");
        Warrior.OnEnterState(CC_ACT_ATTACK);
        Warrior.BeginFight();
    }
}

public class CCFSMStateClimbUp(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions() => Follow(CC_ACT_MOVE, CC_ACT_ATTACK, CC_ACT_DEAD);

    public override void Enter()
    {
        SiegeNotices.TellOfEngine(Warrior);
        Warrior.PlayAnimation("climbup");
        Warrior.BeginClimb();
        Warrior.OnEnterState(CC_ACT_CLIMB_UP);
    }
}

public class CCFSMStateClimbDown(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions() => Follow(CC_ACT_IDLE, CC_ACT_MOVE, CC_ACT_ATTACK, CC_ACT_DEAD);

    public override void Enter()
    {
        Warrior.ClimbDown();
        Warrior.OnEnterState(CC_ACT_CLIMB_DOWN);
    }
}

/// <summary>The fallen lie for a while.</summary>
public class CCFSMStateDie(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    private float m_accumulateTime;
    private bool m_hide;

    public override StateID CheckTransitions() => Follow(CC_ACT_BORN);

    public override void Enter()
    {
        (m_accumulateTime, m_hide) = (0, false);
        SiegeNotices.TellOfDeath(Warrior);
        Warrior.PlayAnimation("die");
        Warrior.OnEnterState(CC_ACT_DEAD);
    }

    public override void Update(float fDelta)
    {
        if (!m_hide && m_accumulateTime < CupCountryConfig.S_DIE_DISAPPEAR_TIME)
        {
            m_accumulateTime += fDelta;
            return;
        }

        Warrior.Hide(true, false);
        m_hide = true;
    }

    public override void Exit() => m_accumulateTime = 0;
}

public class CCFSMStateBorn(StateID eID, CupCountryBattleWarrior warrior) : CCFSMState(eID, warrior)
{
    public override StateID CheckTransitions()
    {
        if (Warrior.GetCurrentAction() is CC_ACT_CLIMB_UP or CC_ACT_CLIMB_DOWN or CC_ACT_ENERGY_ATTACK or CC_ACT_FINISH)
        {
            DebugEx.LogError("Invalid State ");
        }

        return Follow(CC_ACT_IDLE, CC_ACT_MOVE, CC_ACT_ATTACK, CC_ACT_DEAD);
    }

    public override void Enter()
    {
        Warrior.PlayAnimation("idle2");
        Warrior.Born();
        Warrior.OnEnterState(CC_ACT_BORN);
    }
}
