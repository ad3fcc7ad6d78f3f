namespace Client;

/// <summary>Keeps or removes cards by quality.</summary>
public class CardQualityFilter : ICardFilter
{
    public enum FILTER_TYPE { FT_ELIMINATE = 0, FT_KEEP = 1 }

    public CardQualityFilter(FILTER_TYPE eType) => Unfinished.Request();

    public void AddQuality(int nQuality) => Unfinished.Request();
    public void RunFilter(List<int> list) => Unfinished.Request();
}
