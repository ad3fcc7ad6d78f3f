using Shared;

namespace Client;

/// <summary>The rune slots of a troop plan or of a rune plan, and what their runes come to.</summary>
public class RuneTroopInfo
{
    public const int Suits_Two = RuneAbilities.SmallSet;
    public const int Suits_Four = RuneAbilities.LargeSet;

    public readonly Dictionary<int, RuneInfo> dicRunesInfo = [];
    public readonly List<RuneInfo> kRunes = [];
    public readonly stValueGroup SuitAttrs = new();

    /// <summary>The passive skills of the sets that are complete enough.</summary>
    public readonly List<int> Suits = [];

    /// <summary>How many runes of each set there are.</summary>
    public Dictionary<int, int> dicSetsNum = [];

    /// <param name="runeList">Is kept, not copied.</param>
    public RuneTroopInfo(int troopIndex, List<int>? runeList)
    {
        (TroopIndex, RuneList) = (troopIndex, runeList ?? []);
        UpdateRuneInfoList();
    }

    /// <summary>-1 for the slots of a rune plan.</summary>
    public int TroopIndex { get; set; }

    /// <summary>Guids; 0 for an empty slot.</summary>
    public List<int> RuneList { get; set; }

    public List<RuneInfo> GetRuneInfoList() => kRunes;

    public Dictionary<int, RuneInfo> GetRuneInfoPosDic() => dicRunesInfo;

    public List<int> GetSuits() => Suits;

    /// <summary>All values, summed by the rows of their attributes.</summary>
    public stValueGroup GetSuitAttrs() => SuitAttrs;

    public void SetSuits(int id)
    {
        if (!Suits.Contains(id))
        {
            Suits.Add(id);
        }
    }

    public void UpdateRuneInfoList()
    {
        kRunes.Clear();
        dicRunesInfo.Clear();
        Suits.Clear();
        SuitAttrs.clear();
        foreach (var rune in RuneList.Select(SYSRuneSystem.Instance().GetOneRune).OfType<RuneInfo>())
        {
            Take(rune);
        }

        dicSetsNum = kRunes.CountBy(static rune => rune.Set).ToDictionary();
        Suits.AddRange(RuneAbilities.SetEffects(kRunes.Select(static rune => rune.Set)));
    }

    private void Take(RuneInfo rune)
    {
        if (kRunes.Contains(rune))
        {
            DebugEx.LogError($"Suits RuneGuid is repeat|Guid: {rune.Guid}");
            return;
        }

        kRunes.Add(rune);
        if (!dicRunesInfo.TryAdd(rune.Pos, rune))
        {
            DebugEx.LogError($"Suits RunePos is repeat|Guid: {rune.Guid}");
        }

        foreach (var (attribute, value) in rune.Worn().Values)
        {
            SuitAttrs.add_value_ex(attribute, value);
        }
    }
}
