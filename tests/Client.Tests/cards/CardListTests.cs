using velmorprotocol;
using Xunit;

namespace Client.Tests.cards;

public sealed class CardListTests : ArmyTest
{
    private const int Female = 2;

    // 1 commands, 2 is locked, 3 awakened at level 3; the gold ones have the levels 3, 7, 7, 1 and 1.
    public CardListTests()
    {
        OneCard[] cards = [General(1, Partner), General(2, Archer), General(3, Archer), General(4, Gold, 3), General(5, Gold, 7),
            General(6, Gold, 7), General(7, Gold, 1, 1), General(8, Gold)];
        (cards[1].locked, cards[2].juexingActive, cards[2].juexingExp) = (true, true, 300);
        Own(cards);
        Field(new SCDataTroops.OneTroop { commandercardguid = 1 });
    }

    [Fact]
    public void EachFilterKeepsOrRemovesByItsMode()
    {
        (ICardFilter Filter, int[] Left)[] cases =
        [
            (With(new CardQualityFilter(CardQualityFilter.FILTER_TYPE.FT_KEEP), static filter => filter.AddQuality(5)),
                [1, 2, 3]),
            (With(new CardQualityFilter(CardQualityFilter.FILTER_TYPE.FT_ELIMINATE), static filter => filter.AddQuality(5)),
                [4, 5, 6, 7, 8]),
            (With(new CardQualityFilter((CardQualityFilter.FILTER_TYPE)2), static filter => filter.AddQuality(5)),
                [1, 2, 3, 4, 5, 6, 7, 8]),
            (With(new CardLevelFilter(CardLevelFilter.Level_FILTER_TYPE.AFT_KEEP), static filter => filter.AddLevel(7)), [5, 6]),
            (With(new CardGenderFilter(), static filter => filter.SetGender(Female)), [1, 4, 5, 6, 7, 8]),
            (new CardLockedFilter(CardLockedFilter.LOCK_FILTER_TYPE.CFT_KEEP), [2]),
            (With(new CardJueXingLevelFilter(CardJueXingLevelFilter.JUEXING_LEVEL_FILTER_TYPE.SFT_KEEP),
                static filter => filter.SetJueXingLevel(3)), []),
            (With(new CardJueXingLevelFilter(CardJueXingLevelFilter.JUEXING_LEVEL_FILTER_TYPE.SFT_REMOVE),
                static filter => filter.SetJueXingLevel(3)), [1, 2, 4, 5, 6, 7, 8]),
            (With(new CardTroopIDFilter(CardTroopIDFilter.TROOP_ID_FILTER_TYPE.TIFT_KEEP),
                static filter => filter.AddTroopID(new Card(611, 1, 0, 0, 0, 0))), [2, 3]),
            (With(new CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE.UTF_REMOVE, false),
                static filter => filter.AddUsingState(ECardUsingState.CUS_Free)), [1]),
            (With(new CardTroopFilter(), static filter => filter.Set(true)), [2, 3, 4, 5, 6, 7, 8]),
            (With(new SiShengShiFilter(), static filter => filter.Set(true, 7)), [1, 2, 3, 5, 6]),
            (With(new CardDefenceTroopFilter(), static filter => filter.SetMorale(Cards.FindOneCard(1)!.SkillMorale())), [1]),
            (With(new CardDefenceTroopFilter(), static filter => filter.SetMorale(Cards.FindOneCard(1)!.SkillMorale() - 1)), []),
        ];
        Assert.All(cases, static each =>
            Assert.Equal(each.Left,
                With(new CardListGenerator(), generator => generator.AddFilterToController(each.Filter)).Run()));
    }

    [Fact]
    public void TheFirstComparerDecidesAndEqualsKeepTheirOrder()
    {
        var byLevel = new CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE.LST_BIG_IN_FRONT);
        Assert.Equal([5, 6, 4, 1, 2, 3, 7, 8], Sorted(byLevel));
        Assert.Equal([8, 7, 4, 5, 6, 1, 2, 3], Sorted(
            new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_SML_IN_FRONT),
            new CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE.LST_SML_IN_FRONT),
            new CardAdvLevelComparer(CardAdvLevelComparer.LEVEL_SORT_TYPE.LST_SML_IN_FRONT)));
        Assert.Equal([1, 3, 2, 7, 5, 6, 4, 8], Sorted(
            new CardUsingStateComparer(CardUsingStateComparer.USING_SORT_TYPE.UST_SML_IN_FRONT),
            new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, 0)));
        Assert.Equal([5, 4, 1, 2, 3, 8, 6, 7],
            Sorted(new CardSelectStateComparer(CardSelectStateComparer.SELECT_SORT_TYPE.NOTSELECTED_IN_FRONT, [6, 7]), byLevel));
    }

    [Fact]
    public void InPairsCardsStandAsTheyDoInAList()
    {
        var byAdvance = new CardAdvLevelComparer(CardAdvLevelComparer.LEVEL_SORT_TYPE.LST_BIG_IN_FRONT);
        var sorter = With(new CardSorter(), static sorter => sorter.AddDecomposeSorter());
        sorter.AddComparerFront(byAdvance);
        var list = With(new CardListGenerator(), generator => generator.SetSorter(sorter)).Run();
        Assert.Equal(7, list[0]);
        Assert.All(list.Zip(list.Skip(1)), pair => Assert.False(sorter.CompareCard(pair.First, pair.Second)));
        Assert.True(sorter.CompareCard(4, 7));
        sorter.RemoveFrontComparer();
        Assert.Equal((true, false), (sorter.CompareCard(1, 4), sorter.CompareCard(4, 1)));

        // A card that isn't there can't be told from others by its level.
        Assert.Equal((true, false), (byAdvance.Compare(4, 7, out _), byAdvance.Compare(99, 7, out _)));
        Assert.Equal((true, true, false), (CardCommonComparer.Compare(SYSCardSystem.RichKind, 1),
            CardCommonComparer.Compare(1, 2), CardCommonComparer.Compare(2, SYSCardSystem.RichKind)));
    }

    [Fact]
    public void AnAbilityIsKeptForTheNextPairAndForgottenWithTheList()
    {
        var byPower = new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, 0);
        Assert.True(byPower.Compare(4, 1, out var isBehind) && isBehind);
        CardListGenerator.AddAbilityCache(1, 0);
        Assert.Equal((true, (double)Ability(1, ECardAbility.CA_Zhanli)),
            (CardListGenerator.GetAbilityCache(1, out var kept), kept));
        Assert.Equal((false, 0), (CardListGenerator.GetAbilityCache(4, out kept), kept));
        CardListGenerator.AddAbilityCache(4, 1_000_000);
        Assert.True(byPower.Compare(4, 1, out isBehind) && !isBehind);
        new CardListGenerator().GenByList([4]);
        Assert.False(CardListGenerator.GetAbilityCache(1, out _));
    }

    [Fact]
    public void OnlyUntouchedSpareGeneralsAreProposedAsFeed() => Assert.Equal([8, 7], SYSJueXing.Instance().GetAutoSelectCard(3));

    private static List<int> Sorted(params ICardComparer[] comparers) =>
        With(new CardListGenerator(),
            generator => generator.SetSorter(With(new CardSorter(), sorter => Array.ForEach(comparers, sorter.AddComparer))))
            .Run();

    private static T With<T>(T thing, Action<T> set)
    {
        set(thing);
        return thing;
    }
}
