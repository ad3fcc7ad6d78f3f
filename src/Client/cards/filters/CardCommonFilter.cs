namespace Client;

/// <summary>Keeps or removes cards by how uncommon they are.</summary>
public class CardCommonFilter : ICardFilter
{
    public enum COMMON_FILTER_TYPE { CFT_KEEP = 0, CFT_REMOVE = 1 }

    public CardCommonFilter(COMMON_FILTER_TYPE eType) => Unfinished.Request();

    public void AddCommon(int nCommon) => Unfinished.Request();
    public void RunFilter(List<int> list) => Unfinished.Request();
}
