using Shared;

namespace Client;

// The design tables reach the rules once a run.
public partial class SYSBattleSystem
{
    private const int FullSoul = 10000;
    private const int Arms = 3;

    /// <summary>A passive skill's parameters are thousandths, also where they name a skill.</summary>
    private const int Thousandths = 1000;

    private void LoadTables()
    {
        Each(CSVSkillCondition.Instance().m_kItems, LogicDllInterface.AddSkillCondition2);
        _initCSVSkills();
        _initDamageParams();
        Each(CSVSkill.Instance().m_kItems, LogicDllInterface.AddSkillDescList2);
        _initPassiveSkills();
        Each(CSVPathDef.Instance().m_kItems, LogicDllInterface.AddPathList2);
        _initMiliRestraint();
        Each(CSVSpecialAttack.Instance().m_kItems, LogicDllInterface.AddSpecialAttack2);
        Each(CSVZhanfa.Instance().m_kItems, LogicDllInterface.AddZhanfa2);
        _initWeather();
        _initBattleArea();
        _initEquipEffects();
        _initJianghun();
        _initPreCond();
        InitTeamBattleBuff();
        Each(CSVSkillConditionEffect.Instance().m_kItems, LogicDllInterface.AddSkillConditionEffect);
        _initRage();
        LoadFormationSkills();
    }

    private static void LoadSkillTargets()
    {
        LogicDllInterface.ClearSkillTarget();
        foreach (var row in CSVSkillTarget.Instance().m_kItems.Values)
        {
            AddTargetGroup(row.id, 0, row.nSelect1, row.strTarget1);
            AddTargetGroup(row.id, 1, row.nSelect2, row.strTarget2);
        }
    }

    private static void AddTargetGroup(int id, int group, int sort, string filters)
    {
        if (sort != 0)
        {
            LogicDllInterface.AddSkillTargetSort(id, group, sort);
        }

        foreach (var filter in filters.Split('|'))
        {
            if (Numbers(filter, '-') is [var type, var self, var inCondition, var condition])
            {
                LogicDllInterface.AddSkillTargetFilter(id, group, type, self == 1, inCondition == 1, condition);
            }
        }
    }

    private static void _initDamageParams()
    {
        if (CSVDamageFormula.Instance().GetItem(0) is { } row)
        {
            LogicDllInterface.AddDamageParams2(row);
        }
    }

    private void _initPassiveSkills()
    {
        m_JianghunSkills.Clear();
        foreach (var row in CSVPassiveSkill.Instance().m_kItems.Values)
        {
            LogicDllInterface.AddPassSkills2(row);
            if (row.nType == (int)EPassiveSkill.ES_Jianghun)
            {
                m_JianghunSkills.AddRange(Numbers(row.strParams, '|').Skip(2).Take(2)
                    .Select(static skill => skill / Thousandths));
            }
        }
    }

    private static void _initMiliRestraint()
    {
        for (var arm = 0; arm < Arms; arm++)
        {
            if (CSVRestraint.Instance().GetItem(arm) is { } row)
            {
                LogicDllInterface.AddMiliRestraint2(row);
            }
        }
    }

    private static void _initWeather()
    {
        Each(CSVBattleWeather.Instance().m_kItems, LogicDllInterface.AddWeather2);
        LogicDllInterface.ClearWeatherPool();
        Each(CSVBattleWeatherPool.Instance().m_kItems,
            static row => LogicDllInterface.AddWeatherPool(row.nPool, row.id, row.nRound));
    }

    private static void _initBattleArea()
    {
        if (CSVBattlefield.Instance().GetItem(0) is { } field)
        {
            var (x, y) = (field.fBuzhenLeftTopX - field.fHeight, field.fBuzhenLeftTopY);
            LogicDllInterface.SetBattleArea(x, y, -x, -y);
        }
    }

    // For the equipment that skills make; sides and filters stay as the table has them.
    private static void _initEquipEffects()
    {
        LogicDllInterface.CSVEquipClear();
        foreach (var row in CSVEquipmentGolem.Instance().m_kItems.Values)
        {
            var (shares, passives) = (row.nArrInheritPercent, row.nArrPassives);
            LogicDllInterface.AddCSVEquipGelom(
                row.id, row.nSide, row.nMilitype, row.nWu, row.nZhi, row.nBing, row.nAttackRange, row.nSpeed, row.nSkill,
                row.nAbility, row.nLifeRound, row.nInheritBuff, shares.ElementAtOrDefault(0), shares.ElementAtOrDefault(1),
                shares.ElementAtOrDefault(2), passives.ElementAtOrDefault(0), passives.ElementAtOrDefault(1),
                passives.ElementAtOrDefault(2));
        }

        foreach (var row in CSVEquipmentEffect.Instance().m_kItems.Values)
        {
            LogicDllInterface.AddCSVEquipTrigger(
                row.id, row.nTrigType, row.nTrigFindType, row.nTrigFindSide, row.nMaxTarget, row.fTrigRange, row.nTrigMiliFiter,
                0, 0, row.fTrigParam1, row.fTrigParam2, 0);
            foreach (var slot in EquipBaseEffect.Of(row))
            {
                LogicDllInterface.AddCSVEquipEffect(
                    row.id, slot.type, slot.lifeRound, slot.effect, row.nEffectFindType, row.nEffectFindSide, row.nMaxTarget,
                    row.fEffectRange, row.nEffectMiliFiter, 0, 0, slot.param1, 0, slot.type == Golem ? (int)slot.effect : 0,
                    slot.attachToCreature);
            }
        }
    }

    private static void _initJianghun()
    {
        Each(CSVJianghunAccumulate.Instance().m_kItems, static row =>
            LogicDllInterface.AddCSVJianghunAccumulate(row.id, row.nType, row.nNormalize, row.nValue));
        LogicDllInterface.InitMaxJianghun(FullSoul);
    }

    private static void _initPreCond() => Each(CSVPreCond.Instance().m_kItems, static row =>
        LogicDllInterface.AddPreCond(row.id, row.nType, row.nTargetSide, row.nParam1, row.nParam2, row.nParam3, row.nParam4,
            row.nParam5));

    private static void _initRage()
    {
        Each(CSVRageSkill.Instance().m_kItems, static row =>
            LogicDllInterface.AddRageSkillCore(row.id, row.nType, row.nTarget, row.nRange, row.arrIntParams, row.arrFloatParams));
        Each(CSVRageBuff.Instance().m_kItems,
            static row => LogicDllInterface.AddRageBuffCore(row.id, row.nType, row.arrIntParams, row.arrFloatParams));
        Each(CSVRageSet.Instance().m_kItems, static row => LogicDllInterface.AddRageSet(
            row.id, row.nInitRage, row.fRageIncFromDamage, row.arrAttrCoeff, row.nInitJiangli, row.arrInnateBuff, row.arrSkill));
    }

    private void LoadFormationSkills()
    {
        m_kBattleFormationExPSkills.Clear();
        foreach (var row in CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values)
        {
            m_kBattleFormationExPSkills[PairKey(row.nBFType1, row.nBFType2)] =
                row.nBFType1 <= row.nBFType2 ? (row.nExPSkill1, row.nExPSkill2) : (row.nExPSkill2, row.nExPSkill1);
        }
    }

    private static void Each<T>(Dictionary<int, T> rows, Action<T> add)
    {
        foreach (var row in rows.Values)
        {
            add(row);
        }
    }
}
