using Shared;

namespace Battle;

/// <summary>
/// Turns the rows of the design tables into rules. Both ends fight by these, so that a player sees the battle that is settled.
/// </summary>
public static partial class BattleRules
{
    private const int LongestSoul = 10000;

    /// <summary>The caller's thread must have its tables.</summary>
    public static RuleSet Load()
    {
        var rules = new RuleSet { SoulLimit = LongestSoul };
        Each(CSVSkill.Instance().m_kItems, rules.Add);
        Each(CSVSkillCondition.Instance().m_kItems, rules.Add);
        Each(CSVSkillConditionEffect.Instance().m_kItems, rules.Add);
        Each(CSVSkillTarget.Instance().m_kItems, rules.Add);
        Each(CSVPassiveSkill.Instance().m_kItems, rules.Add);
        Each(CSVPathDef.Instance().m_kItems, rules.Add);
        Each(CSVRestraint.Instance().m_kItems, rules.Add);
        Each(CSVSpecialAttack.Instance().m_kItems, rules.Add);
        Each(CSVZhanfa.Instance().m_kItems, rules.Add);
        Each(CSVBattleWeather.Instance().m_kItems, rules.Add);
        Each(CSVBattleWeatherPool.Instance().m_kItems, rules.Add);
        Each(CSVEquipmentGolem.Instance().m_kItems, rules.Add);
        Each(CSVEquipmentEffect.Instance().m_kItems, rules.Add);
        Each(CSVJianghunAccumulate.Instance().m_kItems, rules.Add);
        Each(CSVPreCond.Instance().m_kItems, rules.Add);
        Each(CSVRageSkill.Instance().m_kItems, rules.Add);
        Each(CSVRageBuff.Instance().m_kItems, rules.Add);
        Each(CSVRageSet.Instance().m_kItems, rules.Add);
        if (CSVDamageFormula.Instance().GetItem(0) is { } damage)
        {
            rules.Add(damage);
        }

        if (CSVBattlefield.Instance().GetItem(0) is { } field)
        {
            var (x, y) = (Fixed.Amount(field.fBuzhenLeftTopX - field.fHeight), Fixed.Amount(field.fBuzhenLeftTopY));
            rules.SetField(x, y, -x, -y);
        }

        return rules;
    }

    private static void Each<T>(Dictionary<int, T> rows, Action<T> add)
    {
        foreach (var row in rows.Values)
        {
            add(row);
        }
    }

    public static void Add(this RuleSet rules, CSVDamageFormula.Item row) => rules.Damage = new DamageParams
    {
        Defence = Fixed.Rate(row.fDefForceCoef),
        HitPoints = Fixed.Rate(row.fHPTroopsCoef),
        MeleeRange = Fixed.Amount(row.fHand2HandRadius),
        ShotRange = Fixed.Amount(row.fArcherShootRadius),
        LongShotRange = Fixed.Amount(row.fArcherShootRadiusLong),
        SkillRadius = Fixed.Amount(row.fSkillRadius),
        MoraleGain = Fixed.Amount(row.fMoralIncrease),
        ThrustRadius = Fixed.Amount(row.fQiangjianRadius),
        WitBase = Fixed.Rate(row.fIntelBaseLevelParam1),
        WitShare = Fixed.Rate(row.fIntelBaseLevelParam2),
        WitLimit = Fixed.Rate(row.fIntelBaseLevelParam3),
        SkillRatio = Fixed.Rate(row.fIntelSkillRatio),
        SplashRadius = Fixed.Amount(row.fSputterRadius),
        RealDamage = Fixed.Rate(row.fRealDamageCeof),
        BombRadius = Fixed.Amount(row.fSelfBombRadius),
        DamageLimit = Fixed.Rate(row.fDamageUpLimit),
        RageRatio = Fixed.Rate(row.fRageDamageRatio),
        RageLimit = Fixed.Amount(row.fRageLimit),
        RagePerAttack = Fixed.Amount(row.fRageIncEachAttack),
        RagePerCast = Fixed.Amount(row.fRageIncEachCast),
        RagePerKill = Fixed.Amount(row.fRageIncEachKill),
    };

    public static void Add(this RuleSet rules, CSVPathDef.Item row)
    {
        (long, long) Point(float x, float z) => (Fixed.Amount(x), Fixed.Amount(z));
        rules.AddPath(row.id, [Point(row.fx0, row.fz0), Point(row.fx1, row.fz1), Point(row.fx2, row.fz2),
            Point(row.fx3, row.fz3), Point(row.fx4, row.fz4)]);
    }

    public static void Add(this RuleSet rules, CSVRestraint.Item row) =>
        rules.AddRestraint(row.id, Fixed.Rate(row.fRestraint0), Fixed.Rate(row.fRestraint1), Fixed.Rate(row.fRestraint2));

    public static void Add(this RuleSet rules, CSVSpecialAttack.Item row) =>
        rules.AddSpecialAttack(row.id, Fixed.Rate(row.fForce));

    public static void Add(this RuleSet rules, CSVZhanfa.Item row) =>
        rules.AddTactic(row.id, new Tactic(row.nPath, Fixed.Amount(row.fMoveSpeed)));

    public static void Add(this RuleSet rules, CSVBattleWeather.Item row) => rules.AddWeather(row.id, new WeatherRow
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
    });

    public static void Add(this RuleSet rules, CSVBattleWeatherPool.Item row) =>
        rules.AddWeatherSpell(row.nPool, row.id, row.nRound);

    public static void Add(this RuleSet rules, CSVJianghunAccumulate.Item row) =>
        rules.SoulRules[row.id] = new SoulRule(row.nType, row.nNormalize, row.nValue);

    public static void Add(this RuleSet rules, CSVPreCond.Item row) => rules.Preconditions[row.id] = new Precondition(
        row.nType, row.nTargetSide == 1, row.nParam1, row.nParam2, row.nParam3, row.nParam4, row.nParam5);

    public static void Add(this RuleSet rules, CSVRageSkill.Item row) => rules.RageSkills[row.id] =
        new RageSkill(row.nType, row.nTarget, row.nRange, row.arrIntParams, Rates(row.arrFloatParams), row.nWeatherID);

    public static void Add(this RuleSet rules, CSVRageBuff.Item row) =>
        rules.RageBuffs[row.id] = new RageBuff(row.nType, Rates(row.arrFloatParams));

    public static void Add(this RuleSet rules, CSVRageSet.Item row) => rules.RageSets[row.id] = new RageSet
    {
        Id = row.id,
        Start = Fixed.Amount(row.nInitRage),
        FromDamage = Fixed.Rate(row.fRageIncFromDamage),
        Coefficients = Rates(row.arrAttrCoeff),
        Jiangli = row.nInitJiangli,
        Buffs = row.arrInnateBuff,
        Skills = row.arrSkill,
    };

    private static long[] Rates(float[] values) => Array.ConvertAll(values, Fixed.Rate);
}
