namespace Client;

/// <summary>A chain of tests that a card has to pass.</summary>
public class CardFilterController
{
    public void AddFilter(ICardFilter filter) => Unfinished.Request();
    public void AddDiamondSubQualityFilter(List<int>? list) => Unfinished.Request();
    public void AddQualityFilter(List<int>? list) => Unfinished.Request();
    public void AddMiliTypeFilter(List<int>? list) => Unfinished.Request();
    public void AddAdvFilter(List<int>? list) => Unfinished.Request();
    public void AddCommonFilter(List<int>? list) => Unfinished.Request();
    public void AddCountryFilter(List<int>? list) => Unfinished.Request();
    public void AddGenderFilter(List<int>? list) => Unfinished.Request();
}
