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
    public Shared.CSVSkill.Item? GetCSVSkill(int nSkillId, SkillType eType) => null;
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

    public class SkillItem { public int nSkillID; public int nSkillIndex; public string strName = ""; public string strBrife = ""; }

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
}
