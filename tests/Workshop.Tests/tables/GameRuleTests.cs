using Xunit;

namespace Workshop.Tests.tables;

public sealed class GameRuleTests : ChangedTables
{
    [Fact]
    public void APaidRefreshFindsOtherErrandsAtAnyPower()
    {
        Assert.Empty(new GameRuleCheck().Problems());
        Assert.Contains(new GameRuleCheck(With("CSVResProductTask", ",25001,999999,", ",25001,30000,")).Problems(),
            static problem => problem.EndsWith("only 6 errands for 999999 power, not 9", StringComparison.Ordinal));
    }

    [Fact]
    public void AStarOfWarEquipmentMakesNothingWorse() =>
        Assert.Contains(new GameRuleCheck(With("CSVEquipment", "13000|13500|14000|14500", "10000|11000|12000|13000")).Problems(),
            static problem => problem.EndsWith("attribute 2 begins at 10000, worse than the 13000 before the star", StringComparison.Ordinal));

    [Fact]
    public void AnErrandTakesAGeneralInAnyOfHisForms() =>
        Assert.Contains(new GameRuleCheck(With("CSVResProductTaskCondition", "|606", "")).Problems(),
            static problem => problem.EndsWith("Yu Sanbo, the Fourth Wave is missing", StringComparison.Ordinal));
}
