using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The player's troops. This file keeps the plans. The plan in use is known twice: the player's data has it as soon as
/// the server has sent it, this system from its next frame on.
/// </summary>
public partial class SYSBuduiSystem : Singleton<SYSBuduiSystem>
{
    public const int ms_troopcount = 5;
    public const int m_nMaxTroopCountInTopTeam = 5;

    /// <summary>Plans that open with the power level.</summary>
    public const int Max_TroopPlan_Count = 5;

    /// <summary>Plans that are bought.</summary>
    public const int Max_ExTroopPlan_Count = 5;

    /// <summary>The script that keeps the battle formations.</summary>
    internal const string FormationScript = "system_battle_formation";

    private static int m_nBuduiDirtyflag;

    private readonly Dictionary<int, SCDataTroops> m_kPlanTroopData = [];
    private readonly List<int> m_kListTroopLimitZhanli = [];
    private int m_nTroopDirty = -1;
    private int m_nDirty = -1;
    private int m_nUsingPlan = -1;
    private SCDataTroops? m_kTroopData;
    private int _openTroops;

    /// <summary>How many of a plan's troops the player may fill.</summary>
    public static int OpenTroops => PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_TroopCount);

    /// <summary>The troops of the plan in use, as last sent.</summary>
    public List<SCDataTroops.OneTroop> Troops => GetCurTroopData()?.troops ?? [];

    private static int TroopChanges => PlayerData.Changes(DataTypeIndex.DTI_Troops);

    public static void updateOssLog()
    {
        if (TroopChanges != m_nBuduiDirtyflag && PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Troops) is not null)
        {
            m_nBuduiDirtyflag = TroopChanges;
        }
    }

    public void Init()
    {
        InitTroopLimitZhanli();
        InitEquipmentBaseType();
        Listen<EquipmentAsset>(ProtocolType.SC_Equipment_Asset, OnRecEquipmentAsset);
        Listen<EquipmentDeployAsset>(ProtocolType.SC_Equipment_Deploy_Info, OnRecEquipmentDeployAsset);
        Listen<GameEvent>(ProtocolType.SC_Equipment_Level_Up, OnRecEquipmentOpenResult);
        Listen<GameEvent>(ProtocolType.SC_Equipment_Attribute_Level_Up, OnRecUpgradeEquipment);
        Listen<SCLoadBattleTroop>(ProtocolType.SC_BATTLE_TROOPS_LOAD, OnRecLoadBattleTroop);
        Listen<SCChangeBattleTroopOrder>(ProtocolType.SC_BATTLE_TROOPS_CHANGE_ORDER, OnRecChangeOrderBattleTroop);
        Listen<SCCopyBattleTroop>(ProtocolType.SC_BATTLE_TROOPS_COPY, OnRecCopyBattleTroop);
        Listen<SCSetBattleTroop>(ProtocolType.SC_BATTLE_TROOPS_SET, OnRecSetBattleTroop);
        Listen<GameEvent>(ProtocolType.SC_SYSTEM_USING_PLAN, OnRecSystemDefendPlan);
    }

    public void Update()
    {
        StayInTownForNewTroop();
        if (TroopChanges == m_nTroopDirty)
        {
            return;
        }

        m_nDirty++;
        m_nTroopDirty = TroopChanges;
        m_kTroopData = GetCurTroopData();
        UpdatePlanTroopData();
    }

    // A player who has won a place for one more troop fills it before he marches on.
    private void StayInTownForNewTroop()
    {
        if (_openTroops > 0 && OpenTroops > _openTroops)
        {
            UIManager.Instance().m_kLastShowUI = FULLSCREENUI.UI_MAIN;
        }

        _openTroops = OpenTroops;
    }

    public void Exit()
    {
        m_nBuduiDirtyflag = 0;
        m_bNeedUpdateZhanli = false;
        m_kDicBattleTroop.Clear();
    }

    public void UpdatePlanTroopData()
    {
        if (m_kTroopData is not null && m_kPlanTroopData.ContainsKey(m_nUsingPlan))
        {
            m_kPlanTroopData[m_nUsingPlan] = m_kTroopData;
        }
    }

    public void OnCurTroopChange()
    {
        if (UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Battle_Formation, true))
        {
            SYSInfoSystem.ToastKey("SaveSuccess");
            ScriptMgr.Instance().CallLuaFunction(FormationScript, "response_formation_saveanduse");
        }
    }

    public void OnSCPlanTroop()
    {
        if (PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_PlanBudui) is not { } plan)
        {
            return;
        }

        m_nDirty++;
        m_nUsingPlan = plan.usingplan;
        m_kPlanTroopData[plan.planindex] = plan;
        MessageHelper.Broadcast(MessageName.MN_ChangeTroopPlan);
    }

    public int GetDirty() => m_nDirty;

    public int GetUsingPlan() => m_nUsingPlan;

    public SCDataTroops? GetTroopData(int nPlan) =>
        nPlan == m_nUsingPlan ? m_kTroopData : m_kPlanTroopData.GetValueOrDefault(nPlan);

    public SCDataTroops? GetCurTroopData() => PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops);

    public Dictionary<int, SCDataTroops> GetPlanTroops() => m_kPlanTroopData;

    /// <summary>The number of unlocked plans.</summary>
    public int GetCurPlanTroopsCount() => m_kPlanTroopData.Count;

    public SCDataTroops.OneTroop? GetPlanTroop(int nPlan, int nIndex) =>
        nIndex < OpenTroops ? m_kPlanTroopData.GetValueOrDefault(nPlan)?.troops?.ElementAtOrDefault(nIndex) : null;

    public List<int> GetBuduiCommanderGuids(int nPlan) =>
        GetTroopData(nPlan)?.troops?.ConvertAll(troop => troop.commandercardguid) ?? [];

    public string GetTroopPlanName(int nPlanIndex, EBattleType nBattleType) =>
        IsSpecialBattle(nBattleType) ? Cached(nBattleType, nPlanIndex)?.abstractTroop?.tname ?? ""
        : GetTroopData(nPlanIndex)?.planname is { Length: > 0 } name ? name
        : GetDefultPlanName(nPlanIndex + 1);

    public string GetDefultPlanName(int nIndex) => ConstString.Lan("TroopPlan") + SYSInfoSystem.Instance().GetChineseNum(nIndex);

    public void OnReqChangePlan(int nIndex) => SendNumbers(ProtocolType.CS_PLAN_TROOPS, nIndex);

    public void OnReqUnLockPlan() => Send(null, ProtocolType.CS_UNLOCK_TROOP_PLAN);

    public void OnReqChangePlanName(string strName) =>
        Send(new GameEvent { strparam = [strName] }, ProtocolType.CS_PLAN_NAME_CONFIG);

    public int GetAllTroopPlanMaxCount() => Max_TroopPlan_Count + Max_ExTroopPlan_Count;

    public int GetMaxTroopPlanCount() =>
        CSVZhanliLevel.Instance().GetItem(SYSInfoSystem.Instance().GetZhanliLevel())?.nTroopLimit ?? 0;

    /// <summary>The power level from which a plan is open; -1 when none opens it.</summary>
    public int GetLimitZhanli(int nIndex) =>
        nIndex >= 0 && nIndex < m_kListTroopLimitZhanli.Count ? m_kListTroopLimitZhanli[nIndex] : -1;

    /// <summary>How much war equipment of each kind a power allows.</summary>
    public List<int>? GetLimitCountList(int nMaxZhanli) =>
        CSVZhanliLevel.Instance().PassedBy(nMaxZhanli) is { } row
            ? [row.nEquipmentLimit1, row.nEquipmentLimit2, row.nEquipmentLimit3]
            : null;

    public void InitTroopLimitZhanli()
    {
        m_kListTroopLimitZhanli.Clear();
        var plans = 0;
        foreach (var row in CSVZhanliLevel.Instance().m_kItems.Values)
        {
            if (row.nTroopLimit > plans)
            {
                plans = row.nTroopLimit;
                m_kListTroopLimitZhanli.Add(row.id);
            }
        }
    }

    public SCDataTroops.OneTroop? GetOneTroop(int nCommanderGuid) =>
        m_kTroopData?.troops?.Find(troop => troop.commandercardguid == nCommanderGuid);

    public bool IsWarrior(int nCommanderGuid) => GetOneTroop(nCommanderGuid) is not null;

    public int GetWarriorCountInTroop() => Troops.Count(troop => troop.commandercardguid != 0);

    public int GetTroopGuid(int nTroopIndex) => Troops.ElementAtOrDefault(nTroopIndex)?.commandercardguid ?? 0;

    public int OnGetTroopIndexByCSVID(int nCSVID) =>
        m_kTroopData?.troops?.FindIndex(troop => Commander(troop)?.GetCsvId() == nCSVID) ?? -1;

    public int GetPathID(int nMiliType, int nZhanfa) => CSVZhanfa.Instance().GetItem(nZhanfa)?.nPath ?? 1;

    internal static void SendNumbers(ProtocolType id, params int[] numbers) =>
        Send(new GameEvent { intparam = [.. numbers] }, id);

    private static Card? Commander(SCDataTroops.OneTroop? troop) =>
        troop is null ? null : SYSCardSystem.Instance().FindOneCard(troop.commandercardguid);
}
