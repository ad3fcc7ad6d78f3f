namespace Client;

/// <summary>Keeps or removes cards by where they are in use.</summary>
public class CardUsingFilter : ICardFilter
{
    public enum USING_FILTER_TYPE { UFT_KEEP = 1, UTF_REMOVE = 2 }

    public CardUsingFilter(USING_FILTER_TYPE eType, bool bChangeRole) => Unfinished.Request();

    public void AddUsingState(ECardUsingState eState) => Unfinished.Request();
    public void RunFilter(List<int> list) => Unfinished.Request();
}
