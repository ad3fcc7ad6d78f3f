namespace Client;

/// <summary>Finds the runes whose number of one kind is among those given.</summary>
public abstract class RuneNumberFilter(params IEnumerable<int> types) : IRuneFilter
{
    protected readonly Dictionary<int, bool> m_arrTypes = types.Distinct().ToDictionary(static type => type, static _ => true);

    public virtual bool Filter(RuneInfo rune) => m_arrTypes.ContainsKey(NumberOf(rune));

    protected abstract int NumberOf(RuneInfo rune);
}

public class RuneGuidFilter(params IEnumerable<int> guids) : RuneNumberFilter(guids)
{
    protected override int NumberOf(RuneInfo rune) => rune.Guid;
}

public class RuneSetTypeFilter(params IEnumerable<int> sets) : RuneNumberFilter(sets)
{
    protected override int NumberOf(RuneInfo rune) => rune.Set;
}

public class RunePosFilter(params IEnumerable<int> positions) : RuneNumberFilter(positions)
{
    protected override int NumberOf(RuneInfo rune) => rune.Pos;
}

public class RuneQuailtyFilter(params IEnumerable<int> qualities) : RuneNumberFilter(qualities)
{
    protected override int NumberOf(RuneInfo rune) => rune.Quality;
}

/// <summary>Finds the runes that any troop plan wears.</summary>
public class RuneTroopFilter : IRuneFilter
{
    // Taken once: a list of hundreds would ask every plan about each of them.
    private readonly HashSet<int> _worn = WornRunes.All();

    public bool Filter(RuneInfo rune) => _worn.Contains(rune.Guid);
}

public class RuneLockFilter : IRuneFilter
{
    public bool Filter(RuneInfo rune) => rune.Locked;
}

/// <summary>Finds the runes of a plan, also those that come into it later.</summary>
public class RunePlanFilter(List<int> slots) : IRuneFilter
{
    private readonly List<int> m_kList = slots;

    public bool Filter(RuneInfo rune) => m_kList.Contains(rune.Guid);
}

internal static class WornRunes
{
    public static HashSet<int> All() =>
        [.. SYSBuduiSystem.Instance().GetPlanTroops().Keys.SelectMany(static plan =>
            SYSBuduiSystem.Instance().GetTroopData(plan)?.rune ?? [])];
}
