namespace Client;

/// <summary>A saved set of runes.</summary>
public class RunePlanData
{
    private const int Nowhere = -1;

    public string planName = "";
    public int ID;
    public int sortID;

    /// <summary>The troop plan that wears it; -1 for none.</summary>
    public int troopID = Nowhere;
    public RuneTroopInfo runeInfo = new(Nowhere, [.. new int[(int)RUNE_CONST_NUM.MAX_RUNE_POS]]);

    public void SetData(int id, string name, int troopId, List<int>? runeList)
    {
        (planName, ID, sortID, troopID) = (name, id, id, troopId);
        if (runeList?.Count != runeInfo.RuneList.Count)
        {
            DebugEx.LogError("runeList count is error");
            return;
        }

        UpdateRuneList(runeList);
        UpdateInfo();
    }

    /// <summary>Takes over the guids, and tells the runes that leave the plan and those that join it.</summary>
    public void UpdateRuneList(List<int> runeList)
    {
        var (slots, runes) = (runeInfo.RuneList, SYSRuneSystem.Instance());
        for (var slot = 0; slot < slots.Count; slot++)
        {
            runes.GetOneRune(slots[slot])?.RemovePlan(ID);
            slots[slot] = runeList[slot];
            runes.GetOneRune(slots[slot])?.AddPlan(ID);
        }
    }

    public void UpdateInfo() => runeInfo.UpdateRuneInfoList();

    public string GetName() => planName;

    public void SetName(string name) => planName = name;

    /// <summary>The plan that this troop plan wears comes first.</summary>
    public void UpdateSortID(int troopId) => sortID = troopID == troopId ? -1 : ID;

    public void AddTroop(int troopId) => troopID = troopId;

    public void RemovePlanFormTroop() => troopID = Nowhere;
}
