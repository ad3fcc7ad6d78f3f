using System.Numerics;
using Engine;
using Shared;
using static Client.StateID;

namespace Client;

/// <summary>A soldier hand to hand: he closes in, strikes, gives way or takes breath, and closes in again.</summary>
public partial class NPC
{
    private const float ClosingSpeed = 5, YieldingSpeed = 3, YieldingReach = 4, SecondsOfBreath = 3;

    /// <summary>
    /// How exactly he keeps his distance; and up to which error he corrects it by a side step,
    /// without ceasing to strike.
    /// </summary>
    private const float Exactly = .01f, SideStep = .9f;

    private float Reach => GetTargetTower() ? VelmorDef.ms_fMinAttackTowerDist : VelmorDef.ms_fMinAttackDist;

    private bool Strikes => Clip is "attack1" or "attack2";

    /// <summary>How far he is from where he would strike; none without an enemy.</summary>
    private float? OffReach => GetDistToAttackTarget(out var distance) ? MathF.Abs(distance - Reach) : null;

    /// <summary>What ends a melee for all of the troop.</summary>
    private StateID? CalledOff => CommanderState switch
    {
        UNIT_SID_IDLE or UNIT_SID_MOVE => UNIT_SID_FOLLOW,
        var same and (UNIT_SID_ATTACK_LONGDISTANCE or UNIT_SID_WIN) => same,
        _ => null,
    };

    /// <summary>The troop gives him his slot as a goal in every frame; one who fights stays where he is.</summary>
    private void StandFast() => m_kTargetPos = GetPos();

    private abstract class Melee(StateID id, NPC soldier, string clip) : UnitFSMState(id, soldier, clip)
    {
        protected NPC Soldier { get; } = soldier;

        protected override StateID? Next() =>
            Soldier.TakeBlow() ?? (Soldier.CommanderState == UNIT_SID_ATTACK ? InFight() : Soldier.CalledOff);

        protected abstract StateID? InFight();
    }

    private sealed class NPCFSMStateAttackApproach(NPC soldier) : Melee(UNIT_SID_ATTACK_APPROACH, soldier, "run")
    {
        public override void Enter()
        {
        }

        public override void Update(float fDelta)
        {
            if (Soldier.GetEnemyPos(out var enemy))
            {
                var way = Ways.Between(Soldier.GetPos(), enemy) is var towards && towards != default ? towards : Soldier.GetDir();
                (Soldier.m_kTargetPos, Soldier.m_kVel) = (enemy - (way * Soldier.Reach), way * ClosingSpeed);
            }

            if (Soldier.Clip != "run" && !(Soldier.Strikes && Soldier.OffReach < SideStep))
            {
                base.Enter();
            }
        }

        protected override StateID? InFight() => Soldier.OffReach switch
        {
            null => UNIT_SID_IDLE,
            <= Exactly => UNIT_SID_ATTACK,
            _ => null,
        };
    }

    private sealed class NPCFSMStateAttack(NPC soldier) : UnitFSMStateAttack(soldier)
    {
        private const float ChanceToBreakOff = .1f, ChanceToYield = .7f, SecondsBetweenBreaks = 3;

        private float m_fAttackTimeTick;
        private float m_fMaxAttackTime;
        private float m_fLastEscapeTime;

        public override void Enter()
        {
            (m_fAttackTimeTick, m_fMaxAttackTime) = (0, Chance.Range(2f, 5f));
            if (soldier.OffReach < SideStep && (!soldier.Strikes || soldier.IsArcher))
            {
                soldier.PlayAnim(soldier.IsArcher || Chance.Value > .5f ? "attack1" : "attack2");
            }
        }

        public override void Update(float fDelta)
        {
            m_fAttackTimeTick += fDelta;
            soldier.StandFast();
        }

        public override StateID CheckTransitions() =>
            m_fAttackTimeTick > m_fMaxAttackTime ? UNIT_SID_ESCAPE : base.CheckTransitions();

        protected override StateID? Next() =>
            Take(ref soldier.m_bSufferTuji, UNIT_SID_SUFFER_TUJI) ?? Take(ref soldier.m_bSufferTrap, UNIT_SID_SUFFER_TRAP)
            ?? soldier.TakeBlow() ?? soldier.CalledOff ?? BreakOff()
            ?? soldier.OffReach switch { null => UNIT_SID_IDLE, > Exactly => UNIT_SID_ATTACK_APPROACH, _ => null };

        private StateID? BreakOff()
        {
            if (Chance.Value >= ChanceToBreakOff || FrameTime.RealNow - m_fLastEscapeTime <= SecondsBetweenBreaks)
            {
                return null;
            }

            m_fLastEscapeTime = FrameTime.RealNow;
            return Chance.Value < ChanceToYield ? UNIT_SID_ESCAPE : UNIT_SID_ATTACK_IDLE;
        }
    }

    private sealed class NPCFSMStateEscape(NPC soldier) : Melee(UNIT_SID_ESCAPE, soldier, "run")
    {
        private const float There = .1f;

        private bool m_bEscapeEnd;
        private Vector3 m_kEscapeTarget;

        public override void Enter()
        {
            var aside = Chance.InCircle * YieldingReach;
            (m_bEscapeEnd, m_kEscapeTarget) = (false, Soldier.GetPos() + new Vector3(aside.X, 0, aside.Y));
            base.Enter();
        }

        public override void Update(float fDelta)
        {
            m_bEscapeEnd |= Vector3.Distance(Soldier.GetPos(), m_kEscapeTarget) < There;
            Soldier.m_kTargetPos = m_kEscapeTarget;
            Soldier.m_kVel = m_bEscapeEnd ? default : Ways.Between(Soldier.GetPos(), m_kEscapeTarget) * YieldingSpeed;
        }

        protected override StateID? InFight() => m_bEscapeEnd ? UNIT_SID_ATTACK_APPROACH : null;
    }

    private sealed class NPCFSMStateAttackIdle(NPC soldier) : Melee(UNIT_SID_ATTACK_IDLE, soldier, "idle2")
    {
        private float m_fTimeTick;

        public override void Enter()
        {
            m_fTimeTick = 0;
            base.Enter();
        }

        public override void Update(float fDelta)
        {
            m_fTimeTick += fDelta;
            Soldier.StandFast();
        }

        protected override StateID? InFight() => m_fTimeTick > SecondsOfBreath ? UNIT_SID_ATTACK_APPROACH : null;
    }

    private bool IsArcher => CSVUtility.GetModelType(m_eMilitype) == EMiliType.MT_GongBing;
}
