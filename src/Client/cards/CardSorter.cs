namespace Client;

/// <summary>Sorts cards by one comparer after the other.</summary>
public class CardSorter
{
    public void Sort(List<int> list) => Unfinished.Request();
}
