using static Client.StateID;
using Engine;
using Shared;

namespace Client;

/// <summary>The commander of a troop. He goes where the rules put him, and his soldiers do as he does.</summary>
public class BOSS : Unit
{
    public BOSS(SceneObject kGo, Warrior kGroup, int nIndex, EMiliType miliType) : base(kGo, kGroup, nIndex, miliType)
    {
        FSMState[] states =
        [
            new BOSSFSMStateIdle(this), new BOSSFSMStateMove(this), new BOSSFSMStateAttack(this),
            new BOSSFSMStateAttackLongDistance(this), new UnitFSMStateDeath(this), new BOSSFSMStateWin(this),
        ];
        Array.ForEach(states, m_kMachine.AddState);
        m_kMachine.SetDefaultState(states[0]);
    }

    /// <summary>The state that the troop's action asks for, if any.</summary>
    private StateID? Ordered => GetWarrior().GetAction() switch
    {
        Warrior.eGroupAction.GA_HAND2HAND_ATTACK => UNIT_SID_ATTACK,
        Warrior.eGroupAction.GA_GONGBING_SHEJI => UNIT_SID_ATTACK_LONGDISTANCE,
        Warrior.eGroupAction.GA_WIN => UNIT_SID_WIN,
        _ => null,
    };

    private StateID? MoveOrOrdered => ArriveTarget() ? Ordered : UNIT_SID_MOVE;

    public override void UpdateMove(float fDelta) => StepTowards(m_kTargetPos, fDelta);

    private sealed class BOSSFSMStateWin(BOSS boss) : UnitFSMStateWin(boss)
    {
        public override void Enter()
        {
            DebugEx.Log("-----------------boss enter win------------");
            base.Enter();
        }
    }

    private sealed class BOSSFSMStateIdle(BOSS boss) : UnitFSMStateIdle(boss)
    {
        protected override StateID? Next() => boss.MoveOrOrdered;
    }

    private sealed class BOSSFSMStateMove(BOSS boss) : UnitFSMStateMove(boss)
    {
        protected override StateID? Next() => base.Next() ?? boss.Ordered;
    }

    /// <summary>A commander who has drawn his sword shoots again only after he has moved.</summary>
    private sealed class BOSSFSMStateAttack(BOSS boss) : UnitFSMStateAttack(boss)
    {
        protected override StateID? Next() => boss.MoveOrOrdered is var next and not UNIT_SID_ATTACK_LONGDISTANCE ? next : null;
    }

    private sealed class BOSSFSMStateAttackLongDistance(BOSS boss) : UnitFSMStateShoot(boss)
    {
        protected override StateID? Next() => boss.MoveOrOrdered;
    }
}
