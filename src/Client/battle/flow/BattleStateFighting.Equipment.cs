using Client.Shown;
using Shared;
using Action = velmorprotocol.SCBattleResult.Action;
using Target = velmorprotocol.SCBattleResult.Action.TargetDetail;

namespace Client;

// Traps and machines, and whoever else enters the field during the fight. Here an action's actor is a piece or a table row.
public partial class BattleStateFighting
{
    private const int PieceFired = 0;
    private const int PieceOver = -1;
    private const float TrapHeight = 0.5f;

    private static void setEquipment(Action action)
    {
        if (action.actionValue == PieceOver)
        {
            Field.GetEquipmentManager()?.EnterOver(action.warriorID);
        }
        else if (action.actionValue == PieceFired)
        {
            Field.GetEquipmentManager()?.TriggerEquip(action.warriorID, action.posx, action.posy);
            if (Battle.GetEquipInfo(action.warriorID) is { showTrapPrompt: true } piece
                && action.targetWarriors is [var first, ..] && WarriorOf(first.targetID) is { } caught)
            {
                Field.GetEquipmentTriggerInfo()?.AddInfo(
                    caught.GetCSVID(), CSVEquipmentEffect.Instance().GetItem(piece.csvid)?.strIcon ?? "",
                    LogicDllInterface.GetSide(first.targetID) == ESide.SIDE_Blue, caught.IsCreature(), caught.GetSkillID(),
                    caught.wSkinID);
            }
        }
    }

    private static void setEquipmentTrigger(Action action)
    {
        if (Battle.GetEquipInfo(action.warriorID) is not { } piece)
        {
            return;
        }

        foreach (var target in TargetsOf(action))
        {
            switch (WarriorOf(target.targetID), (ETrapEffect)action.actionValue)
            {
                case ({ } caught, ETrapEffect.TE_Trap_Damage or ETrapEffect.TE_Trap_Battle):
                    caught.SetSufferTrap(Way(PlaceOf(action, TrapHeight), caught.GetPos()));
                    break;
                case ({ } caught, ETrapEffect.TE_Trap_Buff) when target.detailValue != 0:
                    ShowTrapBuff(target, caught.GetData());
                    break;
            }

            if (piece.showTrapZi)
            {
                Field.GetUIHPMgr()?.PlayFx(target.targetID, "Fx/Battle/fx_xianjing_zi");
            }
        }

        Field.GetEquipmentManager()?.TriggerWarrior(action.warriorID,
            TargetsOf(action).ConvertAll(static target => target.targetID));
    }

    private static void ShowTrapBuff(Target target, WarriorData? data)
    {
        var gained = 1 - (1 / target.detailValue);
        if (target.nSkillIndex == 0)
        {
            ShowForceChange(data, LogicDllInterface.GetForce(target.targetID) * gained);
        }
        else if (target.nSkillIndex == 1)
        {
            ShowIntelligenceChange(data, LogicDllInterface.GetIntelligence(target.targetID) * gained);
        }
    }

    private static void setEquipmentEffect(Action action)
    {
        foreach (var target in TargetsOf(action))
        {
            switch ((ETrapEffect)action.actionValue)
            {
                case ETrapEffect.TE_Trap_Cure:
                    WarriorOf(target.targetID)?.HpChangeIncrease(target.detailValue, true);
                    break;
                case ETrapEffect.TE_Trap_Damage:
                    Hurt(target, EDamageType.DT_Real, true, false);
                    break;
                case ETrapEffect.TE_Trap_Create:
                    CreateGolem(action, target.targetID);
                    break;
            }
        }
    }

    private static void CreateGolem(Action action, int id)
    {
        if (Battle.GetEquipInfo(action.warriorID) is not { } piece)
        {
            DebugEx.LogError($"EquipInfo error:{action.warriorID}");
        }
        else if (CSVEquipmentEffect.Instance().GetItem(piece.csvid) is not { } row)
        {
            DebugEx.LogError($"Effect error:{piece.csvid}");
        }
        else if (CSVEquipmentGolem.Instance().GetItem(SYSBattleSystem.GolemOf(row)) is not { } golem)
        {
            DebugEx.LogError($"Gelom error:{piece.csvid}");
        }
        else
        {
            Join(id, false, new WarriorDesc(
                LogicDllInterface.GetMilitype(id), golem.strModel, "", LogicDllInterface.GetHP(id), PlaceOf(action, TrapHeight),
                nzhanfa: 0, golem.id, skillID: 0, fPower: 0, nAdvLevel: 0, nLevel: 0, hasMatchWeapon: false, ability: 0,
                creature: true, nSoldierLevel: 1, nJoinRound: 0, nController: 0, skinID: 0));
        }
    }

    private static void summonWarrior(Action action)
    {
        if (action.targetWarriors is not [var called, ..])
        {
            return;
        }

        var (id, arm) = (called.targetID, LogicDllInterface.GetMilitype(called.targetID));
        if (CSVLevelWarriors.Instance().GetItem(action.warriorID) is not { } row)
        {
            DebugEx.LogError($"CSVLevelWarriors not find id :{action.warriorID}");
        }
        else if (arm >= EMiliType.MT_Count)
        {
            DebugEx.LogError($"EMiliType is over range :{(int)arm}");
        }
        else
        {
            Join(id, true, new WarriorDesc(
                arm, WarriorDesc.GetBossModel(arm), WarriorDesc.GetSoldireModel(arm), LogicDllInterface.GetHP(id),
                PlaceOf(action, 0), nzhanfa: called.nParam1, row.id, row.nSkill, fPower: 0, nAdvLevel: row.nLevel,
                Battle.GetWarriorLevel(LogicDllInterface.GetSide(id), row.id), hasMatchWeapon: false, ability: 0, creature: false,
                nSoldierLevel: 1, nJoinRound: -1, nController: SeatOf(called.nSkillIndex), skinID: 0));
        }
    }

    /// <summary>In a team battle whoever is summoned belongs to the player whose general has summoned him.</summary>
    private static int SeatOf(int caller) => WarriorOf(caller)?.GetData()?.m_nController ?? 0;

    private static void Join(int id, bool isWarrior, WarriorDesc looks)
    {
        var side = LogicDllInterface.GetSide(id);
        Field.GetWarriors()?.AddWarrior(id, side, looks, isWarrior);
        Field.GetUIHPMgr()?.AddWarrior(id, side);
        Battle.AddSideGids(side, id);
    }
}
