using System.Numerics;
using Shared;

namespace Client;

/// <summary>The player's troops and troop plans.</summary>
public class SYSBuduiSystem : Singleton<SYSBuduiSystem>
{
    private bool m_bNeedUpdateZhanli;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public static void updateOssLog()
    {
    }

    public int GetDirty() => 0;
    public int GetUsingPlan() => 0;
    public bool HasTroop(int nTroopIndex, EBattleType eBattleType, int nPlanIndex) => false;
    public int GetChiefGUID(int nTroopIndex, EBattleType eBattleType, int nPlanIndex) => 0;
    public int GetChiefCsvID(int nTroop, EBattleType eBattleType, int nPlanIndex) => 0;
    public int GetMaxZhanliGuiIDInTroops() => 0;
    public int GetTotalBattleWarriorZhanli() => 0;
    public bool IsNeedUpdateZhanli() => m_bNeedUpdateZhanli;
    public void SetNeedUpdateZhanliFlag(bool bFlag) => m_bNeedUpdateZhanli = bFlag;
    public void CheckNeedUpdateZhanli() => Unfinished.Request();
    public bool GetRetinueList(int nTroopIndex, List<int> rGuidList) => false;

    public bool GetRetinueOpenCount(int nTroopIndex, out int nCount)
    {
        nCount = 0;
        return false;
    }

    public bool GetCardAttrs(int guid, List<int> kAttrs) => false;
    public string GetDefultPlanName(int nIndex) => "";
    public string GetTroopPlanName(int nPlanIndex, EBattleType nBattleType) => "";
    public void OnRecBattleFormationLevelData(List<int> intparam) => Unfinished.Request();
    public velmorprotocol.SCDataTroops? GetTroopData(int nPlan) => null;
    public int GetWarriorCountInTroop() => 0;
    public int GetTroopGuid(int nTroop) => 0;
    public float GetTroopWarriorMoral(int nWarriorIndex, EBattleType eBattleType, int nPlanIndex) => 0;
    public int GetWarriorAbility(int guid, ECardAbility eAbility) => 0;
    public int GetJianghunCard(EBattleType eBattleType, int nPlanIndex) => 0;
    public bool IsTroopCardJiangHun() => false;
    public bool IsSpecialBattle(EBattleType eBattleType) => false;
    public bool IsGlobalArena(EBattleType eBattleType) => eBattleType is EBattleType.EBT_GLOBAL_ARENA or EBattleType.EBT_GLOBAL_ARENA_2 or EBattleType.EBT_GLOBAL_ARENA_3;
    public int GetPathID(int nMiliType, int nZhanfa) => 1;
    public int GetLimitZhanli(int nIndex) => -1;
    public int GetMaxTroopPlanCount() => 0;
    public List<int>? GetLimitCountList(int nMaxZhanli) => null;
    public velmorprotocol.EquipmentAsset? GetEquipmentAsset() => null;
    public velmorprotocol.EquipmentAssetData? CheckHasEquipment(int nId) => null;
    public int GetBaseTypeById(int nId) => nId / 10 * 10;
    public int GetEquipmentMaxZhanli() => 0;
    public int GetDefendPlanIndex(EBattleType eBattleType) => 0;
    public void OnReqChangePlan(int nPlanIndex) => Unfinished.Request();
    public void OnReqLoadBattleTroop(EBattleType eBattleType, List<int> kOrder) => Unfinished.Request();
    public void SaveAndSend_TroopsRoleChanged(int nTroopIndex, ETroopRoles eRole, int guid) => Unfinished.Request();
    public void SaveWarItemPos(velmorprotocol.EquipmentDeployAsset? asset) => Unfinished.Request();

    public void SetUnitSkillData() => Unfinished.Request();
    public bool IsConditionEnable(int attrid, int cardGuid) => false;
    public void SetUnitSkillCondition(UnitSkillData data) => Unfinished.Request();
    public velmorprotocol.WarriorDesc? GetTroopWarrior(int nTroop, EBattleType eType, int nPlan, int nFilterType, int nFilterValue) => null;
    public List<int> GetTroopPriority(EBattleType eType, int nPlan) => [];
    public int GetTroopWarriorMiliTechId(int nTroop, EBattleType eType, int nPlan) => 0;
    public bool SaveZhanfa(int nTroop, int nZhanfa, EBattleType eType, int nPlan) => false;
    public void SetTroopWarriorSkillPriorityData(EBattleType eType, int nPlan, List<int> kPriority) => Unfinished.Request();
    public void SetTroopEquipPos(EBattleType eType, int nPlan, int nIndex, float x, float y) => Unfinished.Request();
    public void OnReqSetBattleTroop(EBattleType eType, int nPlan, int nSoulIndex) => Unfinished.Request();
    public void SaveAndSendSkillConfig(List<int> kFlags, int nSoul) => Unfinished.Request();
    public UnitSkillData? GetUnitSkillData(int nGuid) => null;
    public string GetEquipmentAttDesc(int nId, List<int> kLevels) => "";
    public string GetEquipmentAttrName(int nType) => "";
    public string GetEquipmentAttrTexName(int nType) => "";
    public List<int> GetEquipmentBaseType() => [];
    public int GetBattleFormationLevel(int id) => 0;
    public int GetBattleFormationBind(int id) => 0;
    public void InitTroopLimitZhanli() => Unfinished.Request();
    public bool WeaponIsResonance(int nGuid) => false;
    public velmorprotocol.SCDataTroops? GetPlanTroops() => null;
    public void OnReqOpenEquipment(int nId) => Unfinished.Request();
    public void OnReqUpgradeEquipment(int nId, int nPos) => Unfinished.Request();
    public void SetNewEquipment(int nId, bool bFlag) => Unfinished.Request();

    public bool GetCardRetinueWeaponBonus(int nGuid, Card? kCard, ECardAbility eAbility, bool bCurrent, out float fBonus)
    {
        fBonus = 0;
        return false;
    }

    public bool EquipMatchedWeapon(int nPos) => false;
    public int GetAllTroopSchoolSkillZhanli() => 0;
    public int SkillId(int nCardID, int nAdvLevel) => 0;
    public velmorprotocol.SCDataTroops? GetMercenaryTroopData() => null;

    public void OnRecBFData() => Unfinished.Request();
    public void OnSCPlanTroop() => Unfinished.Request();
    public void OnCurTroopChange() => Unfinished.Request();
    public void ExSaveAndSend_TroopsBuzhenInfo(List<velmorprotocol.WarriorDesc> kList) => Unfinished.Request();
    public velmorprotocol.TroopData? GetPlanTroop(int nPlan, int nIndex) => null;
    public void SetBattleTroopData(int nBattleType, List<velmorprotocol.TroopData>? listTroopData) => Unfinished.Request();
    public Vector2 RelativePos2BattlePos(Vector2 relativePos) => default;
    public Vector2 BattlePos2RelativePos(Vector2 battlePos) => default;
}
