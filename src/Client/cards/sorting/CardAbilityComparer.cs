namespace Client;

/// <summary>Orders cards by an ability.</summary>
public class CardAbilityComparer : ICardComparer
{
    public enum ABILITY_SORT_TYPE { ZST_BIG_IN_FRONT = 0, ZST_SML_IN_FRONT = 1 }

    public CardAbilityComparer(ECardAbility eAbility, ABILITY_SORT_TYPE eType, int nChiefGuid) => Unfinished.Request();

    public long GetValue(int guid) => 0;
}
