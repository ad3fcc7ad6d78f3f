using System.Numerics;
using Engine;

namespace Client;

/// <summary>What a crowd does in a state, and which effects go with it.</summary>
public abstract class ImposterFSMState
{
    private static readonly ImposterFSMState[] _all =
        [new ImposterFSMStateIdle(), new ImposterFSMStateMove(), new ImposterFSMStateAttack(), new ImposterFSMStateClimbUp(), new ImposterFSMStateDie()];

    public static ImposterFSMState Of(ImposterGroupStateID state) => _all[(int)state];

    public abstract void Enter(ImposterUnitGroup group);

    public virtual void Update(ImposterUnitGroup group, float dTime)
    {
    }

    public virtual void Move(ImposterUnitGroup group, ImposterUnit unit, float dTime) => group.Follow(unit, dTime);
}

public class ImposterFSMStateIdle : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group)
    {
        group.PlayAll("idle2", false);
        group.m_stateMachine?.OnTriggerState(EffectStateID.ES_Idle);
    }
}

public class ImposterFSMStateMove : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group)
    {
        group.PlayAll("run", false);
        group.m_stateMachine?.OnTriggerState(EffectStateID.ES_Move);
    }

    public override void Update(ImposterUnitGroup group, float dTime) => group.m_location += new Vector3(group.m_vel.X, 0, group.m_vel.Z) * dTime;
}

/// <summary>Archers shoot, spearmen on the wall throw stones, and who stands before the enemy strikes.</summary>
public class ImposterFSMStateAttack : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group)
    {
        var throws = group is { MiliType: CCMiliType.CC_DllMT_QiangBing, m_location.Y: > ImposterFormation.WallHeight, IsNearEnemy: false };
        var isFar = throws || group is { MiliType: CCMiliType.CC_DllMT_GongBing, IsNearEnemy: false };
        group.PlayAll(isFar && !throws ? "attack1" : "attack2", false);
        group.m_stateMachine?.OnTriggerState(isFar ? EffectStateID.ES_Long_Dist_Attack : EffectStateID.ES_Hand_Attack);
        if (throws && group.m_root.OrNull() is { } root)
        {
            var hand = new SceneObject("Joint_Qiangbing", root.Transform).Transform;
            hand.Position = group.m_location with { Y = 0 } + Vector3.UnitX * 5;
            group.m_stateMachine?.AttachTo(hand);
        }
    }
}

/// <summary>One after the other up the ladder, then into place on the wall.</summary>
public class ImposterFSMStateClimbUp : ImposterFSMState
{
    private const float SecondsPerRound = 0.15f;

    public override void Enter(ImposterUnitGroup group)
    {
        group.PlayAll("climbup", false);
        group.m_stateMachine?.OnTriggerState(EffectStateID.ES_ClimbUp);
    }

    public override void Update(ImposterUnitGroup group, float dTime)
    {
        if (Progress(group) >= 1)
        {
            group.m_location = group.m_vecParam1;
        }
    }

    public override void Move(ImposterUnitGroup group, ImposterUnit unit, float dTime)
    {
        var turn = Array.IndexOf(group.m_units, unit) / (float)group.m_units.Length;
        var climbed = Math.Clamp(Progress(group) * 2 - turn, 0, 1);
        if (climbed is > 0 and < 1)
        {
            var foot = group.m_target with { Y = group.m_location.Y };
            unit.m_transform.Position = Vector3.Lerp(foot, group.m_vecParam1, climbed);
        }
        else if (climbed >= 1)
        {
            unit.m_transform.Position = group.m_vecParam1 + Vector3.Transform(unit.Slot, group.m_rot);
        }
    }

    private static float Progress(ImposterUnitGroup group) => group.StateTime / (Math.Max(1, group.m_param1) * SecondsPerRound);
}

public class ImposterFSMStateDie : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group) => group.m_stateMachine?.OnTriggerState(EffectStateID.ES_Die);
}
