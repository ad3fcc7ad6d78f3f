using Shared;
using Xunit;

namespace Workshop.Tests.texts;

public sealed class PromiseTests
{
    private static readonly PromiseCheck _check = new();

    /// <summary>A line here names a text that promises something else than the tables hold.</summary>
    [Fact]
    public void TextsTellWhatTheTablesHold() => Assert.Empty(_check.Problems());

    [Theory]
    [InlineData("a\tThe Dispatch Shop sells gold tallies.\t", 0)]
    [InlineData("a\tSpend renown in the Dispatch Shop.\t", 0)]
    [InlineData("a\tThe Dispatch Shop sells silver keys.\t", 1)]
    [InlineData("a\tThe Night Market is open. Silver keys are elsewhere.\t", 0)]
    [InlineData("UI_Weapon_GoDispatch\tThe Guild Shop sells {0}.\t", 7)]
    [InlineData("a\tA battle costs [ArenaRules.ChancePrice] diamonds.\t", 0)]
    [InlineData("a\tA battle costs {0} diamonds.\t", 0)]
    [InlineData("a\tThere are 1,500 diamonds in it.\t", 1)]
    [InlineData("a\tAn attack costs a battle order.\t", 1)]
    public void ABrokenPromiseIsFound(string line, int faults) => Assert.Equal(faults, _check.Faults(line).Count());

    [Theory]
    [InlineData("Sold in the Friendship Shop.", 0)]
    [InlineData("Won at the village fair.", 1)]
    [InlineData("Sold in the Arena Shop.", 2)]
    public void APortraitNamesItsMarket(string story, int faults) =>
        Assert.Equal(faults, _check.Faults(new CSVAvatar.Item { id = 107, strOpenDesc = story }).Count());
}
