using System.Globalization;
using Battle;
using Shared;

namespace Server;

/// <summary>Fills a rule set from the design tables, as the client does for its own battles.</summary>
public static class BattleRules
{
    private const int LongestSoul = 10000;

    /// <summary>The caller's thread must have its tables.</summary>
    public static RuleSet Load()
    {
        var rules = new RuleSet { SoulLimit = LongestSoul };
        AddSkills(rules);
        AddPassives(rules);
        AddField(rules);
        AddEquipment(rules);
        AddRage(rules);
        foreach (var row in CSVJianghunAccumulate.Instance().m_kItems.Values)
        {
            rules.SoulRules[row.id] = new SoulRule(row.nType, row.nNormalize, row.nValue);
        }

        foreach (var row in CSVPreCond.Instance().m_kItems.Values)
        {
            rules.Preconditions[row.id] = new Precondition(row.nType, row.nTargetSide == 1, row.nParam1, row.nParam2, row.nParam3, row.nParam4, row.nParam5);
        }

        return rules;
    }

    private static void AddSkills(RuleSet rules)
    {
        foreach (var row in CSVSkill.Instance().m_kItems.Values)
        {
            rules.AddSkillPart(row.id, 0, Fixed.Amount(row.fNeedMoral), row.nJudge, MainPart(row));
            rules.AddSkillPart(row.id, 1, Fixed.Amount(row.fNeedMoral), row.nJudge, SubPart(row));
        }

        foreach (var row in CSVSkillCondition.Instance().m_kItems.Values)
        {
            rules.Conditions[row.id] = new SkillCondition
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
        }

        foreach (var row in CSVSkillConditionEffect.Instance().m_kItems.Values)
        {
            rules.Judges[row.id] = new SkillJudge(row.nSuccessSkill, row.nTargetRange, row.nTargetType, row.nJudgeProject, row.nReferenceProject, row.nOperatorWay, row.nValue, row.nJudgeWay);
        }

        foreach (var row in CSVSkillTarget.Instance().m_kItems.Values)
        {
            rules.AddTargetSort(row.id, 0, row.nSelect1);
            rules.AddTargetSort(row.id, 1, row.nSelect2);
            AddFilters(rules, row.id, 0, row.strTarget1);
            AddFilters(rules, row.id, 1, row.strTarget2);
        }
    }

    private static void AddFilters(RuleSet rules, int id, int index, string text)
    {
        foreach (var entry in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (entry.Split('-') is [var type, var self, var inside, var condition])
            {
                rules.AddTargetFilter(id, index, new TargetFilter(int.Parse(type, CultureInfo.InvariantCulture), self == "1", inside == "1", int.Parse(condition, CultureInfo.InvariantCulture)));
            }
        }
    }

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

    private static void AddPassives(RuleSet rules)
    {
        foreach (var row in CSVPassiveSkill.Instance().m_kItems.Values)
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
                long Number(int at) => at < numbers.Length ? Fixed.Rate(int.Parse(numbers[at], CultureInfo.InvariantCulture) / 1000f) : 0;
                rules.AddPassiveValues(row.id, new PassiveValues(Number(0), Number(1), Number(2), Number(3)));
            }
        }
    }

    private static void AddField(RuleSet rules)
    {
        if (CSVDamageFormula.Instance().GetItem(0) is { } damage)
        {
            rules.Damage = new DamageParams
            {
                Defence = Fixed.Rate(damage.fDefForceCoef),
                HitPoints = Fixed.Rate(damage.fHPTroopsCoef),
                MeleeRange = Fixed.Amount(damage.fHand2HandRadius),
                ShotRange = Fixed.Amount(damage.fArcherShootRadius),
                LongShotRange = Fixed.Amount(damage.fArcherShootRadiusLong),
                SkillRadius = Fixed.Amount(damage.fSkillRadius),
                MoraleGain = Fixed.Amount(damage.fMoralIncrease),
                ThrustRadius = Fixed.Amount(damage.fQiangjianRadius),
                WitBase = Fixed.Rate(damage.fIntelBaseLevelParam1),
                WitShare = Fixed.Rate(damage.fIntelBaseLevelParam2),
                WitLimit = Fixed.Rate(damage.fIntelBaseLevelParam3),
                SkillRatio = Fixed.Rate(damage.fIntelSkillRatio),
                SplashRadius = Fixed.Amount(damage.fSputterRadius),
                RealDamage = Fixed.Rate(damage.fRealDamageCeof),
                BombRadius = Fixed.Amount(damage.fSelfBombRadius),
                DamageLimit = Fixed.Rate(damage.fDamageUpLimit),
                RageRatio = Fixed.Rate(damage.fRageDamageRatio),
                RageLimit = Fixed.Amount(damage.fRageLimit),
                RagePerAttack = Fixed.Amount(damage.fRageIncEachAttack),
                RagePerCast = Fixed.Amount(damage.fRageIncEachCast),
                RagePerKill = Fixed.Amount(damage.fRageIncEachKill),
            };
        }

        foreach (var row in CSVPathDef.Instance().m_kItems.Values)
        {
            (long, long) Point(float x, float z) => (Fixed.Amount(x), Fixed.Amount(z));
            rules.AddPath(row.id, [Point(row.fx0, row.fz0), Point(row.fx1, row.fz1), Point(row.fx2, row.fz2), Point(row.fx3, row.fz3), Point(row.fx4, row.fz4)]);
        }

        foreach (var row in CSVRestraint.Instance().m_kItems.Values)
        {
            rules.AddRestraint(row.id, Fixed.Rate(row.fRestraint0), Fixed.Rate(row.fRestraint1), Fixed.Rate(row.fRestraint2));
        }

        foreach (var row in CSVSpecialAttack.Instance().m_kItems.Values)
        {
            rules.AddSpecialAttack(row.id, Fixed.Rate(row.fForce));
        }

        foreach (var row in CSVZhanfa.Instance().m_kItems.Values)
        {
            rules.AddTactic(row.id, new Tactic(row.nPath, Fixed.Amount(row.fMoveSpeed)));
        }

        foreach (var row in CSVBattleWeather.Instance().m_kItems.Values)
        {
            rules.AddWeather(row.id, WeatherOf(row));
        }

        foreach (var row in CSVBattleWeatherPool.Instance().m_kItems.Values)
        {
            rules.AddWeatherSpell(row.nPool, row.id, row.nRound);
        }

        if (CSVBattlefield.Instance().GetItem(0) is { } field)
        {
            var (x, y) = (Fixed.Amount(field.fBuzhenLeftTopX - field.fHeight), Fixed.Amount(field.fBuzhenLeftTopY));
            rules.SetField(x, y, -x, -y);
        }
    }

    private static WeatherRow WeatherOf(CSVBattleWeather.Item row) => new()
    {
        Cure = Fixed.Rate(row.fCure),
        Physics = Fixed.Rate(row.fPhysics),
        Melee = Fixed.Rate(row.fHand2Hand),
        Charge = Fixed.Rate(row.fTuji),
        CounterCharge = Fixed.Rate(row.fYingji),
        Thrust = Fixed.Rate(row.fQiangji),
        Shot = Fixed.Rate(row.fSheji),
        PiercingShot = Fixed.Rate(row.fGuanshe),
        Magic = Fixed.Rate(row.fMagic),
        Skill = Fixed.Rate(row.fSkill),
        Tick = Fixed.Rate(row.fDot),
        Fire = Fixed.Rate(row.fFire),
        Lightning = Fixed.Rate(row.fLighting),
        Ice = Fixed.Rate(row.fIce),
        Poison = Fixed.Rate(row.fPoision),
        Duel = Fixed.Rate(row.fDantiao),
        Speed = Fixed.Rate(row.fSpeed),
        Force = Fixed.Rate(row.fForce),
        Intelligence = Fixed.Rate(row.fIntelligent),
        Troops = Fixed.Rate(row.fTroops),
    };

    private static void AddEquipment(RuleSet rules)
    {
        foreach (var row in CSVEquipmentGolem.Instance().m_kItems.Values)
        {
            rules.Golems[row.id] = new GolemRow
            {
                Side = row.nSide,
                MiliType = row.nMilitype,
                Force = Fixed.Amount(row.nWu),
                Intelligence = Fixed.Amount(row.nZhi),
                Troops = Fixed.Amount(row.nBing),
                Range = Fixed.Amount(row.nAttackRange),
                Speed = Fixed.Amount(row.nSpeed),
                Passive = row.nSkill,
                Ability = row.nAbility,
                Rounds = row.nLifeRound,
                InheritBuffs = row.nInheritBuff == 1,
                InheritForce = row.nArrInheritPercent[0],
                InheritIntelligence = row.nArrInheritPercent[1],
                InheritTroops = row.nArrInheritPercent[2],
                Passives = row.nArrPassives,
            };
        }

        foreach (var row in CSVEquipmentEffect.Instance().m_kItems.Values)
        {
            rules.AddEquipment(row.id, new EquipmentTrigger
            {
                Type = row.nTrigType,
                Side = row.nTrigFindSide,
                MaxTargets = row.nMaxTarget,
                Range = Fixed.Amount(row.fTrigRange),
                Arms = row.nTrigMiliFiter,
                Param1 = Fixed.Rate(row.fTrigParam1),
                Param2 = Fixed.Rate(row.fTrigParam2),
            });
            AddEffect(rules, row, row.nEffectType1, row.nEffectRound1, row.nAttrType1, row.fEffect1, row.nAttachToCreature1);
            AddEffect(rules, row, row.nEffectType2, row.nEffectRound2, row.nAttrType2, row.fEffect2, row.nAttachToCreature2);
            AddEffect(rules, row, row.nEffectType3, row.nEffectRound3, row.nAttrType3, row.fEffect3, row.nAttachToCreature3);
            AddEffect(rules, row, row.nEffectType4, row.nEffectRound4, row.nAttrType4, row.fEffect4, row.nAttachToCreature4);
        }
    }

    private static void AddEffect(RuleSet rules, CSVEquipmentEffect.Item row, int type, int rounds, int attribute, float effect, int attached)
    {
        if (type > 0)
        {
            rules.AddEquipmentEffect(row.id, new EquipmentEffect
            {
                Type = type,
                Rounds = rounds,
                Effect = Fixed.Rate(effect),
                Side = row.nEffectFindSide,
                MaxTargets = row.nMaxTarget,
                Range = Fixed.Amount(row.fEffectRange),
                Arms = row.nEffectMiliFiter,
                Param = attribute,
                Golem = type == EquipmentEffect.Create ? (int)effect : 0,
                OnCreature = attached != 0,
            });
        }
    }

    private static void AddRage(RuleSet rules)
    {
        foreach (var row in CSVRageSkill.Instance().m_kItems.Values)
        {
            rules.RageSkills[row.id] = new RageSkill(row.nType, row.nTarget, row.nRange, row.arrIntParams, Rates(row.arrFloatParams));
        }

        foreach (var row in CSVRageBuff.Instance().m_kItems.Values)
        {
            rules.RageBuffs[row.id] = new RageBuff(row.nType, Rates(row.arrFloatParams));
        }

        foreach (var row in CSVRageSet.Instance().m_kItems.Values)
        {
            rules.RageSets[row.id] = new RageSet
            {
                Id = row.id,
                Start = Fixed.Amount(row.nInitRage),
                FromDamage = Fixed.Rate(row.fRageIncFromDamage),
                Coefficients = Rates(row.arrAttrCoeff),
                Jiangli = row.nInitJiangli,
                Buffs = row.arrInnateBuff,
                Skills = row.arrSkill,
            };
        }
    }

    private static long[] Rates(float[] values) => Array.ConvertAll(values, Fixed.Rate);
}
