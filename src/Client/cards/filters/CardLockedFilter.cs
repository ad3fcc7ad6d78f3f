namespace Client;

/// <summary>Keeps or removes locked cards.</summary>
public class CardLockedFilter : ICardFilter
{
    public enum LOCK_FILTER_TYPE { CFT_KEEP = 0, CFT_REMOVE = 1 }

    public CardLockedFilter(LOCK_FILTER_TYPE eType) => Unfinished.Request();

    public void RunFilter(List<int> list) => Unfinished.Request();
}
