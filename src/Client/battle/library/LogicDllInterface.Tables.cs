using Battle;
using Shared;

namespace Client;

// The design tables: all at once, or row by row for whoever has rows of his own.
public static partial class LogicDllInterface
{
    public static void LoadTables() => Library.LoadTables();

    public static void AddSkillCondition2(CSVSkillCondition.Item row) => Library.Rules.Add(row);

    public static void AddSkillCondition(
        int nID, int nType, int nImpactWu, int nImpactZhi, int nImpactBing, int nImpactCure, int nImpactSpeed, int nImpactTime,
        int nImpactDamage, float fBegin, float fEnd, float fStepInterval, float fBaseValue, float fStepValue, int fVanishTime,
        int nRepeatType, int nTriggerRange, int nComboWay, int nComboValue) =>
        Library.Rules.Add(new CSVSkillCondition.Item
        {
            id = nID,
            nType = nType,
            nImpactWu = nImpactWu,
            nImpactZhi = nImpactZhi,
            nImpactBing = nImpactBing,
            nImpactCure = nImpactCure,
            nImpactSpeed = nImpactSpeed,
            nImpactTime = nImpactTime,
            nImpactDamage = nImpactDamage,
            fBegin = fBegin,
            fEnd = fEnd,
            fStepRange = fStepInterval,
            fBaseCeof = fBaseValue,
            fStepCeof = fStepValue,
            nVanishTime = fVanishTime,
            nRepeatType = nRepeatType,
            nTriggerRange = nTriggerRange,
            nComboWay = nComboWay,
            nComboValue = nComboValue,
        });

    public static void ClearSkillTarget() => Library.Rules.ClearTargets();

    public static void AddSkillTargetSort(int id, int idx, int type) => Library.Rules.AddTargetSort(id, idx, type);

    public static void AddSkillTargetFilter(int id, int idx, int type, bool has_self, bool in_condition, int condition) =>
        Library.Rules.AddTargetFilter(id, idx, new TargetFilter(type, has_self, in_condition, condition));

    public static void AddDamageParams2(CSVDamageFormula.Item row) => Library.Rules.Add(row);

    public static void AddDamageParams(
        int id, float fDefForceCoef, float fHPTroopsCoef, float fHand2HandRadius, float fArcherShootRadius,
        float fArcherShootRadiusLong, float fSkillRadius, float fMoralIncrease, float fQiangjianRadius,
        float fIntelSkillBaseParam1, float fIntelSkillBaseParam2, float fIntelSkillBaseParam3,
        float fIntelSkillDamageRatioParam, float fSputterRadius, float fRealDamageCeof, float fSelfBombRadius,
        float fUpLimitDamage, float fRageRatio, float fRageLimit, float fRageIncEachAttack, float fRageIncEachCast,
        float fRageIncEachKill) =>
        Library.Rules.Add(new CSVDamageFormula.Item
        {
            id = id,
            fDefForceCoef = fDefForceCoef,
            fHPTroopsCoef = fHPTroopsCoef,
            fHand2HandRadius = fHand2HandRadius,
            fArcherShootRadius = fArcherShootRadius,
            fArcherShootRadiusLong = fArcherShootRadiusLong,
            fSkillRadius = fSkillRadius,
            fMoralIncrease = fMoralIncrease,
            fQiangjianRadius = fQiangjianRadius,
            fIntelBaseLevelParam1 = fIntelSkillBaseParam1,
            fIntelBaseLevelParam2 = fIntelSkillBaseParam2,
            fIntelBaseLevelParam3 = fIntelSkillBaseParam3,
            fIntelSkillRatio = fIntelSkillDamageRatioParam,
            fSputterRadius = fSputterRadius,
            fRealDamageCeof = fRealDamageCeof,
            fSelfBombRadius = fSelfBombRadius,
            fDamageUpLimit = fUpLimitDamage,
            fRageDamageRatio = fRageRatio,
            fRageLimit = fRageLimit,
            fRageIncEachAttack = fRageIncEachAttack,
            fRageIncEachCast = fRageIncEachCast,
            fRageIncEachKill = fRageIncEachKill,
        });

    public static void AddSkillDescList2(CSVSkill.Item row) => Library.Rules.Add(row);

    public static void AddSkillDescList(
        int id, int nIndex, int weatherid, int equipEffectId1, int equipEffectId2, int equipEffectId3, int nExType,
        int nExCondition, int nTarget, int nDisplayType, int nDamageType, float fNeedMoral, int nType, int nRange,
        int nLifeRound, float fSpeed, float fBaseCureValue, float fBaseDamageValue1, float fBaseDamageValue2,
        float fForceEffect, float fIntelligenceEffect, int nMoraleTime, int nPassiveSkill, int nContainSpecialSkill,
        int nSpecialSkillType, string? strSpecialSkillParam, string? strSummonWarrior, int nCommanderSkillID, int nEffectType,
        int nRefTarget, float fLifeRoundOnIntelligence, int nOnRepeat, int nLifeRoundAddOnJianghun, int nLifeRoundReduceOnWuxia,
        float fIncreaseMorale, int nJudge) =>
        Library.Rules.AddPart(nIndex, new CSVSkill.Item
        {
            id = id,
            nWeatherID = weatherid,
            nArrEquipEffectID = [equipEffectId1, equipEffectId2, equipEffectId3],
            nExType = nExType,
            nExCondition = nExCondition,
            nMainTarget = nTarget,
            nMainDisplayType = nDisplayType,
            nDamageType = nDamageType,
            fNeedMoral = fNeedMoral,
            nMainType = nType,
            nMainRange = nRange,
            nMainLifeRound = nLifeRound,
            fMainSpeed = fSpeed,
            fMainBaseCureValue = fBaseCureValue,
            fMainBaseDamageValue1 = fBaseDamageValue1,
            fMainBaseDamageValue2 = fBaseDamageValue2,
            fMainForceEffect = fForceEffect,
            fMainIntelligenceEffect = fIntelligenceEffect,
            nMainOverload = nMoraleTime,
            nMainPassiveSkill = nPassiveSkill,
            nMainContainSpecialSkill = nContainSpecialSkill,
            nMainSpecialSkillType = nSpecialSkillType,
            strMainSpecialSkillParam = strSpecialSkillParam ?? "",
            strSummonWarrior = strSummonWarrior ?? "",
            nMainCommanderSkillID = nCommanderSkillID,
            nMainEffectType = nEffectType,
            nMainRefTarget = nRefTarget,
            fMainLifeRoundOnIntelligence = fLifeRoundOnIntelligence,
            nMainOnRepeat = nOnRepeat,
            nMainLifeRoundOnJianghun = nLifeRoundAddOnJianghun,
            nMainLifeRoundOnWuxia = nLifeRoundReduceOnWuxia,
            fMainIncreaseMorale = fIncreaseMorale,
            nJudge = nJudge,
        });

    public static void AddPassSkills2(CSVPassiveSkill.Item row) => Library.Rules.Add(row);

    public static void AddPassSkills(
        int nID, int ePassiveSkill, int nLevel, int nTeam, int nCondition, int nRenewRound, int nKeepRound, int nTarget,
        float fPKChance, int nPKKilled, float fResistDebuff, float fDamageToSexUp, float fMagicDamageUp, float fMagicResist,
        float fPhysicalUp, float fPhysicalResist, float fPhysicalDefence, float fQiangResist, float fQiResist,
        float fGongResist, float fTroopBuffs, float fSpeed, float fChance, float fHujia, float fPojia, float fKangxing,
        float fPofa, float fTiebi, float fChuantou, float fAttackRange, int nRange, int nWarriorAttr, int nPreCond,
        bool bCanSeal) =>
        Library.Rules.Add(new CSVPassiveSkill.Item
        {
            id = nID,
            nType = ePassiveSkill,
            nLevel = nLevel,
            nTeam = nTeam,
            nCondition = nCondition,
            nRenewRound = nRenewRound,
            nKeepRound = nKeepRound,
            nTarget = nTarget,
            fPKChanceUp = fPKChance,
            nPKKilled = nPKKilled,
            fResistDebuff = fResistDebuff,
            fDamageToSexUp = fDamageToSexUp,
            fMagicDamageUp = fMagicDamageUp,
            fMagicResist = fMagicResist,
            fPhysicalUp = fPhysicalUp,
            fPhysicalResist = fPhysicalResist,
            fPhysicalDefence = fPhysicalDefence,
            fQiangResist = fQiangResist,
            fQiResist = fQiResist,
            fGongResist = fGongResist,
            fTroopBuffs = fTroopBuffs,
            fSpeed = fSpeed,
            fChance = fChance,
            fHujia = fHujia,
            fPojia = fPojia,
            fKangxing = fKangxing,
            fPofa = fPofa,
            fTiebi = fTiebi,
            fChuantou = fChuantou,
            fAttackRange = fAttackRange,
            nRange = nRange,
            nWarriorAttr = nWarriorAttr,
            nPreCond = nPreCond,
            nCanSeal = bCanSeal ? 1 : 0,
            strParams = "",
        });

    public static void AddPassiveSkillAttribute(
        int nID, int ePassiveSkill, float value, float chance, float range, float param) =>
            Library.Rules.AddPassiveValues(
                nID, new PassiveValues(Fixed.Rate(value), Fixed.Rate(chance), Fixed.Rate(range), Fixed.Rate(param)));

    public static void AddPathList2(CSVPathDef.Item row) => Library.Rules.Add(row);

    public static void AddPathList(
        int id, float fx0, float fz0, float fx1, float fz1, float fx2, float fz2, float fx3, float fz3, float fx4, float fz4) =>
        Library.Rules.Add(new CSVPathDef.Item
        {
            id = id,
            fx0 = fx0,
            fz0 = fz0,
            fx1 = fx1,
            fz1 = fz1,
            fx2 = fx2,
            fz2 = fz2,
            fx3 = fx3,
            fz3 = fz3,
            fx4 = fx4,
            fz4 = fz4,
        });

    public static void AddMiliRestraint2(CSVRestraint.Item row) => Library.Rules.Add(row);

    public static void AddMiliRestraint(int id, float fRestraint0, float fRestraint1, float fRestraint2) =>
        Library.Rules.Add(new CSVRestraint.Item
        {
            id = id,
            fRestraint0 = fRestraint0,
            fRestraint1 = fRestraint1,
            fRestraint2 = fRestraint2,
        });

    public static void AddSpecialAttack2(CSVSpecialAttack.Item row) => Library.Rules.Add(row);

    public static void AddSpecialAttack(int id, float fForce) =>
        Library.Rules.Add(new CSVSpecialAttack.Item { id = id, fForce = fForce });

    public static void AddZhanfa2(CSVZhanfa.Item row) => Library.Rules.Add(row);

    public static void AddZhanfa(int id, int nPath, float fMoveSpeed) =>
        Library.Rules.Add(new CSVZhanfa.Item { id = id, nPath = nPath, fMoveSpeed = fMoveSpeed });

    public static void AddWeather2(CSVBattleWeather.Item row) => Library.Rules.Add(row);

    public static void AddWeather(
        int id, float fCure, float fPhysics, float fHand2Hand, float fTuji, float fYingji, float fQiangji, float fSheji,
        float fGuanshe, float fMagic, float fSkill, float fDot, float fFire, float fLighting, float fIce, float fPoision,
        float fDantiao, float fSpeed, float fForce, float fIntelligent, float fTroops) =>
        Library.Rules.Add(new CSVBattleWeather.Item
        {
            id = id,
            fCure = fCure,
            fPhysics = fPhysics,
            fHand2Hand = fHand2Hand,
            fTuji = fTuji,
            fYingji = fYingji,
            fQiangji = fQiangji,
            fSheji = fSheji,
            fGuanshe = fGuanshe,
            fMagic = fMagic,
            fSkill = fSkill,
            fDot = fDot,
            fFire = fFire,
            fLighting = fLighting,
            fIce = fIce,
            fPoision = fPoision,
            fDantiao = fDantiao,
            fSpeed = fSpeed,
            fForce = fForce,
            fIntelligent = fIntelligent,
            fTroops = fTroops,
        });

    public static void ClearWeatherPool() => Library.Rules.ClearWeatherPools();

    public static void AddWeatherPool(int pool, int id, int round) =>
        Library.Rules.Add(new CSVBattleWeatherPool.Item { nPool = pool, id = id, nRound = round });

    public static void SetBattleArea(float backX, float backY, float frontX, float frontY) =>
        Library.Rules.SetField(Fixed.Amount(backX), Fixed.Amount(backY), Fixed.Amount(frontX), Fixed.Amount(frontY));

    public static void CSVEquipClear() => Library.Rules.ClearEquipment();

    public static void AddCSVEquipGelom(
        int csvid, int side, int militype, float wuli, float zhili, float bingli, float attackRange, float speed, int skillID,
        int ability, int lifeRound, int inheritBuff, int inheritWu, int inheritZhi, int inheritBing, int passive1, int passive2,
        int passive3) =>
        Library.Rules.Add(new CSVEquipmentGolem.Item
        {
            id = csvid,
            nSide = side,
            nMilitype = militype,
            nWu = (int)wuli,
            nZhi = (int)zhili,
            nBing = (int)bingli,
            nAttackRange = (int)attackRange,
            nSpeed = (int)speed,
            nSkill = skillID,
            nAbility = ability,
            nLifeRound = lifeRound,
            nInheritBuff = inheritBuff,
            nArrInheritPercent = [inheritWu, inheritZhi, inheritBing],
            nArrPassives = [passive1, passive2, passive3],
        });

    public static void AddCSVEquipTrigger(
        int csvid, int type, int findType, int findSide, int maxTarget, float range, int miliFilter, float posx, float posy,
        float param1, float param2, float param3) =>
        Library.Rules.AddTrigger(new CSVEquipmentEffect.Item
        {
            id = csvid,
            nTrigType = type,
            nTrigFindType = findType,
            nTrigFindSide = findSide,
            nMaxTarget = maxTarget,
            fTrigRange = range,
            nTrigMiliFiter = miliFilter,
            fTrigParam1 = param1,
            fTrigParam2 = param2,
        });

    public static void AddCSVEquipEffect(
        int csvid, int type, int lifeRound, float effect, int findType, int findSide, int maxTarget, float range,
        int miliFilter, float posx, float posy, float param1, float param2, int gelomCSVID, int attachToCreature) =>
        Library.Rules.AddEffects(new CSVEquipmentEffect.Item
        {
            id = csvid,
            nEffectType1 = type,
            nEffectRound1 = lifeRound,
            fEffect1 = effect,
            nEffectFindType = findType,
            nEffectFindSide = findSide,
            nMaxTarget = maxTarget,
            fEffectRange = range,
            nEffectMiliFiter = miliFilter,
            nAttrType1 = (int)param1,
            nAttachToCreature1 = attachToCreature,
        });

    public static void AddCSVJianghunAccumulate(int id, int type, int normalized_value, int hun) =>
        Library.Rules.Add(new CSVJianghunAccumulate.Item
        {
            id = id,
            nType = type,
            nNormalize = normalized_value,
            nValue = hun,
        });

    public static void InitMaxJianghun(int maxJianghun) => Library.Rules.SoulLimit = maxJianghun;

    public static void AddPreCond(
        int id, int type, int iTargetSide, int param1, int param2, int param3, int param4, int param5) =>
        Library.Rules.Add(new CSVPreCond.Item
        {
            id = id,
            nType = type,
            nTargetSide = iTargetSide,
            nParam1 = param1,
            nParam2 = param2,
            nParam3 = param3,
            nParam4 = param4,
            nParam5 = param5,
        });

    public static void AddSkillConditionEffect(CSVSkillConditionEffect.Item row) => Library.Rules.Add(row);

    public static void AddSkillConditionEffect(
        int nId, int nSuccessSkill, int nTargetRange, int nTargetType, int nJudgeProject, int nReferenceProject,
        int nOperatorWay, int nValue, int nJudgeWay) =>
        Library.Rules.Add(new CSVSkillConditionEffect.Item
        {
            id = nId,
            nSuccessSkill = nSuccessSkill,
            nTargetRange = nTargetRange,
            nTargetType = nTargetType,
            nJudgeProject = nJudgeProject,
            nReferenceProject = nReferenceProject,
            nOperatorWay = nOperatorWay,
            nValue = nValue,
            nJudgeWay = nJudgeWay,
        });

    public static void AddRageSkillCore(int id, int type, int target, int range, int[]? nparams, float[]? fparams) =>
        Library.Rules.Add(new CSVRageSkill.Item
        {
            id = id,
            nType = type,
            nTarget = target,
            nRange = range,
            arrIntParams = nparams ?? [],
            arrFloatParams = fparams ?? [],
        });

    public static void AddRageBuffCore(int id, int type, int[]? nparams, float[]? fparams) =>
        Library.Rules.Add(new CSVRageBuff.Item
        {
            id = id,
            nType = type,
            arrIntParams = nparams ?? [],
            arrFloatParams = fparams ?? [],
        });

    public static void AddRageSet(
        int nID, int nInitRage, float fRageIncFromDamage, float[]? arrAttrCoeff, int nInitJiangli, int[]? arrInnateBuff,
        int[]? arrSkill) =>
        Library.Rules.Add(new CSVRageSet.Item
        {
            id = nID,
            nInitRage = nInitRage,
            fRageIncFromDamage = fRageIncFromDamage,
            arrAttrCoeff = arrAttrCoeff ?? [],
            nInitJiangli = nInitJiangli,
            arrInnateBuff = arrInnateBuff ?? [],
            arrSkill = arrSkill ?? [],
        });
}
