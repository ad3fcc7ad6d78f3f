namespace Client;

/// <summary>Lists the player's cards that pass the filters.</summary>
public class CardListGenerator
{
    public void SetFitlerController(CardFilterController controller) => Unfinished.Request();
    public void SetSorter(CardSorter sorter) => Unfinished.Request();

    public void Gen(out List<int> kGuidList, EFilterType eType)
    {
        kGuidList = [];
    }
}
