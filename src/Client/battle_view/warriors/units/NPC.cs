using System.Numerics;
using Engine;
using Shared;
using static Client.StateID;

namespace Client;

/// <summary>A soldier. He gets no orders: he watches his commander, and the blows that fall on the troop.</summary>
public partial class NPC : Unit
{
    public NPC(SceneObject kGo, Warrior kGroup, int nIndex, EMiliType miliType) : base(kGo, kGroup, nIndex, miliType)
    {
        FSMState[] states =
        [
            new NPCFSMStateIdle(this), new NPCFSMStateFollow(this), new NPCFSMStateAttack(this),
            new NPCFSMStateAttackApproach(this), new NPCFSMStateEscape(this), new NPCFSMStateAttackIdle(this),
            new UnitFSMStateDeath(this), new NPCFSMStateAttackLongDistance(this), new UnitFSMStateWin(this),
            new NPCFSMStateSufferTuji(this), new NPCFSMStateSufferYingji(this), new NPCFSMStateSufferTrap(this),
        ];
        Array.ForEach(states, m_kMachine.AddState);
        m_kMachine.SetDefaultState(states[0]);
    }

    private StateID CommanderState => GetWarrior().GetCommander()?.GetCurrentStateID() ?? UNIT_SID_NULL;

    /// <summary>To the slot, unless he stands there.</summary>
    private StateID? Rejoin => ArriveTarget() ? null : UNIT_SID_FOLLOW;

    public override void UpdateMove(float fDelta)
    {
        if (!m_bDeath)
        {
            StepTowards(
                GetCurrentStateID() is UNIT_SID_SUFFER_TUJI or UNIT_SID_SUFFER_TRAP ? GetKickBackTArget() : m_kTargetPos, fDelta);
        }
    }

    private static StateID? Take(ref bool pending, StateID state)
    {
        StateID? taken = pending ? state : null;
        pending = false;
        return taken;
    }

    /// <summary>One blow at a time; the others wait.</summary>
    private StateID? TakeBlow() =>
        Take(ref m_bSufferTuji, UNIT_SID_SUFFER_TUJI) ?? Take(ref m_bSufferYingji, UNIT_SID_SUFFER_YINGJI)
        ?? Take(ref m_bSufferTrap, UNIT_SID_SUFFER_TRAP);

    private sealed class NPCFSMStateIdle(NPC soldier) : UnitFSMStateIdle(soldier)
    {
        /// <summary>He may come from a fight with no enemy left for him, and would glide back to his slot.</summary>
        public override void Enter()
        {
            soldier.m_kVel = soldier.ArriveTarget() ? soldier.m_kVel : default;
            base.Enter();
        }

        protected override StateID? Next() => soldier.CommanderState switch
        {
            UNIT_SID_ATTACK => UNIT_SID_ATTACK,
            UNIT_SID_ATTACK_LONGDISTANCE => UNIT_SID_ATTACK_LONGDISTANCE,
            UNIT_SID_IDLE or UNIT_SID_MOVE or UNIT_SID_CHASE => soldier.Rejoin,
            _ => null,
        };
    }

    private sealed class NPCFSMStateFollow(NPC soldier) : UnitFSMState(UNIT_SID_FOLLOW, soldier, "run")
    {
        /// <summary>He keeps up with the commander, and hurries the more the further behind he is.</summary>
        public override void Update(float fDelta)
        {
            var way = soldier.m_kTargetPos - soldier.GetPos();
            var pace = MathF.Max(1, soldier.GetWarrior().GetCommander()!.GetVel().Length());
            pace = MathF.Max(pace, way.Length() / (Chance.Range(.1f, .8f) + 1.5f));
            soldier.m_kVel = (Ways.Unit(way) * pace * Chance.Range(.5f, 2.5f)) with { Y = 0 };
        }

        protected override StateID? Next() => soldier.TakeBlow() ?? soldier.CommanderState switch
        {
            UNIT_SID_ATTACK => UNIT_SID_ATTACK_APPROACH,
            UNIT_SID_IDLE when soldier.ArriveTarget() => UNIT_SID_IDLE,
            var same and (UNIT_SID_ATTACK_LONGDISTANCE or UNIT_SID_WIN) => same,
            _ => null,
        };
    }

    private sealed class NPCFSMStateAttackLongDistance(NPC soldier) : UnitFSMStateShoot(soldier)
    {
        protected override StateID? Next() => soldier.TakeBlow() ?? soldier.CommanderState switch
        {
            var same and (UNIT_SID_ATTACK or UNIT_SID_WIN) => same,
            UNIT_SID_IDLE or UNIT_SID_MOVE or UNIT_SID_CHASE => soldier.Rejoin,
            _ => null,
        };
    }

    /// <summary>Out of the fight for a moment, after which he looks for his slot.</summary>
    private abstract class Reeling(StateID id, NPC soldier, string clip) : UnitFSMState(id, soldier, clip)
    {
        private float m_fTick;
        private float m_fKickTimeTotal;

        public override void Update(float fDelta) => m_fTick += fDelta;

        protected override StateID? Next() => m_fTick > m_fKickTimeTotal ? UNIT_SID_FOLLOW : null;

        protected void Begin(float seconds)
        {
            base.Enter();
            (m_fTick, m_fKickTimeTotal) = (0, seconds);
        }

        protected void Throw(Vector3 way, float degreesOff, float speed)
        {
            var velocity =
                Vector3.Transform(way, Geo.FromEuler(new Vector3(0, Chance.Range(-degreesOff, degreesOff), 0))) * speed;
            Unit.SetKickBackTarget(Unit.GetPos() + (velocity with { Y = 0 } * m_fKickTimeTotal));
            Unit.SetVel(velocity with { Y = 0 });
        }
    }

    private sealed class NPCFSMStateSufferTuji(NPC soldier) : Reeling(UNIT_SID_SUFFER_TUJI, soldier, "hit")
    {
        public override void Enter()
        {
            Begin(seconds: Chance.Range(.2f, .35f));
            Throw(Unit.GetSufferTujiDir(), degreesOff: 35, speed: Chance.Range(20f, 41f));
        }
    }

    private sealed class NPCFSMStateSufferYingji(NPC soldier) : Reeling(UNIT_SID_SUFFER_YINGJI, soldier, "idle1")
    {
        public override void Enter() => Begin(seconds: Chance.Range(2.3f, 2.45f));
    }

    private sealed class NPCFSMStateSufferTrap(NPC soldier) : Reeling(UNIT_SID_SUFFER_TRAP, soldier, "die")
    {
        public override void Enter()
        {
            Begin(seconds: Chance.Range(1.05f, 1.1f));
            Throw(Unit.GetSufferTrapDir(), degreesOff: 120, speed: 5);
        }
    }
}
