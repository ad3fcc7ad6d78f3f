namespace Client;

/// <summary>A chain of tests that a card has to pass. A screen's empty choice adds none.</summary>
public class CardFilterController
{
    private readonly List<ICardFilter> _filters = [];

    public void AddFilter(ICardFilter filter) => _filters.Add(filter);

    public void Run(List<int> list, EFilterType eType)
    {
        SYSCardSystem.Instance().SetCurFilterType(eType);
        _filters.ForEach(filter => filter.RunFilter(list));
    }

    public void AddDiamondSubQualityFilter(List<int>? list) =>
        Add(list, new CardDiamondSubQualityFilter(CardDiamondSubQualityFilter.FILTER_TYPE.FT_KEEP),
            static filter => filter.AddDiamondSubQuality);

    public void AddQualityFilter(List<int>? list) =>
        Add(list, new CardQualityFilter(CardQualityFilter.FILTER_TYPE.FT_KEEP), static filter => filter.AddQuality);

    public void AddMiliTypeFilter(List<int>? list) =>
        Add(list, new CardMilitypeFilter(CardMilitypeFilter.MILI_FILTER_TYPE.MFT_KEEP), static filter => filter.AddMilitype);

    public void AddAdvFilter(List<int>? list) =>
        Add(list, new CardAdvLevelFilter(CardAdvLevelFilter.ADV_FILTER_TYPE.AFT_KEEP), static filter => filter.AddAdvLevel);

    public void AddCommonFilter(List<int>? list) =>
        Add(list, new CardCommonFilter(CardCommonFilter.COMMON_FILTER_TYPE.CFT_KEEP), static filter => filter.AddCommon);

    public void AddCountryFilter(List<int>? list) =>
        Add(list, new CardCountryFilter(CardCountryFilter.COUNTRY_FILTER_TYPE.CFT_KEEP), static filter => filter.AddCountry);

    /// <param name="list">The one gender to be removed; a choice of both removes none.</param>
    public void AddGenderFilter(List<int>? list) =>
        Add(list is [_] ? list : null, new CardGenderFilter(), static filter => filter.SetGender);

    private void Add<T>(List<int>? chosen, T filter, Func<T, Action<int>> choose) where T : ICardFilter
    {
        if (chosen is { Count: > 0 })
        {
            chosen.ForEach(choose(filter));
            AddFilter(filter);
        }
    }
}
