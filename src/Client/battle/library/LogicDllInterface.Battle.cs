using Battle;
using Shared;

namespace Client;

// One battle: set-up, start and rounds.
public static partial class LogicDllInterface
{
    public static void ClearWarriorDescAPI() => Library.Reset();

    public static void ClearSkillCastInfo() => Library.Battle.ClearQueuedCasts();

    public static void ClearEquipments() => Library.Battle.ClearEquipment();

    public static void BattleClear() => Library.Reset();

    public static void SetNeutralBelong(int eSide) => Library.Battle.NeutralSide = eSide;

    /// <summary>A replay passes other counts than the fight did, so they change nothing.</summary>
    public static void SetOpenedWarriorCount(int nRedCount, int nBlueCount)
    {
    }

    public static void AddTechRestraint(int eSide, float fQiangToQi, float fQiToGong, float fGongToQiang) =>
        Library.Battle.SetTechRestraint(eSide, fQiangToQi, fQiToGong, fGongToQiang);

    public static int AddWarriorDescAPI(
        int iSideType, float fForce, float fIntelligence, float fTroops, float fMorale, int nSkillID, int nMiliType, int nZhanfa,
        float fStartPosX, float fStartPosY, int nNation, int csvid, int nLevel, int nSkillPriority, int nGender, int nAbility,
        float fAttackRange, float fSpeed, int bCreated, int nEquipID, int nJianghunType, int nTroopID, int nController,
        int nJoinRound, int nGenre, int nCardQuality, int nJiangli, int nSpecializationID) =>
        Library.Battle.AddWarrior(new WarriorSetup
        {
            Side = iSideType,
            Force = fForce,
            Intelligence = fIntelligence,
            Troops = fTroops,
            Morale = fMorale,
            Skill = nSkillID,
            MiliType = nMiliType,
            Tactic = nZhanfa,
            X = fStartPosX,
            Y = fStartPosY,
            Nation = nNation,
            CsvId = csvid,
            Level = nLevel,
            SkillOrder = nSkillPriority,
            Gender = nGender,
            Ability = nAbility,
            Range = fAttackRange,
            Speed = fSpeed,
            Created = bCreated != 0,
            Equipment = nEquipID,
            SoulType = nJianghunType,
            TroopId = nTroopID,
            Controller = nController,
            JoinRound = nJoinRound,
            Genre = nGenre,
            Quality = nCardQuality,
            Jiangli = nJiangli,
            Specialization = nSpecializationID,
        });

    public static void AddWarriorPassives(int nIndex, int nID, bool isJianghunPassive) =>
        Library.Battle.AddPassive(nIndex, nID, isJianghunPassive);

    public static void AddWarriorPassiveVarValue(int nWarriorID, int nPassiveSkillType, int nVarValue) =>
        Library.Battle.AddPassiveValue(nWarriorID, nPassiveSkillType, nVarValue);

    public static int CreateEquipment(int lifeRound, float posx, float posy) =>
        Library.Battle.CreateEquipment(lifeRound, posx, posy);

    public static void AddEquipmentEffect(
        int id, int type, int lifeRound, float effect, int attachToCreature, int creatureGID, int findType, int findSide,
        int maxTarget, float range, int miliFilter, float posx, float posy, float param1, float param2, float param3,
        float param4, float param5, float param6, float param7, float param8, float param9, float param10) =>
        Library.Battle.AddEquipmentEffect(id, new EquipmentEffect
        {
            Type = type,
            Rounds = lifeRound,
            Effect = Fixed.Rate(effect),
            OnCreature = attachToCreature != 0,
            Creature = creatureGID,
            Side = findSide,
            MaxTargets = maxTarget,
            Range = Fixed.Amount(range),
            Arms = miliFilter,
            Param = (int)param1,
        });

    public static void AddEquipmentTrigger(
        int id, int type, int findType, int findSide, int maxTarget, float range, int miliFilter, float posx, float posy,
        float param1, float param2, float param3) =>
        Library.Battle.SetEquipmentTrigger(id, new EquipmentTrigger
        {
            Type = type,
            Side = findSide,
            MaxTargets = maxTarget,
            Range = Fixed.Amount(range),
            Arms = miliFilter,
            Param1 = Fixed.Rate(param1),
            Param2 = Fixed.Rate(param2),
        });

    public static void RemoveEquipment(int nEquipID) => Library.Battle.RemoveEquipment(nEquipID);

    public static void AddSkillCastInfo(int nSide, int nFrame, int nCasterID) =>
        Library.Battle.QueueCast(nSide, nFrame, nCasterID);

    public static void SetZhanliLevel(int side, int level) => Library.Battle.SetPowerLevel(side, level);

    /// <summary>For the log only.</summary>
    public static void SetTroopDesc(int side, int nlevel, int nZhanli)
    {
    }

    public static void AddExStarCondition(int csvid, int type, float value) =>
        Library.Battle.AddStarCondition(csvid, type, value);

    public static void SetWeatherPoolID(int pool) => Library.Battle.WeatherPool = pool;

    public static void SetInitMorale(float morale) => Library.Battle.InitMorale = morale;

    public static void SetCostMorale(float costMoraleCoef, float costMoraleConst) =>
        (Library.Battle.CostFactor, Library.Battle.CostMore) = (costMoraleCoef, costMoraleConst);

    public static void SetRunMode(int nMode) => Library.Battle.IsReplay = (nMode & (int)EDllRunMode.RM_REPLAY) != 0;

    public static void SetPlayerManual(int eSide, int nManual)
    {
        if (eSide == 0)
        {
            Library.Battle.IsManual = nManual == 0;
        }
    }

    public static void SetLimitRound(int nRound) => Library.Battle.RoundLimit = nRound;

    /// <summary>The battle doesn't depend on who plays.</summary>
    public static void SetController(int nController)
    {
    }

    public static void Fight(int nRandSeed, bool bPKOpen) => Library.Battle.Start(nRandSeed);

    public static void GoNextRound(int nSkillCaster) => Library.Battle.Step(nSkillCaster);

    public static int GetCurResolvedRound() => Library.Battle.Round;

    public static int GetBattleFinished() => Library.Battle.IsFinished ? 1 : 0;

    public static int GetRedSideWin() => Library.Battle.RedWon ? 1 : 0;

    public static void SetBlueSideWin() => Library.Battle.SetBlueWon();
}
