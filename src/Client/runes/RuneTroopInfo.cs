using Shared;

namespace Client;

/// <summary>The rune slots of a troop plan or of a rune plan.</summary>
public class RuneTroopInfo
{
    /// <summary>-1 for the slots of a rune plan.</summary>
    public int TroopIndex;

    /// <summary>Guids; 0 for an empty slot.</summary>
    public List<int> RuneList = [];

    public Dictionary<int, RuneInfo> dicRunesInfo = [];
    public List<RuneInfo> kRunes = [];
    public stValueGroup SuitAttrs = new();

    /// <summary>The passive skills of complete sets.</summary>
    public List<int> Suits = [];

    public Dictionary<int, int> dicSetsNum = [];
}
