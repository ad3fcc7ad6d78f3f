using Xunit;

namespace Battle.Tests;

public sealed class BalanceTests
{
    private static Fighter[] All(int arm, int strength = 100) => [.. Enumerable.Repeat(new Fighter(arm, strength), 5)];

    [Fact]
    public void Mirrored_armies_win_half() => Assert.InRange(Fight.WinRate(Fight.Mixed(), Fight.Mixed(), 2000), 0.46, 0.54);

    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 1)]
    [InlineData(1, 0)]
    public void A_counter_beats_its_prey(int counter, int prey)
    {
        Assert.InRange(Fight.WinRate([new Fighter(counter)], [new Fighter(prey)], 300), 0.88, 1);
        Assert.InRange(Fight.WinRate(All(counter), All(prey), 100), 0.95, 1);
    }

    [Fact]
    public void The_stronger_army_usually_wins()
    {
        Assert.InRange(Fight.WinRate(Fight.Mixed(105), Fight.Mixed(), 600), 0.7, 0.95);
        Assert.InRange(Fight.WinRate(Fight.Mixed(110), Fight.Mixed(), 400), 0.93, 1);
    }

    [Theory]
    [InlineData(100)]
    [InlineData(4000)]
    public void Usual_fights_last_one_to_two_minutes(int strength)
    {
        var seconds = Enumerable.Range(1, 400).Select(seed =>
        {
            var battle = Fight.Begin(Fight.Mixed(strength), Fight.Mixed(strength), seed);
            battle.Finish();
            return battle.Round / 4;
        }).Order().ToArray();
        Assert.InRange(seconds[200], 65, 95);
        Assert.InRange(seconds[20], 55, 120);
        Assert.InRange(seconds[380], 60, 120);
    }
}
