using System.Numerics;
using Engine;

namespace Client;

/// <summary>What a crowd does in a state, and which effects go with it.</summary>
public abstract class ImposterFSMState
{
    private static readonly ImposterFSMState[] _all =
        [
            new ImposterFSMStateIdle(), new ImposterFSMStateMove(), new ImposterFSMStateAttack(),
            new ImposterFSMStateClimbUp(), new ImposterFSMStateDie(),
        ];

    public static ImposterFSMState Of(ImposterGroupStateID state) => _all[(int)state];

    public abstract void Enter(ImposterUnitGroup group);

    public virtual void Leave(ImposterUnitGroup group)
    {
    }

    public virtual void Update(ImposterUnitGroup group, float dTime)
    {
    }

    public virtual void Move(ImposterUnitGroup group, ImposterUnit unit, float dTime) => group.Follow(unit, dTime);
}

public class ImposterFSMStateIdle : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group)
    {
        group.PlayAll(group.HasWon ? "cheer" : "idle2", false);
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

    /// <summary>Frames and rounds don't keep step, so the crowd stops at its target and hurries when it is behind.</summary>
    public override void Update(ImposterUnitGroup group, float dTime)
    {
        var left = Vector3.Distance(group.m_location, group.m_target);
        var step = MathF.Max(group.m_vel.Length(), left * ImposterUnitGroup.CatchUp) * dTime;
        group.m_location = step >= left ? group.m_target : Vector3.Lerp(group.m_location, group.m_target, step / left);
    }
}

/// <summary>Archers shoot, spearmen on the wall throw stones, and whoever is close to the enemy fights hand to hand.</summary>
public class ImposterFSMStateAttack : ImposterFSMState
{
    private const string Joint = "Joint_Qiangbing";

    public override void Enter(ImposterUnitGroup group)
    {
        group.FightsFromAfar = IsFar(group);
        var throws = group.FightsFromAfar && group.MiliType == CCMiliType.CC_DllMT_QiangBing;
        group.PlayAll(group.FightsFromAfar && !throws ? "attack1" : "attack2", false);
        group.m_stateMachine?.OnTriggerState(group.FightsFromAfar
            ? EffectStateID.ES_Long_Dist_Attack
            : EffectStateID.ES_Hand_Attack);
        if (throws && group.m_root.OrNull()?.Transform is { } root)
        {
            var hand = root.FindChild(Joint) ?? new SceneObject(Joint, root).Transform;
            hand.Position = group.m_location with { Y = 0 } + Vector3.UnitX * 5;
            group.m_stateMachine?.AttachTo(hand);
        }
    }

    // The enemy may come up the wall, or another take his place, while the fight goes on.
    public override void Update(ImposterUnitGroup group, float dTime)
    {
        if (IsFar(group) != group.FightsFromAfar)
        {
            Enter(group);
        }
    }

    private static bool IsFar(ImposterUnitGroup group) =>
        !group.IsNearEnemy && group is { MiliType: CCMiliType.CC_DllMT_GongBing }
            or { MiliType: CCMiliType.CC_DllMT_QiangBing, m_location.Y: > ImposterFormation.WallHeight };
}

/// <summary>One after the other to the ladder, up it, and into place on the wall.</summary>
public class ImposterFSMStateClimbUp : ImposterFSMState
{
    private const float SecondsPerRound = 0.15f;

    /// <summary>The share of the whole crowd's time that one soldier takes.</summary>
    private const float OneWay = 0.25f;

    // Parts of one soldier's way.
    private const float AtFoot = 0.2f;
    private const float AtTop = 0.8f;

    // The ladders of a cart stand side by side.
    private const int Ladders = 3;
    private const float LadderWidth = 3.4f;

    public override void Enter(ImposterUnitGroup group)
    {
        foreach (var unit in group.m_units)
        {
            unit.ClimbsFrom = unit.m_transform.Position;
        }

        group.GiveSlots(group.m_vecParam1);
        group.m_stateMachine?.OnTriggerState(EffectStateID.ES_ClimbUp);
    }

    // The battle may end the climb before the last one is up.
    public override void Leave(ImposterUnitGroup group) => group.m_location = group.m_vecParam1;

    // The troop counts as being where its middle man is.
    public override void Update(ImposterUnitGroup group, float dTime)
    {
        if (Progress(group) >= 1)
        {
            Leave(group);
        }
        else
        {
            group.FollowMen();
        }
    }

    public override void Move(ImposterUnitGroup group, ImposterUnit unit, float dTime)
    {
        var way = Math.Clamp((Progress(group) - unit.Turn * (1 - OneWay)) / OneWay, 0, 1);
        var ladder = new Vector3(0, 0, ((unit.Index % Ladders) - 1) * LadderWidth);
        var (foot, top) =
            (group.m_target + ladder, ladder + group.m_target with { X = ImposterFormation.WallFace, Y = group.m_vecParam1.Y });
        var place = group.PlaceOf(unit, group.m_vecParam1);
        unit.IsOnLadder = way is > AtFoot and < AtTop;
        unit.m_transform.Position = way <= AtFoot ? Vector3.Lerp(unit.ClimbsFrom, foot, way / AtFoot)
            : unit.IsOnLadder ? Vector3.Lerp(foot, top, (way - AtFoot) / (AtTop - AtFoot))
            : Vector3.Lerp(top, place, (way - AtTop) / (1 - AtTop));
        group.Play(unit, way is 0 or 1 ? "idle2" : unit.IsOnLadder ? "climbup" : "run", false);
    }

    private static float Progress(ImposterUnitGroup group) => group.StateTime / (Math.Max(1, group.m_param1) * SecondsPerRound);
}

public class ImposterFSMStateDie : ImposterFSMState
{
    public override void Enter(ImposterUnitGroup group) => group.m_stateMachine?.OnTriggerState(EffectStateID.ES_Die);
}
