using Xunit;

namespace Workshop.Tests.tables;

/// <summary>Compares what the tables give, charge and promise.</summary>
public sealed class EconomyTests : ChangedTables
{
    [Theory]
    [InlineData("CSVResources", ",200,69,", ",200,169,", "200|69 is charged, but CSVResources has no name and picture for it")]
    [InlineData("CSVSMarketItem", "205,55,0,", "205,202,215,", "202|215 is given, but nothing uses it")]
    [InlineData("CSVSMarketItem", ",208,101,", ",208,999,", "208|999 is given, but CSVResources has no name and picture for it")]
    [InlineData("CSVRebelfateLotteryList", ",210,611,", ",210,605,", "210|605 is given, but no general's next form uses it")]
    [InlineData("CSVResources", ",28|0|0|0|0,", ",0|0|0|0|0,", "names no place that gives Fishing Crate")]
    [InlineData("CSVMailAttachment", ",42,0,", ",5,0,", "source 7 doesn't give Guild War Coin")]
    [InlineData("CSVResources", ",14|33|0|0|0,", ",33|0|0|0|0,", "none of the markets that its tip names has 52|72")]
    [InlineData("CSVActivityMajor", ",35|0|100,", ",26|0|1,", "Guild War brings no Gold Tally")]
    [InlineData("CSVPhaseReward", ",105|205|", ",105|102|", "nothing gives Reed Frame")]
    [InlineData("CSVSMarketItem", "140,2,0,6000,0,5,0,60,", "140,2,0,6000,0,5,0,90,", "General Souls costs less at")]
    [InlineData("CSVSMarketItem", "108,3,0,30,0,5,0,25,", "108,3,0,30,0,5,0,50,", "Orders costs less at content/tables/CSVShop")]
    [InlineData("CSVGiftPackage", ",800,1,1,2|0|80000,28", ",1800,1,1,2|0|80000,28", "its contents cost only 883 elsewhere")]
    [InlineData("CSVLotteryGroupNew", ",1,520,", ",1,519,", "nobody can get Ah Ying")]
    public void AFaultIsFound(string table, string right, string wrong, string expected) =>
        Assert.Contains(new EconomyCheck(With(table, right, wrong)).Problems(),
            problem => problem.Contains(expected, StringComparison.Ordinal));
}
