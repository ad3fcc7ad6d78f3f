namespace Client;

/// <summary>Puts runes in their usual order: worn ones first, then the best.</summary>
public class RuneSort
{
    private const int LevelWeight = 10_000_000, QualityWeight = 1_000_000, PositionWeight = 100_000, SetWeight = 1_000,
        GuidUnit = 100;

    private readonly HashSet<int> _worn = WornRunes.All();

    public void Sort(List<RuneInfo> kRunes, bool bReverse)
    {
        kRunes.Sort(CompareFunc);
        if (bReverse)
        {
            kRunes.Reverse();
        }
    }

    public int CompareFunc(RuneInfo r1, RuneInfo r2)
    {
        var (first, second) = (_worn.Contains(r1.Guid), _worn.Contains(r2.Guid));
        return first != second ? first ? -1 : 1
            : ((r2.GetRuneLevel() - r1.GetRuneLevel()) * LevelWeight)
                + ((r2.Quality - r1.Quality) * QualityWeight)
                + ((r1.Pos - r2.Pos) * PositionWeight)
                + ((r1.Set - r2.Set) * SetWeight)
                + (r2.Guid / GuidUnit) - (r1.Guid / GuidUnit);
    }
}
