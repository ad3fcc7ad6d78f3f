using System.Globalization;
using Battle;
using Shared;

namespace Client;

// The design tables, row by row, once a run.
public static partial class LogicDllInterface
{
    public static void AddSkillCondition2(CSVSkillCondition.Item row) => AddSkillCondition(
        row.id, row.nType, row.nImpactWu, row.nImpactZhi, row.nImpactBing, row.nImpactCure, row.nImpactSpeed, row.nImpactTime,
        row.nImpactDamage, row.fBegin, row.fEnd, row.fStepRange, row.fBaseCeof, row.fStepCeof, row.nVanishTime, row.nRepeatType,
        row.nTriggerRange, row.nComboWay, row.nComboValue);

    public static void AddSkillCondition(
        int nID, int nType, int nImpactWu, int nImpactZhi, int nImpactBing, int nImpactCure, int nImpactSpeed, int nImpactTime,
        int nImpactDamage, float fBegin, float fEnd, float fStepInterval, float fBaseValue, float fStepValue, int fVanishTime,
        int nRepeatType, int nTriggerRange, int nComboWay, int nComboValue) =>
        Library.Rules.Conditions[nID] = new SkillCondition
        {
            Type = nType,
            Force = nImpactWu != 0,
            Intelligence = nImpactZhi != 0,
            Troops = nImpactBing != 0,
            Cure = nImpactCure != 0,
            Speed = nImpactSpeed != 0,
            Time = nImpactTime != 0,
            Damage = nImpactDamage != 0,
            Begin = Fixed.Amount(fBegin),
            End = Fixed.Amount(fEnd),
            Step = Fixed.Amount(fStepInterval),
            Base = Fixed.Rate(fBaseValue),
            PerStep = Fixed.Rate(fStepValue),
            VanishRound = fVanishTime,
            Repeat = nRepeatType,
            Range = nTriggerRange,
            ComboWay = nComboWay,
            ComboRounds = nComboValue,
        };

    public static void ClearSkillTarget() => Library.Rules.ClearTargets();

    public static void AddSkillTargetSort(int id, int idx, int type) => Library.Rules.AddTargetSort(id, idx, type);

    public static void AddSkillTargetFilter(int id, int idx, int type, bool has_self, bool in_condition, int condition) =>
        Library.Rules.AddTargetFilter(id, idx, new TargetFilter(type, has_self, in_condition, condition));

    public static void AddDamageParams2(CSVDamageFormula.Item row) => AddDamageParams(
        row.id, row.fDefForceCoef, row.fHPTroopsCoef, row.fHand2HandRadius, row.fArcherShootRadius, row.fArcherShootRadiusLong,
        row.fSkillRadius, row.fMoralIncrease, row.fQiangjianRadius, row.fIntelBaseLevelParam1, row.fIntelBaseLevelParam2,
        row.fIntelBaseLevelParam3, row.fIntelSkillRatio, row.fSputterRadius, row.fRealDamageCeof, row.fSelfBombRadius,
        row.fDamageUpLimit, row.fRageDamageRatio, row.fRageLimit, row.fRageIncEachAttack, row.fRageIncEachCast,
        row.fRageIncEachKill);

    public static void AddDamageParams(
        int id, float fDefForceCoef, float fHPTroopsCoef, float fHand2HandRadius, float fArcherShootRadius,
        float fArcherShootRadiusLong, float fSkillRadius, float fMoralIncrease, float fQiangjianRadius,
        float fIntelSkillBaseParam1, float fIntelSkillBaseParam2, float fIntelSkillBaseParam3, float fIntelSkillDamageRatioParam,
        float fSputterRadius, float fRealDamageCeof, float fSelfBombRadius, float fUpLimitDamage, float fRageRatio,
        float fRageLimit, float fRageIncEachAttack, float fRageIncEachCast, float fRageIncEachKill) =>
        Library.Rules.Damage = new Battle.DamageParams
        {
            Defence = Fixed.Rate(fDefForceCoef),
            HitPoints = Fixed.Rate(fHPTroopsCoef),
            MeleeRange = Fixed.Amount(fHand2HandRadius),
            ShotRange = Fixed.Amount(fArcherShootRadius),
            LongShotRange = Fixed.Amount(fArcherShootRadiusLong),
            SkillRadius = Fixed.Amount(fSkillRadius),
            MoraleGain = Fixed.Amount(fMoralIncrease),
            ThrustRadius = Fixed.Amount(fQiangjianRadius),
            WitBase = Fixed.Rate(fIntelSkillBaseParam1),
            WitShare = Fixed.Rate(fIntelSkillBaseParam2),
            WitLimit = Fixed.Rate(fIntelSkillBaseParam3),
            SkillRatio = Fixed.Rate(fIntelSkillDamageRatioParam),
            SplashRadius = Fixed.Amount(fSputterRadius),
            RealDamage = Fixed.Rate(fRealDamageCeof),
            BombRadius = Fixed.Amount(fSelfBombRadius),
            DamageLimit = Fixed.Rate(fUpLimitDamage),
            RageRatio = Fixed.Rate(fRageRatio),
            RageLimit = Fixed.Amount(fRageLimit),
            RagePerAttack = Fixed.Amount(fRageIncEachAttack),
            RagePerCast = Fixed.Amount(fRageIncEachCast),
            RagePerKill = Fixed.Amount(fRageIncEachKill),
        };

    public static void AddSkillDescList2(CSVSkill.Item row)
    {
        var (equip, subEquip) = (row.nArrEquipEffectID, row.nArrSubEquipEffectID);
        AddSkillDescList(
            row.id, 0, row.nWeatherID, equip[0], equip[1], equip[2], row.nExType, row.nExCondition, row.nMainTarget,
            row.nMainDisplayType, row.nDamageType, row.fNeedMoral, row.nMainType, row.nMainRange, row.nMainLifeRound,
            row.fMainSpeed, row.fMainBaseCureValue, row.fMainBaseDamageValue1, row.fMainBaseDamageValue2, row.fMainForceEffect,
            row.fMainIntelligenceEffect, row.nMainOverload, row.nMainPassiveSkill, row.nMainContainSpecialSkill,
            row.nMainSpecialSkillType, ConvertStr(row.strMainSpecialSkillParam), ConvertStr(row.strSummonWarrior),
            row.nMainCommanderSkillID, row.nMainEffectType, row.nMainRefTarget, row.fMainLifeRoundOnIntelligence,
            row.nMainOnRepeat, row.nMainLifeRoundOnJianghun, row.nMainLifeRoundOnWuxia, row.fMainIncreaseMorale, row.nJudge);
        AddSkillDescList(
            row.id, 1, row.nSubWeatherID, subEquip[0], subEquip[1], subEquip[2], row.nSubExType, row.nExSubCondition,
            row.nSubTarget, row.nSubDisplayType, row.nSubDamageType, row.fNeedMoral, row.nSubType, row.nSubRange,
            row.nSubLifeRound, row.fSubSpeed, row.fSubBaseCureValue, row.fSubBaseDamageValue1, row.fSubBaseDamageValue2,
            row.fSubForceEffect, row.fSubIntelligenceEffect, row.nSubOverload, row.nSubPassiveSkill, row.nSubContainSpecialSkill,
            row.nSubSpecialSkillType, ConvertStr(row.strSubSpecialSkillParam), ConvertStr(row.strSubSummonWarrior),
            row.nSubCommanderSkillID, row.nSubEffectType, row.nSubRefTarget, row.fSubLifeRoundOnIntelligence, row.nSubOnRepeat,
            row.nSubLifeRoundOnJianghun, row.nSubLifeRoundOnWuxia, row.fSubIncreaseMorale, row.nJudge);
    }

    public static void AddSkillDescList(
        int id, int nIndex, int weatherid, int equipEffectId1, int equipEffectId2, int equipEffectId3, int nExType,
        int nExCondition, int nTarget, int nDisplayType, int nDamageType, float fNeedMoral, int nType, int nRange,
        int nLifeRound, float fSpeed, float fBaseCureValue, float fBaseDamageValue1, float fBaseDamageValue2, float fForceEffect,
        float fIntelligenceEffect, int nMoraleTime, int nPassiveSkill, int nContainSpecialSkill, int nSpecialSkillType,
        string? strSpecialSkillParam, string? strSummonWarrior, int nCommanderSkillID, int nEffectType, int nRefTarget,
        float fLifeRoundOnIntelligence, int nOnRepeat, int nLifeRoundAddOnJianghun, int nLifeRoundReduceOnWuxia,
        float fIncreaseMorale, int nJudge)
    {
        var (a, b) = SkillPart.ReadSpecial(strSpecialSkillParam);
        Library.Rules.AddSkillPart(id, nIndex, Fixed.Amount(fNeedMoral), nJudge, new SkillPart
        {
            Weather = weatherid,
            Equipment1 = equipEffectId1,
            Equipment2 = equipEffectId2,
            Equipment3 = equipEffectId3,
            CasterValue = nExType,
            Condition = nExCondition,
            Target = nTarget,
            DamageType = nDamageType,
            Type = nType,
            Range = nRange,
            Rounds = nLifeRound,
            Speed = Fixed.Rate(fSpeed),
            CureValue = Fixed.Rate(fBaseCureValue),
            DamageBase = Fixed.Amount(fBaseDamageValue1),
            DamageRate = Fixed.Rate(fBaseDamageValue2),
            ForceEffect = Fixed.Rate(fForceEffect),
            IntelligenceEffect = Fixed.Rate(fIntelligenceEffect),
            TiredRounds = nMoraleTime,
            Passive = nPassiveSkill,
            HasSpecial = nContainSpecialSkill != 0,
            Special = nSpecialSkillType,
            SpecialA = a,
            SpecialB = b,
            Summons = SummonedUnit.Read(strSummonWarrior),
            NextSkill = nCommanderSkillID,
            Factors = nEffectType != 0,
            OtherTargets = nRefTarget,
            RoundsPerIntelligence = Fixed.Rate(fLifeRoundOnIntelligence),
            OnRepeat = nOnRepeat,
            RoundsWithSoul = nLifeRoundAddOnJianghun,
            RoundsLostToClearHead = nLifeRoundReduceOnWuxia,
            Morale = Fixed.Amount(fIncreaseMorale),
        });
    }

    public static void AddPassSkills2(CSVPassiveSkill.Item row)
    {
        AddPassSkills(
            row.id, row.nType, row.nLevel, row.nTeam, row.nCondition, row.nRenewRound, row.nKeepRound, row.nTarget,
            row.fPKChanceUp, row.nPKKilled, row.fResistDebuff, row.fDamageToSexUp, row.fMagicDamageUp, row.fMagicResist,
            row.fPhysicalUp, row.fPhysicalResist, row.fPhysicalDefence, row.fQiangResist, row.fQiResist, row.fGongResist,
            row.fTroopBuffs, row.fSpeed, row.fChance, row.fHujia, row.fPojia, row.fKangxing, row.fPofa, row.fTiebi, row.fChuantou,
            row.fAttackRange, row.nRange, row.nWarriorAttr, row.nPreCond, row.nCanSeal > 0);
        if (row.strParams.Length == 0)
        {
            return;
        }

        var elements = row.strParams.Split('|');
        if (elements.Length >= 2)
        {
            float Element(int at) => at < elements.Length ? int.Parse(elements[at], CultureInfo.InvariantCulture) / 1000f : 0;
            AddPassiveSkillAttribute(row.id, row.nType, Element(0), Element(1), Element(2), Element(3));
        }
    }

    public static void AddPassSkills(
        int nID, int ePassiveSkill, int nLevel, int nTeam, int nCondition, int nRenewRound, int nKeepRound, int nTarget,
        float fPKChance, int nPKKilled, float fResistDebuff, float fDamageToSexUp, float fMagicDamageUp, float fMagicResist,
        float fPhysicalUp, float fPhysicalResist, float fPhysicalDefence, float fQiangResist, float fQiResist, float fGongResist,
        float fTroopBuffs, float fSpeed, float fChance, float fHujia, float fPojia, float fKangxing, float fPofa, float fTiebi,
        float fChuantou, float fAttackRange, int nRange, int nWarriorAttr, int nPreCond, bool bCanSeal) =>
        Library.Rules.AddPassive(new PassiveRow
        {
            Id = nID,
            Kind = ePassiveSkill,
            Level = nLevel,
            Team = nTeam == 1,
            Condition = nCondition,
            RenewRounds = nRenewRound,
            KeepRounds = nKeepRound,
            Target = nTarget,
            DuelChance = Fixed.Rate(fPKChance),
            DuelLoss = nPKKilled,
            ResistWeakening = Fixed.Rate(fResistDebuff),
            DamageToOtherGender = Fixed.Rate(fDamageToSexUp),
            MagicUp = Fixed.Rate(fMagicDamageUp),
            MagicResist = Fixed.Rate(fMagicResist),
            PhysicalUp = Fixed.Rate(fPhysicalUp),
            PhysicalResist = Fixed.Rate(fPhysicalResist),
            PhysicalDefence = Fixed.Rate(fPhysicalDefence),
            SpearResist = Fixed.Rate(fQiangResist),
            CavalryResist = Fixed.Rate(fQiResist),
            ArcherResist = Fixed.Rate(fGongResist),
            Troops = Fixed.Rate(fTroopBuffs),
            Speed = Fixed.Rate(fSpeed),
            Chance = Fixed.Rate(fChance),
            Hujia = Fixed.Rate(fHujia),
            Pojia = Fixed.Rate(fPojia),
            Kangxing = Fixed.Rate(fKangxing),
            Pofa = Fixed.Rate(fPofa),
            Tiebi = Fixed.Rate(fTiebi),
            Chuantou = Fixed.Rate(fChuantou),
            AttackRange = Fixed.Rate(fAttackRange),
            Range = nRange,
            Arm = nWarriorAttr,
            Precondition = nPreCond,
            CanSeal = bCanSeal,
        });

    public static void AddPassiveSkillAttribute(
        int nID, int ePassiveSkill, float value, float chance, float range, float param) =>
            Library.Rules.AddPassiveValues(
                nID, new PassiveValues(Fixed.Rate(value), Fixed.Rate(chance), Fixed.Rate(range), Fixed.Rate(param)));

    public static void AddPathList2(CSVPathDef.Item row) =>
        AddPathList(row.id, row.fx0, row.fz0, row.fx1, row.fz1, row.fx2, row.fz2, row.fx3, row.fz3, row.fx4, row.fz4);

    public static void AddPathList(
        int id, float fx0, float fz0, float fx1, float fz1, float fx2, float fz2, float fx3, float fz3, float fx4, float fz4)
    {
        (long, long) Point(float x, float z) => (Fixed.Amount(x), Fixed.Amount(z));
        Library.Rules.AddPath(id, [Point(fx0, fz0), Point(fx1, fz1), Point(fx2, fz2), Point(fx3, fz3), Point(fx4, fz4)]);
    }

    public static void AddMiliRestraint2(CSVRestraint.Item row) =>
        AddMiliRestraint(row.id, row.fRestraint0, row.fRestraint1, row.fRestraint2);

    public static void AddMiliRestraint(int id, float fRestraint0, float fRestraint1, float fRestraint2) =>
        Library.Rules.AddRestraint(id, Fixed.Rate(fRestraint0), Fixed.Rate(fRestraint1), Fixed.Rate(fRestraint2));

    public static void AddSpecialAttack2(CSVSpecialAttack.Item row) => AddSpecialAttack(row.id, row.fForce);

    public static void AddSpecialAttack(int id, float fForce) => Library.Rules.AddSpecialAttack(id, Fixed.Rate(fForce));

    public static void AddZhanfa2(CSVZhanfa.Item row) => AddZhanfa(row.id, row.nPath, row.fMoveSpeed);

    public static void AddZhanfa(int id, int nPath, float fMoveSpeed) =>
        Library.Rules.AddTactic(id, new Tactic(nPath, Fixed.Amount(fMoveSpeed)));

    public static void AddWeather2(CSVBattleWeather.Item row) => AddWeather(
        row.id, row.fCure, row.fPhysics, row.fHand2Hand, row.fTuji, row.fYingji, row.fQiangji, row.fSheji, row.fGuanshe,
        row.fMagic, row.fSkill, row.fDot, row.fFire, row.fLighting, row.fIce, row.fPoision, row.fDantiao, row.fSpeed, row.fForce,
        row.fIntelligent, row.fTroops);

    public static void AddWeather(
        int id, float fCure, float fPhysics, float fHand2Hand, float fTuji, float fYingji, float fQiangji, float fSheji,
        float fGuanshe, float fMagic, float fSkill, float fDot, float fFire, float fLighting, float fIce, float fPoision,
        float fDantiao, float fSpeed, float fForce, float fIntelligent, float fTroops) =>
        Library.Rules.AddWeather(id, new WeatherRow
        {
            Cure = Fixed.Rate(fCure),
            Physics = Fixed.Rate(fPhysics),
            Melee = Fixed.Rate(fHand2Hand),
            Charge = Fixed.Rate(fTuji),
            CounterCharge = Fixed.Rate(fYingji),
            Thrust = Fixed.Rate(fQiangji),
            Shot = Fixed.Rate(fSheji),
            PiercingShot = Fixed.Rate(fGuanshe),
            Magic = Fixed.Rate(fMagic),
            Skill = Fixed.Rate(fSkill),
            Tick = Fixed.Rate(fDot),
            Fire = Fixed.Rate(fFire),
            Lightning = Fixed.Rate(fLighting),
            Ice = Fixed.Rate(fIce),
            Poison = Fixed.Rate(fPoision),
            Duel = Fixed.Rate(fDantiao),
            Speed = Fixed.Rate(fSpeed),
            Force = Fixed.Rate(fForce),
            Intelligence = Fixed.Rate(fIntelligent),
            Troops = Fixed.Rate(fTroops),
        });

    public static void ClearWeatherPool() => Library.Rules.ClearWeatherPools();

    public static void AddWeatherPool(int pool, int id, int round) => Library.Rules.AddWeatherSpell(pool, id, round);

    public static void SetBattleArea(float backX, float backY, float frontX, float frontY) =>
        Library.Rules.SetField(Fixed.Amount(backX), Fixed.Amount(backY), Fixed.Amount(frontX), Fixed.Amount(frontY));

    public static void CSVEquipClear() => Library.Rules.ClearEquipment();

    public static void AddCSVEquipGelom(
        int csvid, int side, int militype, float wuli, float zhili, float bingli, float attackRange, float speed, int skillID,
        int ability, int lifeRound, int inheritBuff, int inheritWu, int inheritZhi, int inheritBing, int passive1, int passive2,
        int passive3) =>
        Library.Rules.Golems[csvid] = new GolemRow
        {
            Side = side,
            MiliType = militype,
            Force = Fixed.Amount(wuli),
            Intelligence = Fixed.Amount(zhili),
            Troops = Fixed.Amount(bingli),
            Range = Fixed.Amount(attackRange),
            Speed = Fixed.Amount(speed),
            Passive = skillID,
            Ability = ability,
            Rounds = lifeRound,
            InheritBuffs = inheritBuff == 1,
            InheritForce = inheritWu,
            InheritIntelligence = inheritZhi,
            InheritTroops = inheritBing,
            Passives = [passive1, passive2, passive3],
        };

    public static void AddCSVEquipTrigger(
        int csvid, int type, int findType, int findSide, int maxTarget, float range, int miliFilter, float posx, float posy,
        float param1, float param2, float param3) =>
        Library.Rules.AddEquipment(csvid, TriggerOf(type, findSide, maxTarget, range, miliFilter, param1, param2));

    public static void AddCSVEquipEffect(
        int csvid, int type, int lifeRound, float effect, int findType, int findSide, int maxTarget, float range, int miliFilter,
        float posx, float posy, float param1, float param2, int gelomCSVID, int attachToCreature) =>
        Library.Rules.AddEquipmentEffect(
            csvid,
            EffectOf(type, lifeRound, effect, attachToCreature, findSide, maxTarget, range, miliFilter, param1) with
            {
                Golem = gelomCSVID,
            });

    public static void AddCSVJianghunAccumulate(int id, int type, int normalized_value, int hun) =>
        Library.Rules.SoulRules[id] = new SoulRule(type, normalized_value, hun);

    public static void InitMaxJianghun(int maxJianghun) => Library.Rules.SoulLimit = maxJianghun;

    public static void AddPreCond(
        int id, int type, int iTargetSide, int param1, int param2, int param3, int param4, int param5) =>
            Library.Rules.Preconditions[id] = new Precondition(type, iTargetSide == 1, param1, param2, param3, param4, param5);

    public static void AddSkillConditionEffect(CSVSkillConditionEffect.Item row) => AddSkillConditionEffect(
        row.id, row.nSuccessSkill, row.nTargetRange, row.nTargetType, row.nJudgeProject, row.nReferenceProject, row.nOperatorWay,
        row.nValue, row.nJudgeWay);

    public static void AddSkillConditionEffect(
        int nId, int nSuccessSkill, int nTargetRange, int nTargetType, int nJudgeProject, int nReferenceProject, int nOperatorWay,
        int nValue, int nJudgeWay) =>
        Library.Rules.Judges[nId] = new SkillJudge(
            nSuccessSkill, nTargetRange, nTargetType, nJudgeProject, nReferenceProject, nOperatorWay, nValue, nJudgeWay);

    public static void AddRageSkillCore(int id, int type, int target, int range, int[]? nparams, float[]? fparams) =>
        Library.Rules.RageSkills[id] = new RageSkill(type, target, range, nparams ?? [], Rates(fparams));

    public static void AddRageBuffCore(int id, int type, int[]? nparams, float[]? fparams) =>
        Library.Rules.RageBuffs[id] = new RageBuff(type, Rates(fparams));

    public static void AddRageSet(
        int nID, int nInitRage, float fRageIncFromDamage, float[]? arrAttrCoeff, int nInitJiangli, int[]? arrInnateBuff,
        int[]? arrSkill) =>
        Library.Rules.RageSets[nID] = new RageSet
        {
            Id = nID,
            Start = Fixed.Amount(nInitRage),
            FromDamage = Fixed.Rate(fRageIncFromDamage),
            Coefficients = Rates(arrAttrCoeff),
            Jiangli = nInitJiangli,
            Buffs = arrInnateBuff ?? [],
            Skills = arrSkill ?? [],
        };

    private static long[] Rates(float[]? values) => Array.ConvertAll(values ?? [], Fixed.Rate);

    private static EquipmentTrigger TriggerOf(
        int type, int side, int maxTarget, float range, int miliFilter, float param1, float param2) => new()
        {
            Type = type,
            Side = side,
            MaxTargets = maxTarget,
            Range = Fixed.Amount(range),
            Arms = miliFilter,
            Param1 = Fixed.Rate(param1),
            Param2 = Fixed.Rate(param2),
        };

    private static EquipmentEffect EffectOf(
        int type, int lifeRound, float effect, int attachToCreature, int side, int maxTarget, float range, int miliFilter,
        float param1) => new()
        {
            Type = type,
            Rounds = lifeRound,
            Effect = Fixed.Rate(effect),
            OnCreature = attachToCreature != 0,
            Side = side,
            MaxTargets = maxTarget,
            Range = Fixed.Amount(range),
            Arms = miliFilter,
            Param = (int)param1,
        };
}
