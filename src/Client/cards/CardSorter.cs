namespace Client;

/// <summary>Sorts cards by one comparer after the other.</summary>
public class CardSorter
{
    public void AddComparer(ICardComparer kComparer) => Unfinished.Request();
    public void AddDecomposeSorter() => Unfinished.Request();
    public void Sort(List<int> list, EFilterType eType) => Unfinished.Request();
}
