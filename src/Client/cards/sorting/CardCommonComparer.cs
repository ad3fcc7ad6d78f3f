namespace Client;

/// <summary>Tells rich cards from the others.</summary>
public class CardCommonComparer : ICardComparer
{
    public enum TYPE_SORT_TYPE { TST_BIG_IN_FRONT = 0, TST_SML_IN_FRONT = 1 }

    public CardCommonComparer(TYPE_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
