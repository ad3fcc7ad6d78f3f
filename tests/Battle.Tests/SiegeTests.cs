using Xunit;

namespace Battle.Tests;

public sealed class SiegeTests
{
    private const string Army = "0001112220";

    [Theory]
    [InlineData(60000, 10000, 0.7, 1)]
    [InlineData(60000, 9000, 0, 0.2)]
    [InlineData(70000, 11000, 0.85, 1)]
    public void A_city_falls_to_who_is_strong_enough(int wall, int attackers, double least, double most) =>
        Assert.InRange(WinRate(variant => City(variant, wall, attackers)), least, most);

    [Fact]
    public void On_open_ground_the_equal_win_half_and_the_stronger_usually()
    {
        Assert.InRange(WinRate(variant => Ground(variant, 10000)), 0.35, 0.65);
        Assert.InRange(WinRate(variant => Ground(variant, 10700)), 0.85, 1);
    }

    [Fact]
    public void The_news_add_up_and_name_only_troops_that_exist()
    {
        for (var variant = 0; variant < 40; variant++)
        {
            var (siege, other) = (City(variant, 130000, 10000), City(variant, 130000, 10000));
            var strength = new Dictionary<(int Side, int Index), int>();
            int result;
            do
            {
                result = siege.Poll(5000);
                Assert.Equal(result, other.Poll(5000));
                while (siege.TryNext(out var news))
                {
                    Assert.True(other.TryNext(out var same) && same == news, "the same calls give the same siege");
                    Follow(news, strength);
                }
            }
            while (result == SiegeBattle.StillFighting);

            Assert.Equal(siege.WallLeft, strength[(1, 10)]);
            Assert.Equal(siege.StrengthLeft(0), strength.Where(troop => troop.Key.Side == 0).Sum(troop => troop.Value));
            Assert.Equal(result, siege.Poll(5000));
            Assert.False(siege.TryNext(out _));
        }
    }

    [Fact]
    public void A_players_merit_counts_the_excess_less()
    {
        var siege = City(1, 110000, 10000);
        while (siege.Poll(5000) == SiegeBattle.StillFighting)
        {
        }

        var (troops, wall, merit) = siege.ResultOf(1, 0, 0, 0);
        Assert.Equal((troops + wall) / 10, merit);
        Assert.Equal(((troops + wall) / 2 + ((troops + wall) / 4)) / 10.0,
            siege.ResultOf(1, (troops + wall) / 2, 0.5f, 0).Merit, 2.0);
        Assert.Equal(merit * 1.5, siege.ResultOf(1, 0, 0, 0.5f).Merit, 2.0);
        Assert.Equal((0, 0, 0), siege.ResultOf(777, 0, 0, 0));
    }

    [Fact]
    public void A_siege_without_troops_ends_at_once()
    {
        Assert.Equal(1, new SiegeBattle().Poll(5000));
        var siege = new SiegeBattle();
        Assert.False(siege.AddTroop(0, 1, 99, 1, 1, 0, 0));
        Assert.False(siege.AddTroop(0, 1, SiegeType.Ladder, 1, 1, 0, 0));
        siege.SetWall(float.NaN, float.PositiveInfinity, int.MinValue, int.MaxValue);
        Assert.True(siege.AddTroop(0, 1, 0, int.MaxValue, int.MaxValue, int.MinValue, 0));
        Assert.True(siege.AddTroop(1, 2, 0, int.MaxValue, int.MaxValue, int.MaxValue, 0));
        var polls = 0;
        while (siege.Poll(5000) == SiegeBattle.StillFighting)
        {
            polls++;
        }

        Assert.InRange(polls, 1, 5000);
    }

    private static double WinRate(Func<int, SiegeBattle> make)
    {
        var wins = 0;
        for (var variant = 0; variant < 200; variant++)
        {
            var siege = make(variant);
            int result;
            while ((result = siege.Poll(5000)) == SiegeBattle.StillFighting)
            {
            }

            wins += result == 0 ? 1 : 0;
        }

        return wins / 200.0;
    }

    private static SiegeBattle City(int variant, int wall, int attackers)
    {
        var siege = new SiegeBattle();
        siege.SetWall(-6, 0, 12, 220);
        for (var place = 0; place < Army.Length; place++)
        {
            var type = Army[place] - '0';
            var (x, z) = (type == 1 ? 120 : 90, -90 + (180 * place / 9));
            siege.AddTroop(0, 1 + (variant * 10) + place, type, attackers, attackers, x, z);
            var (engineX, engineZ) = SiegeBattle.EngineOf(x, z, type);
            siege.AddTroop(0, 0, type + 3, 0, 0, engineX, engineZ);
        }

        Line(siege, type => type == 2 ? -30 : -6, 10000, 26);
        siege.AddTroop(1, 0, SiegeType.Wall, wall, wall, -6, 0);
        for (var reserve = 0; reserve < 3; reserve++)
        {
            siege.AddTroop(2, 200, reserve, 10000, 10000, 0, 0);
        }

        return siege;
    }

    private static SiegeBattle Ground(int variant, int attackers)
    {
        var siege = new SiegeBattle();
        for (var place = 0; place < Army.Length; place++)
        {
            siege.AddTroop(0, 1 + (variant * 10) + place, Army[place] - '0', attackers, attackers, Army[place] == '1' ? 120 : 90,
                -90 + (180 * place / 9));
        }

        Line(siege, type => type == 1 ? -120 : -90, 10000, 0);
        return siege;
    }

    private static void Line(SiegeBattle siege, Func<int, int> x, int strength, int gate)
    {
        for (var place = 0; place < Army.Length; place++)
        {
            var (type, z) = (Army[place] - '0', -90 + (180 * place / 9));
            siege.AddTroop(1, 100, type, strength, strength, x(type), Math.Abs(z) < gate ? (z < 0 ? -gate : gate) : z);
        }
    }

    private static void Follow(SiegeEvent news, Dictionary<(int Side, int Index), int> strength)
    {
        if (strength.Count == 0)
        {
            for (var place = 0; place < 10; place++)
            {
                (strength[(0, 2 * place)], strength[(1, place)]) = (10000, 10000);
            }

            strength[(1, 10)] = 130000;
        }

        switch (news.State)
        {
            case SiegeState.Attack:
                strength[(1 - news.Side, news.P1)] -= news.P2;
                break;
            case SiegeState.Born:
                strength[(news.Side, news.Index)] = news.P1;
                break;
            case SiegeState.Dead when news.Side == 1 || news.Index % 2 == 0:
                Assert.Equal(0, strength[(news.Side, news.Index)]);
                break;
        }

        Assert.InRange(news.Index, 0, news.State == SiegeState.Attack ? 100 : 19);
    }
}
