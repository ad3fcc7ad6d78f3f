namespace Client;

/// <summary>Orders cards by their place in the card table.</summary>
public class CardIdComparer : ICardComparer
{
    public enum ID_SORT_TYPE { IST_BIG_IN_FRONT = 0, IST_SML_IN_FRONT = 1 }

    public CardIdComparer(ID_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
