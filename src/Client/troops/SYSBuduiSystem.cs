using Shared;

namespace Client;

/// <summary>The player's troops and troop plans.</summary>
public class SYSBuduiSystem : Singleton<SYSBuduiSystem>
{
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
    public bool IsNeedUpdateZhanli() => false;
    public void SetNeedUpdateZhanliFlag(bool bFlag) => Unfinished.Request();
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
}
