using Shared;
using Xunit;

namespace Battle.Tests;

/// <summary>What the battlefield takes for granted when it plays actions and reads the tables.</summary>
public sealed class PresentationTests
{
    private const int BatteringCharge = 2060;

    [Fact]
    public void Who_is_thrown_back_is_so_for_the_rest_of_the_round()
    {
        var battle = Fight.Begin([new Fighter(0, Skill: BatteringCharge)], [new Fighter(0)], 1);
        while (!Fight.Read(battle).Any(read => read.Action.Type == ActionType.Repel) && !battle.IsFinished)
        {
            battle.Step();
        }

        Assert.Equal([(ActionType.Repel, 1), (ActionType.Move, 0)], OfThrown());
        battle.Step();
        Assert.Equal((ActionType.Repel, 0), OfThrown()[0]);

        (int, int)[] OfThrown() =>
            [.. Fight.Read(battle).Where(read => read.Action.Actor == Fight.Blue + 1 && read.Action.Type != ActionType.SkillCast)
                .Select(read => (read.Action.Type, read.Action.Value))];
    }

    [Fact]
    public void A_rage_tells_how_long_its_states_last()
    {
        var battle = Fight.Begin([new Fighter(0, Rage: 1)], [new Fighter(0)], 1);
        while (!Fight.Read(battle).Any(read => read.Action.Type == ActionType.RageSkill) && !battle.IsFinished)
        {
            battle.Step();
        }

        var targets = Fight.Read(battle).Single(read => read.Action.Type == ActionType.RageSkill).Targets;
        Assert.Equal([(1, 60f), (Fight.Blue + 1, 0f)], targets.Select(target => (target.Id, target.Value)));
    }

    // The display type picks the banner and the state that stays on the target:
    // 1 and 6 strengthened, 2 weakened, 18 vulnerable, 3 healing, 4 burning, 8 poisoned, 17 shielded.
    [Fact]
    public void A_skill_that_lasts_shows_the_state_that_it_causes() =>
        Assert.All(Fight.WithTables(() => CSVSkill.Instance().m_kItems.Values), row =>
        {
            foreach (var (type, rounds, display) in new[]
            {
                (row.nMainType, row.nMainLifeRound, row.nMainDisplayType), (row.nSubType, row.nSubLifeRound, row.nSubDisplayType),
            }.Where(part => part.Item2 > 0))
            {
                int[] fitting = type switch
                {
                    SkillPart.Strengthen => [1, 6, 17],
                    SkillPart.Weaken => [2, 18],
                    SkillPart.Cure => [3],
                    _ => [4, 8],
                };
                Assert.True(fitting.Contains(display), $"skill {row.id} shows {display} for {rounds} rounds");
            }
        });

    // The rules get only an entry's id, and read the weather from its last two digits.
    [Fact]
    public void A_pool_brings_the_weather_that_it_names() =>
        Assert.All(Fight.WithTables(() => CSVBattleWeatherPool.Instance().m_kItems.Values),
            row => Assert.Equal(row.nWeatherId, row.id % 100));

    [Theory]
    [InlineData(0, 6)]
    [InlineData(1, 11)]
    [InlineData(2, 9)]
    public void Every_soldier_has_a_place_of_his_own_and_none_is_ahead_of_the_commander(int formation, int soldiers)
    {
        var places = Fight.WithTables(() =>
            CSVFormation.Instance().m_kItems.Values.Where(row => row.nMiliType == formation).Take(soldiers).ToList());
        Assert.Equal(soldiers, places.Where(place => place.fZ <= 0).DistinctBy(place => (place.fX, place.fZ)).Count());
        Assert.Equal(0, places.Sum(place => place.fExX), 0.01f);
    }
}
