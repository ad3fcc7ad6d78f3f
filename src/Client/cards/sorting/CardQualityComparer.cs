namespace Client;

/// <summary>Orders cards by quality.</summary>
public class CardQualityComparer : ICardComparer
{
    public enum QUALITY_SORT_TYPE { QST_BIG_IN_FRONT = 0, QST_SML_IN_FRONT = 1 }

    public CardQualityComparer(QUALITY_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
