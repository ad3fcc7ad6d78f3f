/*
 * Tracks which plan defends each battle type listed in _defended, the table that also supplies the
 * system limit, the display name and the order. InitDicDefendPlanData turns the table into
 * DefendTroopInfo entries, and UpdateDicDefendPlanData writes the plan in use into them. The
 * request methods only send numbers and leave the entries alone; OnRecSystemDefendPlan applies
 * what the server reports and then broadcasts the change.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The plans that fight for the player while he is away.</summary>
public partial class SYSBuduiSystem
{
    private const string NoSuchDefence = "Should not go here!";
    private const int ShiningStar = 6;

    /// <summary>
    /// The order matters: a row's place becomes nIndex and sets the order in which plans are
    /// searched and listed.
    /// </summary>
    private static readonly (EBattleType Type, ELimitIndex System, string Name)[] _defended =
    [
        (EBattleType.EBT_Arena_PVP, ELimitIndex.LI_Arena, "UI_Budui_Plan_Tip001"),
        (EBattleType.EBT_TopArena, ELimitIndex.LI_TopArena, "UI_Budui_Plan_Tip002"),
        (EBattleType.EBT_MERCENARY, ELimitIndex.LI_Bandit, "UI_Budui_Plan_Tip003"),
        (EBattleType.EBT_GLOBAL_ARENA, ELimitIndex.LI_Arena, "UI_Budui_Plan_Tip020"),
        (EBattleType.EBT_GLOBAL_ARENA_2, ELimitIndex.LI_Arena, "UI_Budui_Plan_Tip020"),
        (EBattleType.EBT_GLOBAL_ARENA_3, ELimitIndex.LI_Arena, "UI_Budui_Plan_Tip020"),
    ];

    /// <summary>
    /// Keeps insertion order, so a search by plan returns the earliest matching row of _defended.
    /// </summary>
    private readonly OrderedDictionary<int, DefendTroopInfo> m_kDicDefendPlanData = [];
    private bool m_bDefendPlanChanging;
    private int m_bCurChangeDefendBatteType = -1;

    /// <param name="bBuduiPlan">Only those that are chosen in the plan window.</param>
    public List<int> GetDefendPlanBattleTypeList(bool bBuduiPlan) =>
        [.. _defended.Where(defence => !(bBuduiPlan && IsGlobalArena(defence.Type)))
            .Select(defence => (int)defence.Type)];

    /// <summary>
    /// Array.Find yields a default tuple when no row matches, and its null Name is what tells that
    /// apart from a hit. An unlisted type logs an error and gives 0.
    /// </summary>
    public int BattleType2Syslimt(int nBattleType) =>
        Array.Find(_defended, defence => (int)defence.Type == nBattleType) is { Name: not null } found
            ? (int)found.System
            : NoDefence();

    public void InitDicDefendPlanData()
    {
        foreach (var (index, (type, system, name)) in _defended.Index())
        {
            // TryAdd leaves existing entries untouched, so repeated calls can't reset a plan that
            // was already reported.
            m_kDicDefendPlanData.TryAdd(
                (int)type,
                new() { nIndex = index, nBattleType = (int)type, nSyslimt = (int)system, strName = ConstString.Lan(name) });
        }
    }

    public void OnReqSystemDefendPlan(int nBattleType, int nPlanIndex) =>
        SendNumbers(ProtocolType.CS_SET_SYSTEM_USING_PLAN, nBattleType, nPlanIndex);

    public void OnReqSystemDefendPlan(int nBattleType, int nPlanIndex, int nPlanIndex2, int nPlanIndex3) =>
        SendNumbers(ProtocolType.CS_SET_SYSTEM_USING_PLAN, nBattleType, nPlanIndex, nPlanIndex2, nPlanIndex3);

    public void UpdateDicDefendPlanData(int nBattleType, int nUsingPlan)
    {
        // Makes sure the entries exist even if an update is the first call to arrive; after it,
        // only a type outside _defended ends in the error.
        InitDicDefendPlanData();
        if (GetDefendTroopInfo(nBattleType) is { } defence)
        {
            defence.nUsingPlan = nUsingPlan;
        }
        else
        {
            DebugEx.LogError($"GetDefendTroopInfo is null! nBattleType|{nBattleType}");
        }
    }

    public DefendTroopInfo? GetDefendTroopInfo(int nBattleType) => m_kDicDefendPlanData.GetValueOrDefault(nBattleType);

    /// <summary>
    /// Several types may share a plan, and the first in table order wins. An entry that was never
    /// updated still holds 0 and so matches plan 0.
    /// </summary>
    public DefendTroopInfo? GetDefendTroopInfoByUsingPlan(int nUsingPlan) =>
        m_kDicDefendPlanData.Values.FirstOrDefault(defence => defence.nUsingPlan == nUsingPlan);

    public int GetDefendPlanIndex(EBattleType nBattleType) => GetDefendTroopInfo((int)nBattleType)?.nUsingPlan ?? NoDefence();

    /// <summary>
    /// Null as long as the entries haven't been set up; otherwise the troops of the plan that
    /// defends EBT_MERCENARY.
    /// </summary>
    public SCDataTroops? GetMercenaryTroopData() =>
        GetDefendTroopInfo((int)EBattleType.EBT_MERCENARY) is { } defence ? GetTroopData(defence.nUsingPlan) : null;

    public bool GetDefendPlanChangingFlag() => m_bDefendPlanChanging;

    public void SetDefendPlanChangingFlag(bool bFlag) => m_bDefendPlanChanging = bFlag;

    public int GetCurChangeDefendBatteType() => m_bCurChangeDefendBatteType;

    public void SetCurChangeDefendBatteType(int nBattleType) => m_bCurChangeDefendBatteType = nBattleType;

    /// <summary>The player's cards of the highest quality.</summary>
    public List<int> CheckTroopdestiny()
    {
        var filters = new CardFilterController();
        filters.AddQualityFilter([ShiningStar]);
        var generator = new CardListGenerator();
        generator.SetFitlerController(filters);
        generator.Gen(out var cards, EFilterType.CFT_Normal);
        return cards;
    }

    private static int NoDefence()
    {
        DebugEx.LogError(NoSuchDefence);
        return 0;
    }

    private void OnRecSystemDefendPlan(GameEvent? told)
    {
        if (told?.intparam is not { } numbers)
        {
            return;
        }

        // Reads type and plan in turn, so five numbers make two updates and the odd last one is
        // dropped instead of failing on pair[1].
        foreach (var pair in numbers.Chunk(2).Where(pair => pair.Length == 2))
        {
            UpdateDicDefendPlanData(pair[0], pair[1]);
        }

        // Sent once after the last pair, so listeners read a complete state.
        MessageHelper.Broadcast(MessageName.MN_RefresfDefendPlan);
    }
}
