namespace Client;

/// <summary>A state of a commander or a soldier, which begins with a clip and which the dead leave.</summary>
public abstract class UnitFSMState(StateID id, Unit unit, string clip) : FSMState(id, unit)
{
    protected Unit Unit { get; } = unit;

    public override void Enter() => Unit.PlayAnim(clip);

    public override StateID CheckTransitions() => Unit.m_bDeath ? StateID.UNIT_SID_DEATH : Next() ?? m_eID;

    /// <summary>For the living; none to stay.</summary>
    protected virtual StateID? Next() => null;
}

public class UnitFSMStateIdle(Unit unit) : UnitFSMState(StateID.UNIT_SID_IDLE, unit, "idle1")
{
    public bool IsFarFromTarget() => !Unit.ArriveTarget();
}

public class UnitFSMStateMove(Unit unit) : UnitFSMState(StateID.UNIT_SID_MOVE, unit, "run")
{
    private const float Standstill = .01f;

    protected override StateID? Next() => Unit.GetVel().Length() < Standstill ? StateID.UNIT_SID_IDLE : null;
}

public class UnitFSMStateAttack(Unit unit) : UnitFSMState(StateID.UNIT_SID_ATTACK, unit, "attack1");

/// <summary>Looses an arrow in every round of the clip.</summary>
public class UnitFSMStateShoot(Unit unit) : UnitFSMState(StateID.UNIT_SID_ATTACK_LONGDISTANCE, unit, "attack2")
{
    public override void Enter() => Unit.PlayAnim("attack2", bRemoteAttack: true);
}

public class UnitFSMStateDeath(Unit unit) : FSMState(StateID.UNIT_SID_DEATH, unit)
{
    public const float SecondsLying = 5;

    private float m_fTime;

    public override void Enter() => unit.PlayAnim("die", bDie: true);

    public override void Update(float fDelta)
    {
        m_fTime += fDelta;
        if (m_fTime > SecondsLying)
        {
            unit.Hide();
        }
    }
}

public class UnitFSMStateWin(Unit unit) : FSMState(StateID.UNIT_SID_WIN, unit)
{
    public override void Enter()
    {
        unit.SetVel(default);
        unit.PlayAnim("idle1");
    }
}
