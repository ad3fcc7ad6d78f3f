using Shared;
using Action = velmorprotocol.SCBattleResult.Action;
using Target = velmorprotocol.SCBattleResult.Action.TargetDetail;

namespace Client;

// Skills and rage, and the changes of value that the bars show for them.
public partial class BattleStateFighting
{
    private static void setSkillCast(Action action, Warrior? caster)
    {
        if (caster is null)
        {
            return;
        }

        var skill = action.actionValue;
        if (action.targetWarriors is not { } targets)
        {
            DebugEx.LogError($"skill id = {skill}");
            return;
        }

        var type = action.actionType == (int)ActionType.AT_CAST_RAGE_SKILL ? SkillType.RageSkill : SkillType.NormalSkill;
        if (Battle.GetCSVSkill(skill, type) is null)
        {
            DebugEx.LogError($"cant find skill, id={skill}");
        }

        foreach (var target in targets)
        {
            RecordEquipment(skill, target);
            Field.GetSkillFxPoll()?.AddSkillTarget(skill, target.nSkillIndex, target.targetID, action.warriorID, type);
            if (Battle.GetSkill(skill, target.nSkillIndex, type) is { } part && WarriorOf(target.targetID) is { } affected)
            {
                ShowValueChanges(part, target.targetID, affected.GetData());
                var life = LifeOf(target, affected, type == SkillType.NormalSkill
                    && (SKILLTEXT)part.nDisplayType == SKILLTEXT.ST_RUOHUA);
                Field.GetSkillBuffFxManager()?.AddWarriorSkillBuffEx(target.targetID, life, (SKILLTEXT)part.nDisplayType, skill,
                    target.nSkillIndex, type);
            }
        }

        Present(action, caster, targets, type);
    }

    private static void Present(Action action, Warrior caster, List<Target> targets, SkillType type)
    {
        var (skill, id) = (action.actionValue, action.warriorID);
        if (MakeSkillCastQuietly.Instance().IsNeedCastQuietly(skill))
        {
            Field.GetSkillFxPoll()?.ShowFx();
            UISkillCastQuietly.Show(id, skill);
            return;
        }

        // With three armies on the field, only a boss may stop the battle for a skill.
        if (!Battle.IsTeamBattleType(-1) || caster.IsBoss())
        {
            Field.BattleEffectCtlr?.ActivateSkillCast(skill, id, caster.GetName(), caster.GetPos(), caster.GetCardTexture(),
                targets, type);
        }
        else
        {
            Field.GetSkillFxPoll()?.ShowFx();
            if (type == SkillType.NormalSkill)
            {
                UISkillCastQuietly.ShowTeamSkillCast(id, skill);
            }
        }

        if (type == SkillType.NormalSkill || targets is [.., { nSkillIndex: 0 }])
        {
            Field.GetAudioLogic()?.PlaySkill(id, type);
        }
    }

    private static void RecordEquipment(int skill, Target target)
    {
        if (Battle.GetSkill(skill, target.nSkillIndex, SkillType.NormalSkill)?.nArrEquipEffectID is { } pieces
            && target.nParam1 >= 1 && target.nParam1 <= pieces.Length)
        {
            Battle.AddSkillEquip((int)target.detailValue, pieces[target.nParam1 - 1]);
        }
    }

    // The rules report the full length of a weakening, even where a clear head cuts it short.
    private static int LifeOf(Target target, Warrior affected, bool weakens)
    {
        var life = MathF.Round(target.detailValue);
        if (weakens && Battle.GetCardPassiveItemByCSVID(affected.GetSide(), affected.GetCSVID(), EPassiveSkill.ES_WuXia)
            is { } resistance)
        {
            life = MathF.Round((1 - resistance.fResistDebuff) * life);
        }

        return Math.Max(0, (int)life);
    }

    private static void ShowValueChanges(SYSBattleSystem.SkillItem part, int id, WarriorData? data)
    {
        if (!VelmorDef.HasBit(part.nType, ESkillTypeBit.STB_Strenthen | ESkillTypeBit.STB_Weaken))
        {
            return;
        }

        var (force, intelligence) = (part.fForceEffect, part.fIntelligenceEffect);
        if (CSVSkillCondition.Instance().GetItem(part.nExCondition) is { } condition)
        {
            var more = LogicDllInterface.GetSkillConditionEffectParam(id, part.id, part.nExCondition);
            force += condition.nImpactWu != 0 ? more : 0;
            intelligence += condition.nImpactZhi != 0 ? more : 0;
        }

        var (last, side) = (Battle.GetLastFrame(), LogicDllInterface.GetSide(id));
        var (forces, intelligences) = side switch
        {
            ESide.SIDE_Red => (last?.redForce, last?.redIntel),
            ESide.SIDE_Blue => (last?.blueForce, last?.blueIntel),
            _ => default,
        };
        var at = Battle.GetSideGids(side)?.IndexOf(id) ?? -1;
        float Change(float effect, float now, List<float>? before) =>
            SYSBattleSystem.IsNothing(effect) ? 0
            : part.nEffectType != 0 ? now - (now / effect)
            : at >= 0 && at < before?.Count ? now - before[at] : 0;
        ShowForceChange(data, Change(force, LogicDllInterface.GetForce(id), forces));
        ShowIntelligenceChange(data, Change(intelligence, LogicDllInterface.GetIntelligence(id), intelligences));
    }

    private static void ShowForceChange(WarriorData? data, float change)
    {
        if (data is not null && !SYSBattleSystem.IsNothing(change))
        {
            data.m_fForceChange = change;
            data.m_nForceChangeDirtyFlag++;
        }
    }

    private static void ShowIntelligenceChange(WarriorData? data, float change)
    {
        if (data is not null && !SYSBattleSystem.IsNothing(change))
        {
            data.m_fIntelligenceChange = change;
            data.m_nIntelligenceChangeDirtyFlag++;
        }
    }

    private static void SetRagePointStatus(Warrior warrior, int points)
    {
        if (warrior.GetRagePoint() != points && warrior.GetData() is { } data)
        {
            data.m_nRagePointChange = points - warrior.GetRagePoint();
            data.m_nRagePointChangeDirtyFlag++;
        }

        warrior.SetRagePoint(points);
    }

    private static void ShowRageChanges(Action action)
    {
        foreach (var target in TargetsOf(action))
        {
            switch (WarriorOf(target.targetID)?.GetData(), (ActionType)action.actionType)
            {
                case (null, _):
                    DebugEx.LogError("cant find victim");
                    break;
                case ({ } data, ActionType.AT_RAGE_DAMAGE_CHANGE):
                    (data.m_nRageDamageChangeType, data.m_fRageDamageChange) = (action.actionValue, target.detailValue);
                    data.m_nRageDamageChangeDirtyFlag++;
                    break;
                case ({ } data, ActionType.AT_RAGE_CRI_CHANGE):
                    (data.m_nRageCriChangeType, data.m_fRageCriChange) = (action.actionValue, target.detailValue);
                    data.m_nRageCriChangeDirtyFlag++;
                    break;
                case ({ } data, _):
                    data.m_fJiangLiChange = target.detailValue;
                    data.m_nJiangLiChangeDirtyFlag++;
                    break;
            }
        }
    }
}
