using System.Globalization;
using Shared;
using velmorprotocol;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

// Setting one battle up.
public partial class SYSBattleSystem
{
    private const int Red = (int)ESide.SIDE_Red;
    private const int Blue = (int)ESide.SIDE_Blue;
    private const int Neutral = (int)ESide.SIDE_Neutral;
    private const int TroopsPerSide = 5;
    private const int DefaultSeed = 123;

    // The styles from the fifth on are the first four again.
    private const int SoulStyles = 4;

    private readonly Dictionary<long, (int Smaller, int Larger)> m_kBattleFormationExPSkills = [];
    private readonly Dictionary<EMiliType, bool> m_UsingMili = [];

    /// <param name="_battledata">Stays as it is: the battle works on copies.</param>
    /// <param name="isBothSideReversed">The record was turned round for its defender.</param>
    /// <param name="bEnterBattle">Takes the player to the battlefield.</param>
    public void Fight(BattleData? _battledata, bool isBothSideReversed, bool bEnterBattle)
    {
        if (NetReciever.Serializer.DeepClone(_battledata) is not { attack: { } attack, defence: { } defence } battle)
        {
            return;
        }

        m_kBattleData = battle;
        m_kRecordData = NetReciever.Serializer.DeepClone(battle);
        ClearLocalBattleVars();
        InitBattleLogicCommon();
        m_iBattleType = battle.type;
        m_iRandNum = battle.randnum;
        m_fEncourageMoral = attack.extramorale;
        m_bWatchMode = attack.pid != PlayerId && defence.pid != PlayerId;

        AddTechRestraint(Red, attack.tech);
        AddTechRestraint(Blue, defence.tech);
        var (redSkill, blueSkill) = GetBattleFormationExPSkill(attack.battle_formation, defence.battle_formation);
        if (!AddTroop(Red, attack, redSkill) || !AddTroop(Blue, defence, blueSkill) || !AddNeutrals(battle.npc))
        {
            SYSInfoSystem.ToastKey("Battle_UnknownSkill");
            return;
        }

        AddEquipments(attack, defence, isBothSideReversed);
        AddCasts(Red, attack);
        AddCasts(Blue, defence);
        AddCasts(Neutral, battle.npc);
        SetConditions(battle, attack, defence);
        LogicDllInterface.Fight(battle.randnum, GetModeRunning(EDllRunMode.RM_MANUAL));
        if (bEnterBattle)
        {
            // The pay of an interrupted battle isn't this one's.
            TellLeftPay();
            EnterBattle();
        }
    }

    public void ClearLocalBattleVars()
    {
        m_AccJianghunStat.Clear();
        m_EquipsInfo.Clear();
        m_UsingMili.Clear();
        m_kChargeData.Clear();
        m_iGetStars = 0;
        m_fEncourageMoral = 0;
        m_iRandNum = DefaultSeed;
        m_bWatchMode = false;
        Array.ForEach(m_lSideGids, static ids => ids.Clear());
    }

    public void InitBattleLogicCommon()
    {
        LogicDllInterface.SetFramesPerSecond(m_nFramesPerSecond);
        LogicDllInterface.ClearWarriorDescAPI();
        LogicDllInterface.ClearSkillCastInfo();
        LogicDllInterface.ClearEquipments();
        LogicDllInterface.BattleClear();
        LogicDllInterface.SetNeutralBelong(Red);
        LogicDllInterface.SetOpenedWarriorCount(PlayerData.Instance().GetIndexLimitValue(0), TroopsPerSide);
    }

    /// <summary>A troop without soldier tech has no advantage.</summary>
    public void AddTechRestraint(int side, TechRestraint? kTechRestraint) => LogicDllInterface.AddTechRestraint(
        side, kTechRestraint?.fQiangToQi ?? 1, kTechRestraint?.fQiToGong ?? 1, kTechRestraint?.fGongToQiang ?? 1);

    public void AddSkillCastInfo(SkillCastQueue.Item kItem) =>
        LogicDllInterface.AddSkillCastInfo(kItem.side, kItem.castFrame, kItem.casterGID);

    public bool IsExistSkill(int nSkillID)
    {
        if (nSkillID == 0 || CSVSkill.Instance().GetItem(nSkillID) is not null)
        {
            return true;
        }

        DebugEx.LogError($"UnExist skill :{nSkillID}");
        return false;
    }

    /// <summary>The extra passive skills of two formations that meet, in the order of the arguments.</summary>
    public (int First, int Second) GetBattleFormationExPSkill(int nBFType1, int nBFType2)
    {
        var (smaller, larger) = m_kBattleFormationExPSkills.GetValueOrDefault(PairKey(nBFType1, nBFType2));
        return nBFType2 >= nBFType1 ? (smaller, larger) : (larger, smaller);
    }

    /// <summary>The player's seat in a team; 0 outside one.</summary>
    public int GetController(BattleTroop rBattleTroop, uint iPlayerId) =>
        Math.Max(0, rBattleTroop.teammember?.IndexOf((int)iPlayerId) ?? 0);

    /// <summary>Gives the warrior's id in the fight, or -1 when he was left out.</summary>
    public int AddWarriorInfo(int side, Desc? kDes, bool bSummon, int nExPSkill)
    {
        if (kDes is null)
        {
            return -1;
        }

        if (CSVZhanfa.Instance().GetItem(kDes.nZhanfa) is not { } tactic)
        {
            DebugEx.LogError($"Unexist zhanfa:{kDes.nZhanfa}");
            return -1;
        }

        var (range, speed) = kDes.summonedunit ? (kDes.attackRange, kDes.speed) : (tactic.fAttackRange, tactic.fMoveSpeed);
        var (troop, genre, quality, style) = OriginOf(kDes.csvid);
        var id = LogicDllInterface.AddWarriorDescAPI(
            side, kDes.nForce, kDes.nIntelligence, kDes.nTroops, kDes.fMorale, kDes.nSkillID, kDes.nMiliType, kDes.nZhanfa,
            kDes.fStartPosX, kDes.fStartPosY, kDes.nNation, kDes.csvid, kDes.nLevel, kDes.nSkillPriority,
            kDes.gender, kDes.ability, range, speed, kDes.summonedunit ? 1 : 0, kDes.createEquipID,
            style > SoulStyles ? style - SoulStyles : style, troop, kDes.nController, kDes.nJoinRound, genre, quality,
            kDes.nJiangli, kDes.nSpecializationID);
        if (id < 0)
        {
            return id;
        }

        if (!bSummon)
        {
            AddSideGids((ESide)side, id);
        }

        if (CSVUtility.GetModelType((EMiliType)kDes.nMiliType) <= EMiliType.MT_QiBing)
        {
            m_UsingMili[(EMiliType)kDes.nMiliType] = true;
        }

        AddPassives(id, kDes, tactic, nExPSkill);
        return id;
    }

    private static void AddPassives(int id, Desc warrior, CSVZhanfa.Item tactic, int formationSkill)
    {
        var own = (warrior.passiveskills ?? []).Where(static passive => CSVPassiveSkill.Instance().GetItem(passive) is not null);
        foreach (var passive in own.Concat(Numbers(tactic.strPassives, '|')))
        {
            LogicDllInterface.AddWarriorPassives(id, passive, false);
        }

        warrior.jianghun_passiveskills?.ForEach(passive => LogicDllInterface.AddWarriorPassives(id, passive, true));
        foreach (var pair in (warrior.smeltAttrs?.values ?? []).Concat(warrior.kNewPassiveSkill?.values ?? []))
        {
            LogicDllInterface.AddWarriorPassiveVarValue(id, pair.key, pair.value);
        }

        if (formationSkill > 0)
        {
            LogicDllInterface.AddWarriorPassives(id, formationSkill, false);
        }
    }

    private static (int Troop, int Genre, int Quality, int Style) OriginOf(int csvid)
    {
        if (CSVCard.Instance().GetItem(csvid) is { } card)
        {
            return (card.arrTroopID.FirstOrDefault(), card.nSubQuality, card.nQuality, card.nStyle);
        }

        return CSVLevelWarriors.Instance().GetItem(csvid) is { } row ? (row.nTroopId, 0, 0, row.nStyle) : (csvid, 0, 0, 0);
    }

    private static int[] Numbers(string text, char between) =>
        Array.ConvertAll(text.Split(between, StringSplitOptions.RemoveEmptyEntries),
            static piece => int.Parse(piece, CultureInfo.InvariantCulture));

    private static long PairKey(int one, int other) => ((long)Math.Min(one, other) << 32) | (uint)Math.Max(one, other);

    private bool AddTroop(int side, BattleTroop troop, int formationSkill)
    {
        foreach (var warrior in troop.warriors ?? [])
        {
            if (!IsExistSkill(warrior.nSkillID))
            {
                DebugEx.LogError($"battledata skill not exist {warrior.nSkillID}");
                return false;
            }

            AddWarriorInfo(side, warrior, warrior.nJoinRound != 0, formationSkill);
        }

        return true;
    }

    private bool AddNeutrals(BattleTroop? troop)
    {
        foreach (var warrior in troop?.warriors ?? [])
        {
            if (!IsExistSkill(warrior.nSkillID))
            {
                return false;
            }

            // Level 0 marks a friend's general, who lends one skill from off the field.
            var isFriend = warrior.nLevel == 0;
            AddWarriorInfo(Neutral, warrior, !isFriend && warrior.nJoinRound != 0, 0);
            if (isFriend)
            {
                SYSFriendSystem.Instance().SetLastBattleFriendCardID(warrior.csvid);
            }
        }

        return true;
    }

    private void AddCasts(int side, BattleTroop? troop)
    {
        foreach (var cast in troop?.skillQueue?.items ?? [])
        {
            cast.side = side;
            AddSkillCastInfo(cast);
        }
    }

    private void SetConditions(BattleData battle, BattleTroop attack, BattleTroop defence)
    {
        var info = SYSInfoSystem.Instance();
        var (redLevel, blueLevel) = (info.GetZhanliLevel(attack.zhanli), info.GetZhanliLevel(defence.zhanli));
        LogicDllInterface.SetZhanliLevel(Red, redLevel);
        LogicDllInterface.SetZhanliLevel(Blue, blueLevel);
        LogicDllInterface.SetTroopDesc(Red, redLevel, attack.zhanli);
        LogicDllInterface.SetTroopDesc(Blue, blueLevel, defence.zhanli);
        battle.starcond?.ForEach(static goal =>
            LogicDllInterface.AddExStarCondition(goal.nExWarriorId, goal.nConditionalType, goal.fConditionalValue));
        LogicDllInterface.SetWeatherPoolID(attack.weather_pool);
        LogicDllInterface.SetInitMorale(attack.init_morale);
        LogicDllInterface.SetCostMorale(attack.cost_morale_coef, attack.cost_morale_const);
        LogicDllInterface.SetRunMode(battle.runmode);
        if (!GetModeRunning(EDllRunMode.RM_REPLAY))
        {
            LogicDllInterface.SetPlayerManual(Red, GetAuto(true) ? 1 : 0);
        }

        LogicDllInterface.SetLimitRound(battle.limitround);
        LogicDllInterface.SetController(GetController(attack, PlayerId));
    }

    // A replay or a resumed battle skips the formation screen, whose data would still be those of the battle before.
    private void LoadField()
    {
        var (formation, type) = (SYSBuzhen.Instance(), (EBattleType)m_iBattleType);
        formation.ClearBuzhenData();
        formation.SetBuzhenBattleType(type);
        formation.m_nLevelId = type is EBattleType.EBT_MASTER_LEVEL or EBattleType.EBT_MASTER_MIRROR ? GetCurLevelID() : -1;
        var level = m_kBattleData?.defence is { pid: 0 } ? CSVLevel.Instance().GetItem(GetCurLevelID()) : null;
        Game.Instance()?.LoadBattleSceneNext(CSVChapter.Instance().FieldOf(level));
    }

    private void EnterBattle()
    {
        // A field that has had its battle can't show another.
        if (Game.Instance() is not { } game || !SYSSceneHelp.Instance().IsInBattleScene(game.GetCurScene())
            || game.GetBattlefield() is not null)
        {
            LoadField();
            return;
        }

        SYSBuzhen.Instance().ClearBuzhenData();
        if (UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Buzhen_New, false))
        {
            // The answer, or the rest of a team, may come while the player looks at a page over the formation.
            UIManager.Instance().ReturnTo(FULLSCREENUI.UI_Buzhen_New);
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Buzhen_New);
        }

        MessageHelper.Broadcast(MessageName.MN_EnterbattleFromBuzhen);
    }
}
