using Shared;

namespace Client;

/// <summary>Orders cards by an ability, or by what they would add of it to a commander.</summary>
public class CardAbilityComparer(ECardAbility eAbility, CardAbilityComparer.ABILITY_SORT_TYPE eType, int nChiefGuid)
    : CardComparer(ESortType.ST_AbiWuli + eAbility.Index(), (SORT_ORDER_TYPE)eType)
{
    public enum ABILITY_SORT_TYPE { ZST_BIG_IN_FRONT = 0, ZST_SML_IN_FRONT = 1 }

    private const int Percent = 100;

    public override long GetValue(int guid)
    {
        var cards = SYSCardSystem.Instance();
        var card = cards.FindOneCardForGenerator(guid);
        if (card?.Type() == (int)ECardType.CT_Res)
        {
            return new Abilities(card.GetWuli(), card.GetZhili(), card.GetBingli()).Power;
        }

        if (eAbility == ECardAbility.CA_Morale)
        {
            return (long)((card?.BattleMoraleBonus() ?? 0) * (1 + cards.CoopBonusPercent(nChiefGuid, guid)) * Percent);
        }

        return cards.GetCardAbility(guid, null, eAbility, out var value, null, nChiefGuid) ? value : 0;
    }
}
