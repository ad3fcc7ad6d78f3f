using Shared;

namespace Client;

/// <summary>Runs battles and plays their records.</summary>
public class SYSBattleSystem : Singleton<SYSBattleSystem>
{
    public bool m_bWin;
    public int m_iBattleType;
    public velmorprotocol.BattleData? m_kBattleData;
    public bool m_bIsShowChat;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public int GetBattleType() => m_iBattleType;
    public int GetCurLevelID() => -1;
    public BATTLE_CONVERSATION GetCurBattleDialogState() => BATTLE_CONVERSATION.BC_NONE;
    public bool GetModeRunning(EDllRunMode eMode) => false;
    public int GetWinStateDirtyflag() => 0;
    public CSVSkillItem? GetCSVSkill(int nSkillId, SkillType eType) => null;
    public velmorprotocol.BattleData? GetCleanBattleData() => null;
    public List<velmorprotocol.BattleInfo> GetSavedBattleData() => [];
    public void BattleDataRemoveItem(int i) => Unfinished.Request();
    public void WatchRecord(velmorprotocol.BattleData? battledata, bool bRecordCenter, List<string>? listContent, bool isCommentDisplay) => Unfinished.Request();
    public void ShowLocalBattleInfo(int iBattleID) => Unfinished.Request();
    public bool IsTeamBattleType(int type) => false;
    public List<int>? GetSideGids(ESide side) => null;
    public velmorprotocol.BattleData? GetRecordBattleData() => null;
    public velmorprotocol.BattleInfo? GetBattleData() => null;
    public int GetRoundTime() => 0;
    public bool GetAuto(bool need_check) => false;
    public void SwitchAuto(bool need_check) => Unfinished.Request();
    public bool CheckNeedShowFormation() => false;
    public List<ResData> GetBattleReward() => [];
    public void ClearBattleReward() => Unfinished.Request();
    public void OnReqEndBattle(EBattleType eType) => Unfinished.Request();
    public void AddRecentlyBattle(velmorprotocol.BattleInfo? info) => Unfinished.Request();
    public bool GetRecordCenterFlag() => false;
    public bool GetCommentDisplayStatus() => false;
    public void WatchRecordAsFight(velmorprotocol.BattleData? battledata) => Unfinished.Request();

    /// <summary>One part of a skill.</summary>
    public class SkillItem
    {
        public int id;
        public int nIndex;
        public int nTarget;
        public int nExType;
        public int nExCondition;
        public int nWeather;
        public int[] nArrEquipEffectID = new int[CSVSkill.Max_nArrEquipEffectIDIndex + 1];
        public string strFX = "";
        public float fxDelayTime;
        public int nDisplayType;
        public string sExDisplayFontPath = "";
        public float[] fDisplayColor = [];
        public int nType;
        public int nRange;
        public int nLifeRound;
        public float fSpeed;
        public float fBaseCureValue;
        public float fBaseDamageValue1;
        public float fBaseDamageValue2;
        public float fForceEffect;
        public float fIntelligenceEffect;
        public string strBrife = "";
        public string strDesc = "";
        public int nEffectType;
        public int[] nFxType = [];
    }

    /// <summary>A skill with its parts.</summary>
    public class CSVSkillItem
    {
        public int id;
        public string strName = "";
        public float fNeedMorale;
        public string strBrife = "";
        public string strDesc = "";
        public SkillItem?[] m_arrSkills = new SkillItem?[10];
        public SkillType skillType;
    }

    public SkillItem? GetSkill(int nSkillID, int nSkillIndex, SkillType type) => null;
    public int GetBattleAttrType() => 0;
    public void SetBattleAttrType() => Unfinished.Request();
    public int GetBattleCommentSwitch() => 1;
    public void SetBattleCommentSwitch() => Unfinished.Request();
    public void InitBattleComment() => Unfinished.Request();
    public List<string> GetComment() => [];
    public string GetEquipLog() => "";
    public string GetPassiveLog() => "";
    public int GetDamageLevelIndex(long damage) => 0;
    public void AddEquip(int id, EquipmentManager.Equip? eq) => Unfinished.Request();
    public void AddSkillEquip(int id, int csvid) => Unfinished.Request();

    public bool GetWarriorState(int nIndex, out bool bDead, out int nFlag1, out int nFlag2, out int nFlag3, out int nFlag4)
    {
        bDead = false;
        nFlag1 = 0;
        nFlag2 = 0;
        nFlag3 = 0;
        nFlag4 = 0;
        return false;
    }

    public CSVPassiveSkill.Item? GetCardPassiveItemByCSVID(ESide eSide, int csvid, EPassiveSkill kind) => null;
    public void GetAllDamage(ref long damage, int nController) => Unfinished.Request();

    public int GetFormationCounter(int formationId1, int formationId2) => 0;
    public List<velmorprotocol.WarriorDesc>? GetInitBattleWarrior(ESide side, velmorprotocol.BattleData? battleData) => null;
    public bool IsAreaEquipment(Warrior? w) => false;
    public void OnRecAutoFightResult() => Unfinished.Request();
    public void OnRestartBattleExtraInfo() => Unfinished.Request();
    public void Fight(velmorprotocol.BattleData? _battledata, bool isBothSideReversed, bool bEnterBattle) => Unfinished.Request();
}
