namespace Client;

/// <summary>Orders cards by where they are in use.</summary>
public class CardUsingStateComparer : ICardComparer
{
    public enum USING_SORT_TYPE { UST_BIG_IN_FRONT = 0, UST_SML_IN_FRONT = 1 }

    public CardUsingStateComparer(USING_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => (long)ECardUsingState.CUS_Free;
}
