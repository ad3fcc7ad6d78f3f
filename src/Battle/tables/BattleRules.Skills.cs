using System.Globalization;
using Shared;

namespace Battle;

/// <summary>Active and passive skills.</summary>
public static partial class BattleRules
{
    public static void Add(this RuleSet rules, CSVSkill.Item row)
    {
        rules.AddPart(0, row);
        rules.AddSkillPart(row.id, 1, Fixed.Amount(row.fNeedMoral), row.nJudge, SubPart(row));
    }

    public static void Add(this RuleSet rules, CSVSkillCondition.Item row) => rules.Conditions[row.id] = new SkillCondition
    {
        Type = row.nType,
        Force = row.nImpactWu != 0,
        Intelligence = row.nImpactZhi != 0,
        Troops = row.nImpactBing != 0,
        Cure = row.nImpactCure != 0,
        Speed = row.nImpactSpeed != 0,
        Time = row.nImpactTime != 0,
        Damage = row.nImpactDamage != 0,
        Begin = Fixed.Amount(row.fBegin),
        End = Fixed.Amount(row.fEnd),
        Step = Fixed.Amount(row.fStepRange),
        Base = Fixed.Rate(row.fBaseCeof),
        PerStep = Fixed.Rate(row.fStepCeof),
        VanishRound = row.nVanishTime,
        Repeat = row.nRepeatType,
        Range = row.nTriggerRange,
        ComboWay = row.nComboWay,
        ComboRounds = row.nComboValue,
    };

    public static void Add(this RuleSet rules, CSVSkillConditionEffect.Item row) => rules.Judges[row.id] =
        new SkillJudge(row.nSuccessSkill, row.nTargetRange, row.nTargetType, row.nJudgeProject, row.nReferenceProject,
            row.nOperatorWay, row.nValue, row.nJudgeWay);

    public static void Add(this RuleSet rules, CSVSkillTarget.Item row)
    {
        rules.AddTargetSort(row.id, 0, row.nSelect1);
        rules.AddTargetSort(row.id, 1, row.nSelect2);
        AddFilters(rules, row.id, 0, row.strTarget1);
        AddFilters(rules, row.id, 1, row.strTarget2);
    }

    private static void AddFilters(RuleSet rules, int id, int index, string text)
    {
        foreach (var entry in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (entry.Split('-') is [var type, var self, var inside, var condition])
            {
                rules.AddTargetFilter(id, index, new TargetFilter(int.Parse(type, CultureInfo.InvariantCulture), self == "1",
                    inside == "1", int.Parse(condition, CultureInfo.InvariantCulture)));
            }
        }
    }

    public static void Add(this RuleSet rules, CSVPassiveSkill.Item row)
    {
        rules.AddPassive(new PassiveRow
        {
            Id = row.id,
            Kind = row.nType,
            Level = row.nLevel,
            Team = row.nTeam == 1,
            Condition = row.nCondition,
            RenewRounds = row.nRenewRound,
            KeepRounds = row.nKeepRound,
            Target = row.nTarget,
            DuelChance = Fixed.Rate(row.fPKChanceUp),
            DuelLoss = row.nPKKilled,
            ResistWeakening = Fixed.Rate(row.fResistDebuff),
            DamageToOtherGender = Fixed.Rate(row.fDamageToSexUp),
            MagicUp = Fixed.Rate(row.fMagicDamageUp),
            MagicResist = Fixed.Rate(row.fMagicResist),
            PhysicalUp = Fixed.Rate(row.fPhysicalUp),
            PhysicalResist = Fixed.Rate(row.fPhysicalResist),
            PhysicalDefence = Fixed.Rate(row.fPhysicalDefence),
            SpearResist = Fixed.Rate(row.fQiangResist),
            CavalryResist = Fixed.Rate(row.fQiResist),
            ArcherResist = Fixed.Rate(row.fGongResist),
            Troops = Fixed.Rate(row.fTroopBuffs),
            Speed = Fixed.Rate(row.fSpeed),
            Chance = Fixed.Rate(row.fChance),
            Hujia = Fixed.Rate(row.fHujia),
            Pojia = Fixed.Rate(row.fPojia),
            Kangxing = Fixed.Rate(row.fKangxing),
            Pofa = Fixed.Rate(row.fPofa),
            Tiebi = Fixed.Rate(row.fTiebi),
            Chuantou = Fixed.Rate(row.fChuantou),
            AttackRange = Fixed.Rate(row.fAttackRange),
            Range = row.nRange,
            Arm = row.nWarriorAttr,
            Precondition = row.nPreCond,
            CanSeal = row.nCanSeal > 0,
        });
        var numbers = row.strParams.Split('|', StringSplitOptions.RemoveEmptyEntries);
        if (numbers.Length >= 2)
        {
            long Number(int at) =>
                at < numbers.Length ? Fixed.Rate(int.Parse(numbers[at], CultureInfo.InvariantCulture) / 1000f) : 0;
            rules.AddPassiveValues(row.id, new PassiveValues(Number(0), Number(1), Number(2), Number(3)));
        }
    }

    /// <summary>Adds one part of a skill from a row that has this part's values in the main columns.</summary>
    public static void AddPart(this RuleSet rules, int part, CSVSkill.Item row) =>
        rules.AddSkillPart(row.id, part, Fixed.Amount(row.fNeedMoral), row.nJudge, MainPart(row));

    private static SkillPart MainPart(CSVSkill.Item row)
    {
        var (a, b) = SkillPart.ReadSpecial(row.strMainSpecialSkillParam);
        return new SkillPart
        {
            Weather = row.nWeatherID,
            Equipment1 = row.nArrEquipEffectID[0],
            Equipment2 = row.nArrEquipEffectID[1],
            Equipment3 = row.nArrEquipEffectID[2],
            CasterValue = row.nExType,
            Condition = row.nExCondition,
            Target = row.nMainTarget,
            DamageType = row.nDamageType,
            Type = row.nMainType,
            Range = row.nMainRange,
            Rounds = row.nMainLifeRound,
            Speed = Fixed.Rate(row.fMainSpeed),
            CureValue = Fixed.Rate(row.fMainBaseCureValue),
            DamageBase = Fixed.Amount(row.fMainBaseDamageValue1),
            DamageRate = Fixed.Rate(row.fMainBaseDamageValue2),
            ForceEffect = Fixed.Rate(row.fMainForceEffect),
            IntelligenceEffect = Fixed.Rate(row.fMainIntelligenceEffect),
            TiredRounds = row.nMainOverload,
            Passive = row.nMainPassiveSkill,
            HasSpecial = row.nMainContainSpecialSkill != 0,
            Special = row.nMainSpecialSkillType,
            SpecialA = a,
            SpecialB = b,
            Summons = SummonedUnit.Read(row.strSummonWarrior),
            NextSkill = row.nMainCommanderSkillID,
            Factors = row.nMainEffectType != 0,
            OtherTargets = row.nMainRefTarget,
            RoundsPerIntelligence = Fixed.Rate(row.fMainLifeRoundOnIntelligence),
            OnRepeat = row.nMainOnRepeat,
            RoundsWithSoul = row.nMainLifeRoundOnJianghun,
            RoundsLostToClearHead = row.nMainLifeRoundOnWuxia,
            Morale = Fixed.Amount(row.fMainIncreaseMorale),
        };
    }

    private static SkillPart SubPart(CSVSkill.Item row)
    {
        var (a, b) = SkillPart.ReadSpecial(row.strSubSpecialSkillParam);
        return new SkillPart
        {
            Weather = row.nSubWeatherID,
            Equipment1 = row.nArrSubEquipEffectID[0],
            Equipment2 = row.nArrSubEquipEffectID[1],
            Equipment3 = row.nArrSubEquipEffectID[2],
            CasterValue = row.nSubExType,
            Condition = row.nExSubCondition,
            Target = row.nSubTarget,
            DamageType = row.nSubDamageType,
            Type = row.nSubType,
            Range = row.nSubRange,
            Rounds = row.nSubLifeRound,
            Speed = Fixed.Rate(row.fSubSpeed),
            CureValue = Fixed.Rate(row.fSubBaseCureValue),
            DamageBase = Fixed.Amount(row.fSubBaseDamageValue1),
            DamageRate = Fixed.Rate(row.fSubBaseDamageValue2),
            ForceEffect = Fixed.Rate(row.fSubForceEffect),
            IntelligenceEffect = Fixed.Rate(row.fSubIntelligenceEffect),
            TiredRounds = row.nSubOverload,
            Passive = row.nSubPassiveSkill,
            HasSpecial = row.nSubContainSpecialSkill != 0,
            Special = row.nSubSpecialSkillType,
            SpecialA = a,
            SpecialB = b,
            Summons = SummonedUnit.Read(row.strSubSummonWarrior),
            NextSkill = row.nSubCommanderSkillID,
            Factors = row.nSubEffectType != 0,
            OtherTargets = row.nSubRefTarget,
            RoundsPerIntelligence = Fixed.Rate(row.fSubLifeRoundOnIntelligence),
            OnRepeat = row.nSubOnRepeat,
            RoundsWithSoul = row.nSubLifeRoundOnJianghun,
            RoundsLostToClearHead = row.nSubLifeRoundOnWuxia,
            Morale = Fixed.Amount(row.fSubIncreaseMorale),
        };
    }
}
