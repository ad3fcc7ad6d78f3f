using Battle;
using Shared;

namespace Server;

/// <summary>Fills a rule set from the design tables, as the client does for its own battles.</summary>
public static partial class BattleRules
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
            rules.Preconditions[row.id] = new Precondition(row.nType, row.nTargetSide == 1, row.nParam1, row.nParam2, row.nParam3,
                row.nParam4, row.nParam5);
        }

        return rules;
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
            rules.AddPath(row.id, [Point(row.fx0, row.fz0), Point(row.fx1, row.fz1), Point(row.fx2, row.fz2),
                Point(row.fx3, row.fz3), Point(row.fx4, row.fz4)]);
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

    private static void AddEffect(
        RuleSet rules, CSVEquipmentEffect.Item row, int type, int rounds, int attribute, float effect, int attached)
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
            rules.RageSkills[row.id] = new RageSkill(row.nType, row.nTarget, row.nRange, row.arrIntParams,
                Rates(row.arrFloatParams));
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
