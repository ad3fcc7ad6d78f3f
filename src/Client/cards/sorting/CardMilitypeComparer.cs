namespace Client;

/// <summary>Orders cards by the kind of their troops.</summary>
public class CardMilitypeComparer : ICardComparer
{
    public enum MILITYPE_SORT_TYPE { MST_BIG_IN_FRONT = 0, MST_SML_IN_FRONT = 1 }

    public CardMilitypeComparer(MILITYPE_SORT_TYPE eType) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
