using System.Text;
using Shared;
using Xunit;

namespace Shared.Tests;

/// <summary>The lookups that tables offer beyond single rows.</summary>
[Collection("tables")]
public sealed class TableLookupTests
{
    [Fact]
    public void LevelsByWhatTheyNeed()
    {
        var power = Fill<CSVZhanliLevel>(CSVZhanliLevel.Release, CSVZhanliLevel.Instance, "id nZhanliLimit", "1 500",
            "2 900", "3 2000");
        Assert.Equal([0, 1, 1, 2, 3], Each(power.LevelOf, 499, 500, 899, 900, 9999));
        Assert.Equal([(0, 500), (900, 2000), (2000, 0)], Each(power.BoundsOf, 1, 1999, 2000));

        var array = Fill<CSVBattleArrayLevel>(CSVBattleArrayLevel.Release, CSVBattleArrayLevel.Instance, "id nNeedBattleGroove",
            "0 0", "1 10", "2 30");
        Assert.Equal([0, 0, 1, 2], Each(array.LevelOf, 0, 9, 29, 30));

        var tiers = Fill<CSVCupCountryFollowKingWill>(CSVCupCountryFollowKingWill.Release, CSVCupCountryFollowKingWill.Instance,
            "id nFollowCount", "0 5", "1 10", "2 20");
        Assert.Equal([null, null, 1, 2], Each(count => tiers.TierOf(count)?.id, 0, 4, 12, 20));

        var ranks = Fill<CSVCupCountryJunjieConf>(CSVCupCountryJunjieConf.Release, CSVCupCountryJunjieConf.Instance,
            "id nExpValue", "1 100", "2 300");
        Assert.Equal([1, 2, 2], Each(merit => ranks.RankOf(merit)!.id, 99, 100, 300));
    }

    [Fact]
    public void PricesAndFactorsStayAtTheirLastStep()
    {
        var books = Fill<CSVTrainingBookRefreshCost>(CSVTrainingBookRefreshCost.Release, CSVTrainingBookRefreshCost.Instance,
            "id nNum nParam1", "0 1 100", "1 3 200");
        Assert.Equal([100, 200, 200, 200], Each(books.PriceAfter, 0, 1, 2, 3));

        var plunder = Fill<CSVResProductFight>(CSVResProductFight.Release, CSVResProductFight.Instance, "id fParam",
            "0 1", "1 1.5");
        Assert.Equal([1, 1.5f, 1.5f], Each(plunder.FactorOf, 0, 1, 7));

        var guilds = Fill<CSVGuildWarRewardCoef>(CSVGuildWarRewardCoef.Release, CSVGuildWarRewardCoef.Instance,
            "id nFighting nCoef", "1 100 10000", "2 500 12000");
        Assert.Equal([0, 10000, 12000], Each(guilds.CoefficientOf, 99L, 499, 5_000_000_000));
    }

    [Fact]
    public void DailyTasksTakeTurnsInTheOrderOfTheRows()
    {
        var tasks = Fill<CSVActiveTaskDailyLevel>(CSVActiveTaskDailyLevel.Release, CSVActiveTaskDailyLevel.Instance,
            "id nDailyTaskOrder", "1 3", "2 1", "3 3", "4 2");
        var day = new DateTime(2024, 10, 4);

        Assert.Equal([2, 3, 1], Each(days => tasks.OrderOf(day.AddDays(days)), 0, 1, 2));
    }

    [Fact]
    public void EmptyEntriesAreLeftOut()
    {
        var places = Fill<CSVStrategy>(CSVStrategy.Release, CSVStrategy.Instance, "id fx0 nOperation2", "7 5 3");
        Assert.Equal([(5, 0, 0), (0, 0, 3)], places.PlacesOf(7));
        Assert.Empty(places.PlacesOf(8));

        var errands = Fill<CSVResProductTaskReward>(CSVResProductTaskReward.Release, CSVResProductTaskReward.Instance,
            "id nRewardCond1 strReward1 strReward2", "1 2 2|0|5 2|0|9");
        Assert.Equal([(2, "2|0|5")], errands.TiersOf(1));
    }

    private static IEnumerable<TOut> Each<TIn, TOut>(Func<TIn, TOut> ask, params TIn[] values) => values.Select(ask);

    // A table with the given columns filled; the others are 0.
    private static T Fill<T>(Action release, Func<T> instance, string columns, params string[] rows)
    {
        var names = columns.Split(' ').ToList();
        var fields = typeof(T).GetNestedType("Item")!.GetFields().Select(field => field.Name).ToList();
        var lines = rows.Select(row => row.Split(' '))
            .Select(cells => string.Join(',', fields.Select(field => names.IndexOf(field) is >= 0 and var at ? cells[at] : "0")));
        typeof(T).GetField("_asset")!.SetValue(null,
            Encoding.UTF8.GetBytes($"\n\n\n{string.Join(',', fields)}\n{string.Join('\n', lines)}"));
        typeof(T).GetField("IsLoaded")!.SetValue(null, true);
        release();
        return instance();
    }
}
