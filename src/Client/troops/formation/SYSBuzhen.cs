using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The formation before a battle: what it is for and who takes part. The sides are filled in the other file.</summary>
public partial class SYSBuzhen : Singleton<SYSBuzhen>
{
    public const int BaseGridCountZ = FormationField.Columns;
    public const int ExAreaGridCount = 2;
    public const int MaxMiniChatPanelTime = 20;

    /// <summary>The type of the activity in which war equipment is won.</summary>
    internal const int EquipmentActivity = 17;

    public EBattleType m_eBattleType = EBattleType.EBT_PVE;

    /// <summary>A level, or whatever the battle type needs to know its enemy by.</summary>
    public int m_nLevelId;

    /// <summary>For these the opponent is known before the formation is entered, for others afterwards or never.</summary>
    private static readonly EBattleType[] _rivalsToldBefore =
        [EBattleType.EBT_Arena_PVP, EBattleType.EBT_TopArena, EBattleType.EBT_TopTeam_Statue];

    private readonly TopTeamChampionData m_kDataChampion = new();
    private readonly GeneralTeamInfo m_kGeneralTeamInfo = new();
    private ArenaBuffInfo? m_kDataBuff;
    private bool m_bHasData;
    private bool m_bAutoMode;
    private bool m_bExitConfirm;
    private bool _asksBeforeOther;
    private bool m_bEditorMode;
    private int m_nPlanIndex;
    private int m_nExAreaID;
    private int m_nGeneralTeamMyPos;
    private (EBattleType Type, ETopArenaBuzhenMode Mode) _entered;
    private (int Id, int Difficulty) _activity;
    private int _troopsSeen;

    /// <summary>How far along z the player's seat lies in a team battle.</summary>
    public float SeatOffset => GetTeamBuZhenOffSetZ(m_nGeneralTeamMyPos);

    /// <summary>The top arena's defence is being arranged: meanwhile that plan is in use and can't be changed.</summary>
    public bool IsArrangingTopArenaDefence =>
        m_eBattleType == EBattleType.EBT_TopArena
        && SYSTopArenaSystem.Instance().GetBuzhenMode() == ETopArenaBuzhenMode.EM_Defence;

    /// <summary>The type of the activity that the player is in; null for none.</summary>
    internal static int? ActivityType =>
        CSVActivity.Instance().GetItem(Activities.GetCurrentActivityID())?.nType;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    // A tip has led the player out of the formation into the guild's yard, from which he returns to it.
    private bool WaitsBehindTheYard =>
        m_bHasData && Game.Instance() is { } game
        && SYSSceneHelp.Instance().GetPlayerSceneType(game.GetCurScene()) == SceneType.ST_Guild
        && SYSSceneHelp.Instance().IsInBattleScene(SYSInfoSystem.Instance().GetLastScene());

    private bool IsHeld => WaitsBehindTheYard || UIManager.Instance().GetUIObject(FULLSCREENUI.UI_Buzhen_New) != null;

    // Against a player the id is his, and may happen to be that of a level too.
    private bool NamesALevel => _againstLevels.Contains(m_eBattleType);

    private CSVMasterLevel.Item? MasterLevel => CSVMasterLevel.Instance().GetItem(m_nLevelId);

    /// <param name="bAuto">The battle runs by itself.</param>
    /// <param name="bExit">Leaving asks first.</param>
    /// <param name="bEditor">The formation is only saved; no battle follows.</param>
    public void EnterBuzhenScene(EBattleType eType, int nLevelId, bool bAuto, bool bExit, bool bEditor, int nPlanIndex)
    {
        // AsksBeforeOther ends the exit mode once the player has agreed to give the old formation up.
        if (m_bHasData && m_bExitConfirm && IsHeld)
        {
            EngineLog.Error($"{eType} begins out of a formation for {m_eBattleType} that was paid for: ask AsksBeforeOther before");
        }

        (m_eBattleType, m_nLevelId, m_nPlanIndex) = (eType, nLevelId, nPlanIndex);
        (m_bHasData, m_bAutoMode, m_bExitConfirm, m_bEditorMode) = (true, bAuto, bExit, bEditor);
        _entered = (eType, bEditor && IsArrangingTopArenaDefence ? ETopArenaBuzhenMode.EM_Defence : ETopArenaBuzhenMode.EM_Battle);
        _activity = (Activities.GetCurrentActivityID(), SYSEquipmentSystem.Instance().m_CurModeType);

        // In a war, the close button leads back to the map, and another battle away from it.
        _asksBeforeOther = bExit || eType is EBattleType.EBT_Guild or EBattleType.EBT_Global;
        if (eType != EBattleType.EBT_Arena_PVP)
        {
            // The buff may be that of an arena opponent whose formation was left for this one.
            m_kDataBuff = null;
        }

        if (bEditor || !_rivalsToldBefore.Contains(eType))
        {
            // The enemy's side may still be that of the formation that was left.
            m_kDataBlue.Clear();
        }

        _stored.Plan = null;
        RefreshBuzhenData();
        if (!Army.IsSpecialBattle(eType))
        {
            InitNormalBuzhenWarriorDataBlue();
            if (IsMasterlevel())
            {
                InitNormalBuzhenNeutralWarriorData();
            }
        }

        Game.Instance()?.LoadBattleScene(CSVChapter.Instance().FieldOf(EnemyLevel));
    }

    /// <summary>
    /// The formation's field has been loaded. The window that arranges the top arena's defence may have closed since the
    /// formation was entered: that ends the mode and changes the plan. The army may also have been changed in the guild's yard.
    /// </summary>
    public void OnFieldLoaded()
    {
        m_eBattleType = _entered.Type;
        SYSTopArenaSystem.Instance().SetBuzhenMode(_entered.Mode);
        ReturnToActivity();

        // The window asks for the defence's plan itself.
        if (!IsArrangingTopArenaDefence && _troopsSeen != PlayerData.Changes(DataTypeIndex.DTI_Troops))
        {
            RefreshBuzhenData();
        }
    }

    /// <summary>A tip may have led the player to another activity, or to another difficulty. He fights in the one he came from.</summary>
    public void ReturnToActivity()
    {
        if (_entered.Type is EBattleType.EBT_Activity or EBattleType.EBT_GongFang or EBattleType.EBT_RichCard)
        {
            Activities.RestoreBattle(_activity.Id);
            if (ActivityType == EquipmentActivity)
            {
                SYSEquipmentSystem.Instance().m_CurModeType = _activity.Difficulty;
            }
        }
    }

    /// <summary>The formation for battles of this type, which is only saved.</summary>
    public void Arrange(EBattleType type, bool isAutomatic)
    {
        if (!AsksBeforeOther(() => Arrange(type, isAutomatic)))
        {
            EnterBuzhenScene(type, 0, isAutomatic, false, true, 0);
        }
    }

    /// <summary>
    /// Another battle, a record or a war is about to begin out of this formation, which is given up for it. Where its close
    /// button asks first, this asks too, and goes on from there. A team that waits for the player comes first.
    /// </summary>
    public bool AsksBeforeOther(Action other)
    {
        if (!IsHeld)
        {
            return false;
        }

        if (IsTeamBattleType())
        {
            SYSInfoSystem.ToastKey("Team_InField");
            return true;
        }

        if (!_asksBeforeOther)
        {
            InOwnActivity(UIBuzhenNew.TakeBack);
            return false;
        }

        InOwnActivity(() => UIBuzhenNew.AskToLeave(() =>
        {
            m_bExitConfirm = _asksBeforeOther = false;
            other();
        }));
        return true;
    }

    // The other battle may be one of an activity too, which is the current one by now and has to stay so.
    private void InOwnActivity(Action leave)
    {
        var next = Activities.GetCurrentActivityID();
        Activities.RestoreBattle(_activity.Id);
        leave();
        Activities.RestoreBattle(next);
    }

    /// <summary>Something on the field stands or marches differently from what is stored.</summary>
    public bool IsRearranged => !_stored.Troops.SequenceEqual(TroopPlaces) || !_stored.Equipment.SequenceEqual(EquipmentPlaces);

    /// <summary>Fills the red side again.</summary>
    public void RefreshBuzhenData()
    {
        var (before, troops, equipment) = (_stored, TroopPlaces, EquipmentPlaces);
        _troopsSeen = PlayerData.Changes(DataTypeIndex.DTI_Troops);
        Army.SetUnitSkillData();
        m_kDataRed.m_kListUnitSkills.Clear();
        if (Army.IsSpecialBattle(m_eBattleType))
        {
            InitSpecialBuZhenWarriorDataRed();
        }
        else
        {
            InitNormalBuzhenWarriorDataRed();
        }

        _stored = (Army.GetCurTroopData()?.planindex, TroopPlaces, EquipmentPlaces);
        if (before.Plan == _stored.Plan && !Army.IsSpecialBattle(m_eBattleType))
        {
            KeepMoved(before.Troops, troops, before.Equipment, equipment);
        }
    }

    public void ClearBuzhenData()
    {
        (m_bHasData, m_nEquipIdCount, m_kDataBuff) = (false, 0, null);
        m_kDataRed.Clear();
        m_kDataBlue.Clear();
        m_kDataNeutral.Clear();

        // No formation waits on the field any more: the ways out of the guild's yard and of a war's map lead to the town instead.
        var hub = SYSInfoSystem.Instance();
        if (SYSSceneHelp.Instance().IsInBattleScene(hub.GetLastScene()))
        {
            hub.SetLastScene((ELevel)GameGlobalData.Instance().GetLastCityMapID());
        }
    }

    public bool HasBuzhenData() => m_bHasData;

    public void SetBuzhenBattleType(EBattleType eBattleType) => m_eBattleType = eBattleType;

    public EBattleType GetBuzhenBattleType() => m_eBattleType;

    public int GetBuzhenID() => m_nLevelId;

    public int GetPlanIndex() => m_nPlanIndex;

    public int GetAreaId() => m_nExAreaID;

    public bool GetBuzhenAutoMode() => m_bAutoMode;

    public bool GetBuzhenEditorMode() => m_bEditorMode;

    public bool GetExitMode() => m_bExitConfirm;

    public void SetArenaBuffData(int buffType, string strName, string strContent) =>
        m_kDataBuff = new ArenaBuffInfo { buffType = buffType, strName = strName, strContent = strContent };

    public ArenaBuffInfo? GetArenaBuffInfo() => m_kDataBuff;

    public void SetChampionData(int nTargetPlayerID, int nChampionRegionId, int nChampionTroopIndex, int nChampionTroopZhanli)
    {
        (m_kDataChampion.nTargetPlayerID, m_kDataChampion.nChampionRegionId) = (nTargetPlayerID, nChampionRegionId);
        (m_kDataChampion.nChampionTroopIndex, m_kDataChampion.nChampionTroopZhanli) = (nChampionTroopIndex, nChampionTroopZhanli);
    }

    public TopTeamChampionData GetTopTeamChampionData() => m_kDataChampion;

    public bool IsAnySkillConfiged() => Army.GetTroopPriority(m_eBattleType, m_nPlanIndex).Exists(priority => priority != 0);

    public bool IsMasterlevel() => NamesALevel && SYSLevelSystem.Instance().IsMasterGuanQiaByLevel(m_nLevelId);

    public bool IsGlobalBosslevel() =>
        NamesALevel && CSVLevel.Instance().GetItem(m_nLevelId) is { } level
        && SYSLevelSystem.Instance().IsGlobalBossGuanQia(level.nType);

    public int GetGlobalBossCityId() =>
        CSVGlobalBossCity.Instance().m_kItems.Values.FirstOrDefault(city => city.nLevel == m_nLevelId)?.id ?? 0;

    /// <summary>An <see cref="ExWarriorType"/>; 0 outside master levels.</summary>
    public int GetExWarriorType() => MasterLevel?.arrExWarriorsType[0] ?? 0;

    public bool IsExWarrior(int csvid) => MasterLevel?.arrExWarriors.Contains(csvid) ?? false;

    /// <summary>A friend may lend a skill.</summary>
    public bool IsCanAutoFriendLevel() =>
        m_eBattleType is EBattleType.EBT_PVE or EBattleType.EBT_Challenge
            || (m_eBattleType == EBattleType.EBT_Activity && ActivityType == EquipmentActivity);

    public bool IsTeamBattleType() => m_eBattleType is EBattleType.EBT_Bandit or EBattleType.EBT_ANNIVER_Bandit;

    public float GetTeamBuZhenOffSetZ(int pos) => IsTeamBattleType() ? FormationField.SeatOffset(pos) : 0;

    public void SetGeneralTeamInfo(int nTType, OneTeam? oneTeam) =>
        (m_kGeneralTeamInfo.nTeamType, m_kGeneralTeamInfo.kMyTeam) = (nTType, oneTeam);

    public GeneralTeamInfo GetGeneralTeamInfo() => m_kGeneralTeamInfo;

    public void SetGeneralTeamMyPos(int nPos) => m_nGeneralTeamMyPos = nPos;

    public int GetGeneralTeamMyPos() => m_nGeneralTeamMyPos;

    public OneTeam? GetGeneralTeamMyTeam() => m_kGeneralTeamInfo.kMyTeam;

    public int GetGeneralTeamMyTeamType() => m_kGeneralTeamInfo.nTeamType;

    public bool IsGeneralTeamCaptain(int nPlayerID) =>
        m_kGeneralTeamInfo.kMyTeam?.kMembers?.Find(member => member.kPlayerBase?.iPlayerId == nPlayerID)?.bIsCaptain ?? false;

    public void SendInvitePlayer(int nType, int nServerID, int nPlayerID, int nPos) =>
        Send(new GameEvent { eventtype = (int)ETeamOperation.Invite, intparam = [nType, nServerID, nPlayerID, nPos] }, ProtocolType.CS_TEAM);

    public void SendLeaveTeam(int nType) =>
        Send(new GameEvent { eventtype = (int)ETeamOperation.Leave, intparam = [nType] }, ProtocolType.CS_TEAM);

    public void DisplayBattle(BattleData? battledata) => WatchRecordImmediately(battledata);

    public void WatchRecordImmediately(BattleData? battledata)
    {
        const string Advice = "请检查网络回复的战斗录像数据是否正确！";
        if (battledata is not { attack.tech: not null, defence.tech: not null })
        {
            DebugEx.LogError((battledata is null ? "战斗数据为null，无法观看录像。" : "战斗数据中科技设置为null，无法观看录像。") + Advice);
            SYSInfoSystem.ToastKey("Battle_RecordDamaged");
            return;
        }

        if (string.IsNullOrEmpty(battledata.attack.pname) || string.IsNullOrEmpty(battledata.defence.pname))
        {
            DebugEx.LogWarning("战斗数据中玩家名字为null，无法显示玩家名字。" + Advice);
        }

        SYSBattleSystem.Instance().WatchRecord(battledata, false, null, false);
    }
}
