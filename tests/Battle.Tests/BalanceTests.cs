using BattleTrials;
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
        Assert.InRange(seconds[20], 60, 120);
        Assert.InRange(seconds[380], 60, 120);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void So_do_those_of_any_five_of_the_games_generals(int bestQuality) =>
        Assert.InRange(Fight.WithTables(() => Trial.OfEquals(Fight.Rules, bestQuality, 400)).Lasting(50, 120), 0.85, 1);

    [Fact]
    public void The_campaign_is_as_hard_as_it_shall_be() => AssertLevels(
        static () => CampaignTrial.All(Fight.Rules, 1).Where(IsSampled),
        static level =>
        {
            var wins = level.Fight().Wins;
            Assert.True(wins >= level.Aim - (level.EndsAChapter ? 0.09 : 0.07),
                $"level {level.Level.id} is won in {wins:P0} of the fights");

            // A player who has neglected his army is stopped at the chapter's end at the latest.
            Assert.True(!level.EndsAChapter || level.IsALesson || level.Fight(ownShare: 0.85f).Wins < 0.5,
                $"level {level.Level.id} stops nobody");
        });

    /// <summary>Its enemies are the campaign's: when those change, `BattleTrials road 200` sets its rates again.</summary>
    [Fact]
    public void The_rune_road_is_as_hard_as_it_shall_be() => Assert.All(
        Fight.WithTables(() =>
            CampaignTrial.Road(Fight.Rules, 1).Where(level => level.Row.id > 90 || level.Row.id % 10 == 7).ToList()),
        level => Judge(level.Trial, trial =>
        {
            var wins = trial.Fight(enemyShare: level.Row.fRate).Wins;
            Assert.True(Math.Abs(wins - trial.Aim) <= 0.07, $"level {level.Row.id} is won in {wins:P0} of the fights");
        }));

    /// <summary>They, too, are the campaign's enemies: after a change `BattleTrials companies 400` sets their powers.</summary>
    [Fact]
    public void The_armies_that_activities_put_on_the_road_are_equally_hard() => AssertLevels(
        static () => CampaignTrial.Companies(Fight.Rules, 1).Where(static level => level.Level.id % 4 == 1),
        static level => Assert.InRange(level.Fight().Wins, level.Aim - 0.12, level.Aim + 0.12));

    [Fact]
    public void Every_master_level_can_be_won_with_all_its_stars() => Assert.All(
        Fight.WithTables(() =>
            CampaignTrial.All(Fight.Rules, 1).Where(level => level.Kind == Shared.EGuanQiaType.GQ_Master).ToList()),
        level =>
        {
            var mastered = level.In(1000).Mastered;
            Assert.True(mastered >= 0.1, $"level {level.Level.id} gives six stars in {mastered:P0} of the fights");
        });

    private static void AssertLevels(Func<IEnumerable<CampaignTrial>> levels, Action<CampaignTrial> judge) =>
        Assert.All(Fight.WithTables(() => levels().ToList()), level => Judge(level, judge));

    private static void Judge(CampaignTrial level, Action<CampaignTrial> judge) =>
        Fight.Judge(200, 3000, battles => judge(level.In(battles)));

    // The first three chapters whole, the end of every chapter, and every seventh level of the rest.
    private static bool IsSampled(CampaignTrial trial) => trial.Level.id < 36 || trial.EndsAChapter || trial.Level.id % 7 == 0;

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(3, 0)]
    [InlineData(4, 0)]
    [InlineData(0, 20044)]
    public void A_rage_or_the_soul_gauge_helps_but_decides_nothing_alone(int rage, int passive)
    {
        var army = Fight.Mixed(1000);
        army[0] = army[0] with { Rage = rage, Passives = passive == 0 ? null : [passive] };
        Assert.InRange(Fight.WinRate(army, Fight.Mixed(1000), 300), 0.58, 0.9);
    }

    [Fact]
    public void So_does_every_kind_of_equipment() => Assert.All(Fight.Equipment, piece =>
    {
        // Traps lie in the enemy's way, other equipment stands beside its own troops.
        var (x, y) = piece.Key < 40000 ? (-12, 0) : (-30, 6);
        Assert.InRange(Fight.WinRate(Fight.Mixed(500), Fight.Mixed(500), 400,
            (battle, side) => piece.Value(battle, side, side == 0 ? x : -x, side == 0 ? y : -y)), 0.55, 0.85);
    });
}
