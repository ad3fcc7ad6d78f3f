using Shared;

namespace velmorprotocol;

/// <summary>Divination state.</summary>
[Message(496)]
public sealed class SCBattleFormation
{
    [Always(1)] public int nDivine; // active divination stage (the reader uses at least 1)
    [Always(2)] public int nDivineCount; // divinations done today (subtracted from the daily free count)
    [Always(3)] public int nDivineTotalCount; // divinations done in total
}
