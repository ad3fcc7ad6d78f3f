namespace Client;

/// <summary>Removes the cards that it names.</summary>
public class CardGuidFilter : ICardFilter
{
    private readonly HashSet<int> _guids = [];

    public void AddGuid(int nGuid) => _guids.Add(nGuid);
    public void RunFilter(List<int> list) => list.RemoveAll(_guids.Contains);
}
