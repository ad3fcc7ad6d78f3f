namespace Client;

/// <summary>Keeps or removes cards by advance level.</summary>
public class CardAdvLevelFilter : ICardFilter
{
    public enum ADV_FILTER_TYPE { AFT_KEEP = 0, AFT_REMOVE = 1 }

    public CardAdvLevelFilter(ADV_FILTER_TYPE eType) => Unfinished.Request();

    public void AddAdvLevel(int nAdvLevel) => Unfinished.Request();
    public void RunFilter(List<int> list) => Unfinished.Request();
}
