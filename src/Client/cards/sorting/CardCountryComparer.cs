namespace Client;

/// <summary>Orders cards by country.</summary>
public class CardCountryComparer : ICardComparer
{
    public enum COUNTRY_SORT_TYPE { CST_BIG_IN_FRONT = 0, CST_SML_IN_FRONT = 1 }

    public CardCountryComparer(COUNTRY_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
