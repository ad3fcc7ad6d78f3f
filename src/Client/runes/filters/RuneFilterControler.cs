namespace Client;

/// <summary>Answers one question about a rune.</summary>
public interface IRuneFilter
{
    bool Filter(RuneInfo rune);
}

/// <summary>Cuts a list of runes down by several filters.</summary>
public class RuneFilterControler
{
    private readonly List<Filter> m_kFilters = [];

    /// <param name="reverse">Keeps what the filter finds, in place of removing it.</param>
    public void AddFilter(IRuneFilter kRuneFilter, bool reverse) =>
        m_kFilters.Add(new Filter { f = kRuneFilter, reverse = reverse });

    public void Clear() => m_kFilters.Clear();

    public void Run(List<RuneInfo> kRunes) =>
        m_kFilters.ForEach(entry => kRunes.RemoveAll(rune => entry.f.Filter(rune) != entry.reverse));

    public class Filter
    {
        public required IRuneFilter f;
        public bool reverse;
    }
}
