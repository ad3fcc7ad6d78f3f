using Shared;

namespace Client;

/// <summary>The lists and orders that several card screens ask for.</summary>
public static class CardChoices
{
    public static ICardComparer BestQualityFirst() =>
        new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_BIG_IN_FRONT);

    public static ICardComparer StrongestFirst() =>
        new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, 0);

    /// <summary>The player's generals of whom something is true, in the order in which he got them.</summary>
    public static CardListGenerator Where(Func<int, Card, bool> fits)
    {
        var generator = new CardListGenerator();
        generator.AddFilterToController(new Fitting(fits));
        return generator;
    }

    /// <summary>Keeps those that can be given up: at work nowhere, and not locked.</summary>
    /// <param name="changeRole">Only the plan in use counts, not the others.</param>
    public static CardListGenerator KeepSpare(this CardListGenerator generator, bool changeRole = false)
    {
        var free = new CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE.UFT_KEEP, changeRole);
        free.AddUsingState(ECardUsingState.CUS_Free);
        generator.AddFilterToController(free);
        generator.AddFilterToController(new GeneralsAway());
        generator.AddFilterToController(new CardLockedFilter(CardLockedFilter.LOCK_FILTER_TYPE.CFT_REMOVE));
        return generator;
    }

    public static CardListGenerator SortedBy(this CardListGenerator generator, params ICardComparer[] order)
    {
        generator.SetSorter(Sorter(order));
        return generator;
    }

    public static CardSorter Sorter(params ICardComparer[] order)
    {
        var sorter = new CardSorter();
        Array.ForEach(order, sorter.AddComparer);
        return sorter;
    }

    private sealed class Fitting(Func<int, Card, bool> fits) : ICardFilter
    {
        public void RunFilter(List<int> list) =>
            list.RemoveAll(guid => SYSCardSystem.Instance().FindOneCard(guid) is not { } card || !fits(guid, card));
    }
}
