using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The saved sets of runes.</summary>
public class SYSRunePlan : Singleton<SYSRunePlan>
{
    private const int NotWorn = -1;

    public readonly int m_nMaxPlanCount = RuneRules.MostPlans;

    private readonly List<RunePlanData> m_lPlanDataList = [];

    // Answers don't say which plan they mean: it is that of the latest request.
    private RunePlanData? m_kCurrentData;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_RUNE_SUIT_SAVE, OnUpdatePlan);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_RUNE_SUIT_APPLY, OnApplyPlan);
    }

    /// <summary>Takes over all plans; their ids are their places in the list.</summary>
    public void OnSyncSuits(List<RuneSuit>? suits)
    {
        // The runes would go on naming plans that are gone. The plans stay as they are: one may just be on its way to be saved.
        m_lPlanDataList.ForEach(static plan =>
            plan.runeInfo.RuneList.ForEach(guid => Runes.GetOneRune(guid)?.RemovePlan(plan.ID)));
        m_lPlanDataList.Clear();
        foreach (var (id, suit) in (suits ?? []).Index())
        {
            var plan = new RunePlanData();
            plan.SetData(id, suit.strName ?? "", suit.iTroopID, suit.iGuid);
            m_lPlanDataList.Add(plan);
        }

        MessageHelper.Broadcast(MessageName.MN_RunePlanRefresh);
    }

    /// <summary>The plan that the troop plan in use wears comes first.</summary>
    public List<RunePlanData> GetAllRunePlan()
    {
        foreach (var plan in m_lPlanDataList)
        {
            plan.UpdateInfo();
            plan.UpdateSortID(Army.GetUsingPlan());
        }

        m_lPlanDataList.Sort(static (a, b) => a.sortID.CompareTo(b.sortID));
        return m_lPlanDataList;
    }

    public RunePlanData? GetPlanFormTroopID(int troopId) => m_lPlanDataList.Find(plan => plan.troopID == troopId);

    public bool CheckRunePlanAppliedInTroop(int troopId) => GetPlanFormTroopID(troopId) is not null;

    public string GetTroopPlanName(int troopID) => GetPlanFormTroopID(troopID)?.planName ?? ConstString.Lan("UI_Rune_Plan_None");

    public RunePlanData? GetPlanFormID(int id) => m_lPlanDataList.FindLast(plan => plan.ID == id);

    public int GetTroopPosInPlan(RunePlanData plan, int guid) =>
        Runes.GetOneRune(guid) is { } rune && plan.runeInfo.RuneList.Contains(guid) ? rune.Pos : NotWorn;

    /// <summary>A plan no longer counts as worn when the troop plan wears other runes than its own.</summary>
    public void RevisedListData(int troopId)
    {
        var worn = Runes.GetRuneTroopInfo(troopId)?.RuneList ?? [];
        if (GetPlanFormTroopID(troopId) is { } plan
            && (plan.runeInfo.RuneList.Count != worn.Count || !plan.runeInfo.RuneList.TrueForAll(worn.Contains)))
        {
            plan.RemovePlanFormTroop();
        }
    }

    /// <summary>The first troop plan that wears any of the runes; -1 for none.</summary>
    public int CheckRuneIsInOtherTroop(RuneTroopInfo data) => Runes.GetAllRuneTroopInfo()
        .Find(troop => troop.RuneList.Exists(guid => guid != SYSRuneSystem.INVALID_GUID && data.RuneList.Contains(guid)))
        ?.TroopIndex ?? NotWorn;

    public void ApplyPlan(RunePlanData data)
    {
        var (wearer, user) = (CheckRuneIsInOtherTroop(data.runeInfo), Army.GetUsingPlan());
        var question = wearer == NotWorn || wearer == user
            ? ConstString.Lan("UI_Rune_Plan_Notice6")
            : ConstString.LanFormat("UI_Rune_Plan_Notice7", Army.GetTroopPlanName(wearer, 0), Army.GetTroopPlanName(user, 0));
        UIManager.Instance().ShowConfirmAskUI(question, () => ApplyConfirm(data), null);
    }

    public void ApplyConfirm(RunePlanData data) => Request(ITEM_OP_TTYPE.EITEM_SUIT_APPLY, data, data.ID);

    /// <summary>Puts a rune into a position of a plan that is being edited, or 0 to empty it.</summary>
    public void EditPlan(int pos, int guid, RunePlanData data)
    {
        var slots = data.runeInfo.RuneList;
        var slot = slots.IndexOf(data.runeInfo.dicRunesInfo.GetValueOrDefault(pos)?.Guid ?? SYSRuneSystem.INVALID_GUID);

        // Without a free slot, one whose rune is gone gives way.
        slot = slot >= 0 ? slot : slots.FindIndex(static held => Runes.GetOneRune(held) is null);
        if (slot >= 0)
        {
            slots[slot] = guid;
            data.UpdateInfo();
        }
    }

    public void SavePlan(RunePlanData data)
    {
        var (slots, byPosition) = (data.runeInfo.RuneList, data.runeInfo.dicRunesInfo);
        for (var slot = 0; slot < slots.Count; slot++)
        {
            slots[slot] = byPosition.GetValueOrDefault(slot + 1)?.Guid ?? SYSRuneSystem.INVALID_GUID;
        }

        Request(ITEM_OP_TTYPE.EITEM_SUIT_SAVE, data, [data.ID, data.troopID, .. slots], data.planName);
    }

    public void DeletePlan(RunePlanData data) => Request(ITEM_OP_TTYPE.EITEM_SUIT_DELETE, data, data.ID);

    private void Request(ITEM_OP_TTYPE operation, RunePlanData data, params int[] numbers) =>
        Request(operation, data, numbers, null);

    private void Request(ITEM_OP_TTYPE operation, RunePlanData data, int[] numbers, string? name)
    {
        var request = SYSRuneSystem.Operation(operation, numbers);
        request.strparam = name is null ? null : [name];
        Send(request, ProtocolType.CS_RUNE_OP_REQ);
        m_kCurrentData = data;
    }

    private void OnUpdatePlan(int iMsgType, Stream kStream)
    {
        if (m_kCurrentData is not { } saved)
        {
            return;
        }

        var plan = GetPlanFormID(saved.ID);
        if (plan is null)
        {
            m_lPlanDataList.Add(plan = new RunePlanData());
        }

        plan.SetData(saved.ID, saved.planName, saved.troopID, saved.runeInfo.RuneList);
        RevisedListData(saved.troopID);
        MessageHelper.Broadcast(MessageName.MN_RunePlanRefresh);
    }

    private void OnApplyPlan(int iMsgType, Stream kStream)
    {
        GetPlanFormTroopID(Army.GetUsingPlan())?.RemovePlanFormTroop();
        if (m_kCurrentData is null || GetPlanFormID(m_kCurrentData.ID) is not { } plan)
        {
            DebugEx.LogError("applyID is error");
            return;
        }

        plan.AddTroop(Army.GetUsingPlan());
        MessageHelper.Broadcast(MessageName.MN_RunePlanRefresh);
    }
}
