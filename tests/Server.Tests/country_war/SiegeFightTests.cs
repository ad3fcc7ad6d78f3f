using velmorprotocol;
using Xunit;

namespace Server.Tests.country_war;

public sealed class SiegeFightTests : IDisposable
{
    private const int City = 1;
    private const int Men = 10;
    private const int Reserves = 3;
    private const int Strength = 10_000;

    private readonly Host _host = TestHost.Start();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(12_000, 60_000, 16, 20)]
    [InlineData(5_000, 120_000, 0, 2)]
    public void TheStrongerWinsAndEverybodysDeedsAreHis(int attackers, int wall, int least, int most) => _host.World.Ask(_ =>
    {
        var won = 0;
        for (var variant = 0; variant < 20; variant++)
        {
            var (siege, outcome) = (Siege(variant, attackers, wall), SiegeFights.Fight(Siege(variant, attackers, wall)));
            won += outcome.Won ? 1 : 0;
            Assert.Equal(outcome.Deeds, SiegeFights.Fight(siege).Deeds);
            Assert.Equal((2 * Men) + Reserves, outcome.Deeds.Count);
            Assert.All(siege.fromCreatures!.Concat(siege.tarCreatures!), man => Assert.InRange(outcome.Deeds[man.playerId].Lost, 0, man.bingli));
            Assert.InRange(outcome.Wall, 0, wall);
            Assert.InRange(outcome.Deeds.Values.Sum(static deed => deed.Broken), 1, wall - outcome.Wall);
        }

        Assert.InRange(won, least, most);
    });

    private static CCBattleData Siege(int variant, int attackers, int wall) => new()
    {
        tarCityId = City,
        chengfang = wall,
        fromCreatures = Army(1000 * (variant + 1), Men, attackers),
        tarCreatures = Army(500 + (1000 * (variant + 1)), Men + Reserves, Strength),
        tarYuanjunCnt = Reserves,
    };

    private static List<CCBattleCreature> Army(int first, int count, int strength) =>
        [.. Enumerable.Range(0, count).Select(place => new CCBattleCreature { playerId = first + place, miliType = place % 3, bingli = strength, maxBingli = strength })];
}
