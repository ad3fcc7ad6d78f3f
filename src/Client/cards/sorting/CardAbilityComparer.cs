using Shared;

namespace Client;

/// <summary>Orders cards by an ability, or by what they would add of it to a commander.</summary>
public class CardAbilityComparer : CardComparer
{
    public enum ABILITY_SORT_TYPE { ZST_BIG_IN_FRONT = 0, ZST_SML_IN_FRONT = 1 }

    private const int Percent = 100;

    private readonly ECardAbility _ability;
    private readonly int _chief;

    public CardAbilityComparer(ECardAbility eAbility, ABILITY_SORT_TYPE eType, int nChiefGuid)
        : base(ESortType.ST_AbiWuli + eAbility.Index(), (SORT_ORDER_TYPE)eType)
    {
        (_ability, _chief) = (eAbility, nChiefGuid);

        // What was kept may be another ability, or from before a card was raised.
        CardListGenerator.ClearAbilityCache();
    }

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public override long GetValue(int guid)
    {
        var card = Cards.FindOneCardForGenerator(guid);
        if (card?.Type() == (int)ECardType.CT_Res)
        {
            return new Abilities(card.GetWuli(), card.GetZhili(), card.GetBingli()).Power;
        }

        if (_ability == ECardAbility.CA_Morale)
        {
            return (long)((card?.BattleMoraleBonus() ?? 0) * (1 + Cards.CoopBonusPercent(_chief, guid)) * Percent);
        }

        return Cards.GetCardAbility(guid, null, _ability, out var value, null, _chief) ? value : 0;
    }

    /// <summary>Always decides. A card that many others are compared with is computed once.</summary>
    public override bool Compare(int nFrontGuid, int nBackGuid, out bool bCanSwap)
    {
        var (front, back) = (KeptOrComputed(nFrontGuid), KeptOrComputed(nBackGuid));
        CardListGenerator.AddAbilityCache(nBackGuid, back);
        bCanSwap = BelongsBehind(front, back);
        return true;
    }

    private double KeptOrComputed(int guid) =>
        CardListGenerator.GetAbilityCache(guid, out var kept) ? kept
        : _ability == ECardAbility.CA_Morale ? (Cards.FindOneCardForGenerator(guid)?.BattleMoraleBonus() ?? 0)
            + Cards.CoopBonusPercent(_chief, guid)
        : GetValue(guid);
}
