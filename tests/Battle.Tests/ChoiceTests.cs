using BattleTrials;
using Xunit;

namespace Battle.Tests;

/// <summary>What a player can choose is worth its price.</summary>
public sealed class ChoiceTests
{
    [Fact]
    public void Force_intelligence_and_troops_are_worth_their_price() => Assert.All([3, 4, 5, 6], quality =>
    {
        var (force, intelligence, troops) = Fight.WithTables(() => new ChoiceTrial(Fight.Rules, 2000).Values(quality));
        Assert.InRange(force, 3.5, 8.5);
        Assert.InRange(intelligence, 2, 6);
        Assert.InRange(troops, 3.5, 8.5);
    });

    [Fact]
    public void An_army_of_all_three_arms_holds_its_own() => Assert.InRange(
        Fight.WithTables(() => ChoiceTrial.Mixtures.Where(static arms => arms.Distinct().Count() == 3)
            .Average(new ChoiceTrial(Fight.Rules, 150).AgainstOthers)), 0.45, 0.55);

    /// <param name="rivals">The other tactics that the same troops may march by.</param>
    [Theory]
    [InlineData(1, new[] { 2 }, "spears", "archers")]
    [InlineData(1, new[] { 8 }, "spears", "cavalry")]
    [InlineData(2, new[] { 1 }, "spears", "cavalry")]
    [InlineData(8, new[] { 1 }, "spears", "archers")]
    [InlineData(3, new[] { 4 }, "archers", "archers")]
    [InlineData(4, new[] { 3 }, "archers", "spears")]
    [InlineData(5, new[] { 6, 7, 9 }, "riders on the left", "archers")]
    [InlineData(6, new[] { 5, 7, 9 }, "riders on the left", "cavalry")]
    [InlineData(7, new[] { 5, 6, 9 }, "riders on the right", "cavalry")]
    [InlineData(9, new[] { 5, 6, 7 }, "riders on the left", "spears and cavalry")]
    public void Each_tactic_is_the_best_one_against_something(int best, int[] rivals, string own, string foe)
    {
        var (_, arm, arms) = ChoiceTrial.Marchers.First(marchers => marchers.Name == own);
        Fight.Judge(1000, 8000, battles =>
        {
            var wins = Fight.WithTables(() => new ChoiceTrial(Fight.Rules, battles)
                .Tactics(arm, arms, ChoiceTrial.Foes.First(other => other.Name == foe).Arms));
            Assert.All(rivals, rival =>
                Assert.True(wins[best] > wins[rival], $"{wins[best]:P1}, rival {rival} {wins[rival]:P1}"));
        });
    }

    [Fact]
    public void No_skill_costs_more_than_it_gives_or_decides_a_battle() => Assert.All(
        Fight.WithTables(() => ChoiceTrial.Skills().Where(static skill => skill.Key % 10 is 0 or 3).ToList()),
        skill =>
        {
            // In 300 battles chance moves the worth by a percent; what looks bad there is tried in more.
            var worth = Worth(300);
            Assert.InRange(worth is < -1.2 or > 5 ? Worth(8000) : worth, -1.5, 5);

            double Worth(int battles) => Fight.WithTables(() => new ChoiceTrial(Fight.Rules, battles).Skill(skill));
        });

    [Fact]
    public void Who_heeds_the_adviser_wins_the_early_lessons_and_nobody_else() =>
        Assert.All(Fight.WithTables(() => CampaignTrial.Lessons.ToList()), level =>
        {
            Assert.InRange(Wins(true), 0.9, 1);
            Assert.InRange(Wins(false), 0, 0.4);

            double Wins(bool heeded) =>
                Fight.WithTables(() => new CampaignTrial(Fight.Rules, level, 200, heeded: heeded).Fight().Wins);
        });

    [Fact]
    public void Whoever_heeds_the_game_wins_no_less_than_before()
    {
        Assert.All(Fight.WithTables(static () => ChoiceTrial.Advice), static advice =>
            Assert.InRange(Fight.WithTables(() => new ChoiceTrial(Fight.Rules, 600).Heeding(advice.Heed)), 0.47, 1));
        Assert.All(Fight.WithTables(static () => ChoiceTrial.Companions.ToList()), static advised =>
            Fight.Judge(100, 1000, battles => Assert.InRange(
                Fight.WithTables(() => new ChoiceTrial(Fight.Rules, battles).With(advised.General, advised.Companions)), 0.4, 1)));
    }

    [Fact]
    public void No_set_of_runes_beats_all_others() => Fight.Judge(300, 3000, static battles =>
        Assert.All(Fight.WithTables(() => new ChoiceTrial(Fight.Rules, battles).RuneSets()),
            static set => Assert.InRange(set.Value, 0.35, 0.62)));

    [Fact]
    public void Who_lets_only_his_best_general_cast_gains_little() => Assert.InRange(
        Fight.WithTables(() => (from quality in Enumerable.Range(3, 4)
                                from army in Enumerable.Range(0, 12)
                                select new ChoiceTrial(Fight.Rules, 120).OneCaster(quality, army)).Average()), 0, 0.62);
}
