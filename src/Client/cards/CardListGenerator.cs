namespace Client;

/// <summary>Lists the player's cards that pass the filters, in the sorter's order.</summary>
public class CardListGenerator
{
    /// <summary>Abilities of cards that are compared in pairs, by guid.</summary>
    private static readonly Dictionary<int, double> _abilities = [];

    private CardFilterController? _filters;
    private CardSorter? _sorter;

    public static bool GetAbilityCache(int nGuid, out double fValue) => _abilities.TryGetValue(nGuid, out fValue);

    /// <summary>The first value of a card stays.</summary>
    public static void AddAbilityCache(int nGuid, double fValue) => _abilities.TryAdd(nGuid, fValue);

    public static void ClearAbilityCache() => _abilities.Clear();

    public void SetFitlerController(CardFilterController? controller) => _filters = controller;

    public CardFilterController? GetFitlerController() => _filters;

    public void SetSorter(CardSorter? sorter) => _sorter = sorter;

    public CardSorter? GetSorter() => _sorter;

    public void AddFilterToController(ICardFilter filter) => (_filters ??= new()).AddFilter(filter);

    /// <summary>Guids of generals, table ids of counted cards, or the former followed by the latter.</summary>
    public void Gen(out List<int> kGuidList, EFilterType eType)
    {
        var cards = SYSCardSystem.Instance();
        kGuidList = eType switch
        {
            EFilterType.CFT_Normal => cards.GetAllCardGuid(),
            EFilterType.CFT_Res => cards.GetAllResCardGuid(),
            _ => [.. cards.GetAllCardGuid(), .. cards.GetAllResCardGuid()],
        };
        Arrange(kGuidList, eType);
    }

    public List<int> Run()
    {
        Gen(out var guids, EFilterType.CFT_Normal);
        return guids;
    }

    /// <summary>Filters and sorts the caller's own guids.</summary>
    public void GenByList(List<int> list) => Arrange(list, EFilterType.CFT_Normal);

    private void Arrange(List<int> list, EFilterType type)
    {
        _filters?.Run(list, type);
        _sorter?.Sort(list, type);
        ClearAbilityCache();
    }
}
