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
}
