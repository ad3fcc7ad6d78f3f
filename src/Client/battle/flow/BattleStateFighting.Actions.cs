using System.Numerics;
using Shared;
using static Client.EDamageType;
using static Client.Warrior.eGroupAction;
using Action = velmorprotocol.SCBattleResult.Action;
using Target = velmorprotocol.SCBattleResult.Action.TargetDetail;

namespace Client;

// What the rules say happened, told to the warriors: steps, blows, cures and deaths.
public partial class BattleStateFighting
{
    private const float Everything = 100000000;

    /// <summary>A shorter effect name in a table stands for no effect.</summary>
    private const int ShortestEffectName = 6;

    private static readonly List<Target> _noTargets = [];

    /// <summary>True when the action has a presentation of its own, for which the round waits.</summary>
    private bool Play(Action action)
    {
        var warrior = WarriorOf(action.warriorID);
        switch ((ActionType)action.actionType)
        {
            case ActionType.AT_SKILLCAST or ActionType.AT_CAST_RAGE_SKILL:
                setSkillCast(action, warrior);
                return true;
            case ActionType.AT_DEAD:
                return setDead(action, warrior);
            case ActionType.AT_WIN:
                warrior?.SetAction(GA_WIN);
                m_bOneWinned = true;
                break;
            case ActionType.AT_EQUIPMENT:
                setEquipment(action);
                break;
            case ActionType.AT_EQUIPMENTEFFECT_TIGGER:
                setEquipmentTrigger(action);
                break;
            case ActionType.AT_EQUIPMENTEFFECT_EFFECT:
                setEquipmentEffect(action);
                break;
            case ActionType.AT_JIANGHUN_PRODUCE:
                Battle.AddJianghunAccStat(action.warriorID, action.actionValue);
                break;
            case ActionType.AT_SHIELD_POINT:
                setTotalShieldPoint(action);
                break;
            case ActionType.AT_SUMMON:
                summonWarrior(action);
                break;
            case ActionType.AT_FX_ONLY:
                showFxOnly(action);
                break;
            case var _ when warrior is not null:
                PlayOwn(action, warrior);
                break;
        }

        return false;
    }

    private static void PlayOwn(Action action, Warrior warrior)
    {
        switch ((ActionType)action.actionType)
        {
            case ActionType.AT_MOVE:
                warrior.CommanderGoto(PlaceOf(action, 0), FIXED_FRAME_TIME);
                warrior.SetAction(GA_MOVE);
                break;
            case ActionType.AT_IDLE:
                warrior.SetAction(GA_MOVE);
                warrior.Idle();
                break;
            case ActionType.AT_ATTACK:
                setAttack(action, warrior);
                break;
            case ActionType.AT_CURE:
                setCure(action);
                break;
            case ActionType.AT_PASSIVE_SKILL:
                setPassive(action);
                break;
            case ActionType.AT_CHARGE_STATUS when action.targetWarriors is [var charge, ..]:
                warrior.SetChargeStatus(action.actionValue, charge.nSkillIndex, charge.nParam1, charge.targetID,
                    action.warriorID);
                break;
            case ActionType.AT_RAGE_CHANGE:
                SetRagePointStatus(warrior, action.actionValue);
                break;
            case ActionType.AT_REPEL:
                warrior.SetRepelState(action.actionValue != 0);
                break;
            case ActionType.AT_RAGE_DAMAGE_CHANGE or ActionType.AT_RAGE_JIANGLI_CHANGE or ActionType.AT_RAGE_CRI_CHANGE:
                ShowRageChanges(action);
                break;
        }
    }

    private static void setAttack(Action action, Warrior attacker)
    {
        var type = (EDamageType)action.actionValue;
        switch (type)
        {
            case DT_Hand2Hand or DT_Sheji when action.targetWarriors is null:
                DebugEx.LogError(type == DT_Sheji ? "SHE_JI error !!" : "HADND_2_HAND error !!");
                break;
            case DT_Hand2Hand:
                Strike(action, attacker);
                break;
            case DT_Sheji:
                Shoot(action, attacker);
                break;
            case DT_Tuji or DT_Chongfeng:
                StrikeSpecially(action, attacker, GA_TUJI);
                break;
            case DT_Yingji:
                StrikeSpecially(action, attacker, GA_YINGJI);
                break;
            case DT_Qiangjian or DT_Zhanpo:
                StrikeSpecially(action, attacker, GA_QIANGJIAN);
                break;
            case DT_Guanchuansheji or DT_Jianluan:
                StrikeSpecially(action, attacker, GA_GUANSHE);
                break;
            case DT_ForceSkill or (>= DT_Skill and <= DT_Poison) or DT_Reflect:
                HurtBySkill(action);
                break;
            case (>= DT_Rage_Begin and <= DT_Rage_End) or DT_Real or DT_LossOfHp or DT_LifeShare:
                var byRage = type <= DT_Rage_End;
                foreach (var target in TargetsOf(action))
                {
                    Hurt(target, type, byRage, byRage && target.nParam1 != 0);
                }

                break;
        }
    }

    private static void Strike(Action action, Warrior attacker)
    {
        attacker.SetAction(GA_HAND2HAND_ATTACK);
        int? machine = null;
        foreach (var target in TargetsOf(action))
        {
            machine = Hurt(target, DT_Hand2Hand, false, target.nParam1 != 0)?.IsCreature() == true ? target.targetID : machine;
        }

        attacker.SetTargetTower(machine is not null);
        if (action.targetWarriors is [var first, ..])
        {
            attacker.GetAttackTargetMgr()?.SetTargetWarrior(machine ?? first.targetID);
        }
    }

    private static void Shoot(Action action, Warrior attacker)
    {
        attacker.SetAction(LogicDllInterface.GetMilitype(action.warriorID) switch
        {
            EMiliType.MT_Tower => GA_TOWER_SHEJI,
            EMiliType.MT_Turret => GA_TURRET_SHEJI,
            _ => GA_GONGBING_SHEJI,
        });
        foreach (var target in TargetsOf(action))
        {
            if (Hurt(target, DT_Sheji, false, target.nParam1 != 0) is { } victim)
            {
                attacker.SetLongDistanceAttackTarget(victim.GetPos());
            }
        }
    }

    private static void StrikeSpecially(Action action, Warrior attacker, Warrior.eGroupAction how)
    {
        var type = (EDamageType)action.actionValue;
        attacker.SetAction(how);
        foreach (var target in TargetsOf(action))
        {
            switch (Hurt(target, type, true, false), how)
            {
                case ({ } victim, GA_TUJI):
                    victim.SetSufferTuji(Way(attacker.GetPos(), victim.GetPos()));
                    break;
                case ({ } victim, GA_YINGJI):
                    victim.SetSufferYingji();
                    break;
                case (null, GA_TUJI):
                    DebugEx.LogError("cant find victim");
                    break;
            }
        }

        attacker.PlayAttackEffect(type);
    }

    private static void HurtBySkill(Action action)
    {
        var passive = 0;
        foreach (var target in TargetsOf(action))
        {
            Hurt(target, (EDamageType)action.actionValue, target.nSkillIndex == 1, false);
            passive = target.nParam1 > 0 ? target.nParam1 : passive;
        }

        if (passive > 0)
        {
            ShowEffect(action.warriorID, CSVPassiveSkill.Instance().GetItem(passive)?.strFx, false);
        }
    }

    private static Warrior? Hurt(Target target, EDamageType type, bool once, bool critical)
    {
        var victim = WarriorOf(target.targetID);
        victim?.HpChangeDecrese(-target.detailValue, type, once, critical);
        return victim;
    }

    private static void setCure(Action action)
    {
        foreach (var target in TargetsOf(action))
        {
            WarriorOf(target.targetID)?.HpChangeIncrease(target.detailValue, target.nSkillIndex == 1);
        }
    }

    private static void setTotalShieldPoint(Action action)
    {
        foreach (var target in TargetsOf(action))
        {
            WarriorOf(target.targetID)?.ChangeTotalSheildPoint(target.detailValue);
        }
    }

    private static bool setDead(Action action, Warrior? fallen)
    {
        if (fallen is null)
        {
            return false;
        }

        fallen.HpChangeDecrese(-Everything, DT_Hand2Hand, true, false);
        fallen.SetAllDeath();
        if (fallen.IsCreature())
        {
            fallen.PlayDestroyEffect();
            return false;
        }

        if (Battle.IsTeamBattleType(-1))
        {
            UISkillCastQuietly.ShowTeamDead(action.warriorID);
        }
        else
        {
            Field.BattleEffectCtlr?.ActivateDeath(action.actionValue, action.warriorID, fallen.GetName(), fallen.GetPos(),
                fallen.GetCardTexture());
        }

        return true;
    }

    private static void setPassive(Action action)
    {
        if (action.targetWarriors is [var first, ..] && WarriorOf(first.targetID)?.GetData() is { } victim)
        {
            var kind = (EPassiveSkill?)CSVPassiveSkill.Instance().GetItem(action.actionValue)?.nType;
            victim.m_bChidun |= kind == EPassiveSkill.ES_Chidun;
            victim.m_bCritDamage |= kind == EPassiveSkill.ES_Baoji;
        }
    }

    private static void showFxOnly(Action action)
    {
        foreach (var target in TargetsOf(action).Where(static target => target.nParam1 > 0))
        {
            var effect = target.detailValue != 0
                ? Battle.GetSkill(target.nParam1, target.nSkillIndex, SkillType.NormalSkill)?.strFX
                : CSVPassiveSkill.Instance().GetItem(target.nParam1)?.strFx;
            ShowEffect(target.targetID, effect, target.nSkillIndex != 0);
        }
    }

    private static void ShowEffect(int warrior, string? effect, bool muted)
    {
        if (effect?.Length >= ShortestEffectName && Field.GetFxPool() is { } pool)
        {
            pool.AddWarriorFx(warrior, effect, muted, true, 0);
            pool.ShowFx();
        }
    }

    private static List<Target> TargetsOf(Action action) => action.targetWarriors ?? _noTargets;

    private static Vector3 PlaceOf(Action action, float height) => new(action.posx, height, action.posy);

    private static Vector3 Way(Vector3 from, Vector3 to) => from == to ? Vector3.Zero : Vector3.Normalize(to - from);
}
