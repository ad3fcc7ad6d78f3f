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
            Assert.All(siege.fromCreatures!.Concat(siege.tarCreatures!),
                man => Assert.InRange(outcome.Deeds[man.playerId].Lost, 0, man.bingli));
            Assert.InRange(outcome.Wall, 0, wall);
            Assert.InRange(outcome.Deeds.Values.Sum(static deed => deed.Broken), 1, wall - outcome.Wall);
        }

        Assert.InRange(won, least, most);
    });

    /// <summary>Each siege has its outcome once and for all, so these numbers can't differ by chance.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(0, 2)]
    [InlineData(0, 6)]
    public void SiegesThatNobodySeesAreWonAsOftenAsIfTheyWereFought(int arm, int men) => _host.World.Ask(_ =>
    {
        var (won, odds) = (0, 0.0);
        for (var variant = 0; variant < 100; variant++)
        {
            var siege = Siege(variant, 1600 * variant / men, 60_000);
            siege.fromCreatures = siege.fromCreatures!.GetRange(arm, men);
            odds += Sieges.Odds(siege);
            won += SiegeFights.Fight(siege).Won ? 1 : 0;
        }

        Assert.InRange(won, 20, 80);
        Assert.InRange(odds, won - 10, won + 10);
    });

    /// <summary>
    /// No engine is a bad choice, since merit is paid for what one has felled and broken. Catapults do most where a city holds
    /// out, rams where it falls soon.
    /// </summary>
    [Fact]
    public void WhoeverBringsAsManyMenDoesAboutAsMuchWithAnyEngine() => _host.World.Ask(_ =>
    {
        var deeds = Enumerable.Range(0, 60).SelectMany(variant =>
        {
            var siege = variant % 2 == 0 ? Siege(variant, 7000 + (50 * variant), 60_000) : Siege(variant, 14_000, 15_000 + (300 * variant));
            var outcome = SiegeFights.Fight(siege);
            return siege.fromCreatures!.Select(man => (man.miliType, Done: outcome.Deeds[man.playerId].Killed + outcome.Deeds[man.playerId].Broken));
        }).ToLookup(static man => man.miliType, static man => man.Done);
        var means = deeds.Select(static arm => arm.Average()).Order().ToList();
        Assert.InRange(means[^1] / means[0], 1, 1.5);
        Assert.All(deeds, static arm => Assert.InRange(arm.Count(static done => done == 0), 0, arm.Count() / 5));
    });

    /// <summary>
    /// Otherwise a player who has left the map before his siege begins would earn more, or less, than one who looks on.
    /// </summary>
    [Fact]
    public void SiegesThatNobodySeesBringAsMuchAsIfTheyWereFought() => _host.World.Ask(_ =>
    {
        var (fought, decided) = (0.0, 0.0);
        for (var variant = 0; variant < 60; variant++)
        {
            var siege = Siege(variant, 4000 + (100 * variant), 15_000 + (500 * variant));
            fought += Done(siege, SiegeFights.Fight(siege));
            decided += Done(siege, Sieges.Decide(siege, new Random(variant)));
        }

        Assert.InRange(decided / fought, 0.8, 1.25);

        static double Done(CCBattleData siege, SiegeOutcome outcome) =>
            siege.fromCreatures!.Sum(man => outcome.Deeds[man.playerId].Killed + (double)outcome.Deeds[man.playerId].Broken);
    });

    /// <summary>
    /// The wall of a city just taken falls before anybody is up on his ladder. Under a strong wall many men fall first.
    /// </summary>
    [Theory]
    [InlineData(12_000, 4000, true)]
    [InlineData(6000, 120_000, false)]
    public void NobodyStormsACityWithoutAPartInItsWall(int attackers, int wall, bool wins) => _host.World.Ask(_ =>
        Assert.All(Enumerable.Range(0, 20), variant =>
        {
            var siege = Siege(variant, attackers, wall);
            var outcome = SiegeFights.Fight(siege);
            Assert.Equal(wins, outcome.Won);
            var broken = wall - outcome.Wall;
            Assert.All(siege.fromCreatures!, man => Assert.InRange(outcome.Deeds[man.playerId].Broken, broken / Men / 4, broken));
        }));

    private static CCBattleData Siege(int variant, int attackers, int wall) => new()
    {
        tarCityId = City,
        chengfang = wall,
        fromCreatures = Army(1000 * (variant + 1), Men, attackers),
        tarCreatures = Army(500 + (1000 * (variant + 1)), Men + Reserves, Strength),
        tarYuanjunCnt = Reserves,
    };

    private static List<CCBattleCreature> Army(int first, int count, int strength) =>
        [.. Enumerable.Range(0, count).Select(place =>
            new CCBattleCreature { playerId = first + place, miliType = place % 3, bingli = strength, maxBingli = strength })];
}
