using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.country_war;

/// <summary>What the war offers to choose, to order or to buy changes it: each case is the same war with and without.</summary>
public sealed class WarChoiceTests
{
    private const int Bots = 100;
    private const int Drums = 1;
    private const int Levy = 2;

    public enum Choice
    {
        Catapult,
        Ram,
        HeldCity,
        Drums,
        Levy,
        Raid,
        Fortification,
        DefenceMark,
        AttackMark,
        BotMarshal,
        BotChancellor,
        LeastTroops,
        GuildFlag,
    }

    [Theory]
    [InlineData(Choice.Catapult)]
    [InlineData(Choice.Ram)]
    [InlineData(Choice.HeldCity)]
    [InlineData(Choice.Drums)]
    [InlineData(Choice.Levy)]
    [InlineData(Choice.Raid)]
    public void WhatIsBroughtToASiegeCounts(Choice choice) => InWar((_, war) =>
    {
        var team = Lead(war, engine: choice == Choice.HeldCity ? eCCQixieType.E_CC_QX_CHONGCHE : eCCQixieType.E_CC_QX_YUNTI);
        var (odds, men, damage) = (Conquests.Odds(war, team), Men(war, team), Damage(war, team));
        Take(war, team, choice);
        var (now, more, done) = (Conquests.Odds(war, team), Men(war, team), Damage(war, team));

        // Engines are equally good on the whole, but not the same; all else makes the team stronger, watched or not.
        Assert.True(choice switch
        {
            Choice.Catapult or Choice.Ram => now != odds && done != damage,
            Choice.HeldCity => now > odds && done > damage,
            _ => now > odds && more > men,
        }, $"{odds} {now}, {men} {more}, {damage} {done}");
    });

    [Theory]
    [InlineData(Choice.Fortification, 5)]
    [InlineData(Choice.DefenceMark, 3)]
    [InlineData(Choice.AttackMark, 10)]
    [InlineData(Choice.BotMarshal, 1)]
    [InlineData(Choice.BotChancellor, 2)]
    [InlineData(Choice.LeastTroops, 0)]
    [InlineData(Choice.GuildFlag, 2)]
    public void WhatIsOrderedCounts(Choice choice, int minutes)
    {
        // A single war may go its own way: then several decide.
        var (without, with) = PlayAll(1);
        (without, with) = with > without ? (without, with) : PlayAll(8);
        Assert.True(with > without, $"{without} {with}");

        (int Without, int With) PlayAll(int lucks) => (Sum(lucks, isChosen: false), Sum(lucks, isChosen: true));

        int Sum(int lucks, bool isChosen) => Enumerable.Range(1, lucks).Sum(luck => Play(choice, minutes, isChosen, luck));
    }

    /// <summary>Its people have half the men: nobody has as many as a leader who takes a single step off the proposal.</summary>
    [Fact]
    public void ALeaderOfTheWeakCountryFindsMenToo() => InWar(static (_, war) =>
    {
        war.State.weak = war.Me.country;
        war.State.soldiers.Values.ToList().ForEach(man => man.troops = war.MostTroops(man));
        var target = war.Neighbours(war.City(war.Me.city)).First(city => city.faction != war.Me.country);
        var team = WarTeams.Open(war, war.Me, target.csvID, least: war.MostTroops(war.Me) - CountryWarRules.LeastTroopsStep);
        team.isChoosy = true;
        WarTeams.Fill(war, team.id);
        Assert.NotEmpty(team.members.Except([war.Me.id]));
    });

    /// <summary>Each country lacks an engine's city, and a road leads from it to one: that is worth a war.</summary>
    [Fact]
    public void TheBonusThatACountryLacksCanBeWon() => InWar(static (_, war) => Assert.All(Enumerable.Range(1, CountryWarRules.LastCountry), country =>
    {
        var own = war.CitiesOf(country).ToList();
        var missing = Enumerable.Range(0, CountryWarRules.Engines).Except(own.Select(EngineOf)).ToList();
        Assert.Single(missing);
        Assert.Contains(own.SelectMany(war.Neighbours), city => city.faction != country && EngineOf(city) == missing[0]);
    }));

    /// <summary>A player whose city is stormed has done nothing for it.</summary>
    [Fact]
    public void WhoeverStormsCitiesEarnsMoreThanWhoeverWaitsInOne() => InWar(static (_, war) =>
    {
        var sums = new int[2];
        for (var siege = 0; siege < 24; siege++)
        {
            foreach (var row in CSVCupCountryCitys.Instance().m_kItems.Values)
            {
                (war.State.cities[row.id].faction, war.State.cities[row.id].chengfang) = (row.nFaction, row.nCfInit);
            }

            foreach (var man in war.State.soldiers.Values)
            {
                (man.troops, man.team) = (war.MostTroops(man), 0);
                man.city = man.own is null ? war.CitiesOf(man.country).First().csvID : war.CitiesOf(man.country)
                    .Where(city => war.Neighbours(city).Any(next => next.faction != man.country)).ElementAt(siege / 2 % 3).csvID;
            }

            (war.Me.own!.engine, war.Me.own.engines, war.Me.merit) = (1 + (siege / 2 % Soldier.Arms), [1, 1, 1], 0);
            WarTeams.Storm(war, defends: siege % 2 == 1);
            sums[siege % 2] += war.Me.merit;
        }

        Assert.InRange(sums[1], sums[0] / 5, sums[0]);
    });

    private static int EngineOf(CCCity city) => CSVCupCountryCitys.Instance().GetItem(city.csvID)!.nQixieType;

    private static void InWar(Action<GameClient, Theatre> run)
    {
        using var host = TestHost.Start(static options => options with { Bots = Bots, Clock = new TurnedClock() });
        using var demo = GameClient.Enter(host, "demo");
        demo.Command("phase countries war");
        demo.Send(CC_QUERY_INFO);
        demo.CatchUp();
        host.As(demo, turn => run(demo, Theatre.Of(turn)));
    }

    // The player alone against a wall that nobody breaks, from a country without any bonus.
    private static WarTeam Lead(Theatre war, eCCQixieType engine)
    {
        var target = war.Neighbours(war.City(war.Me.city)).First(city => city.faction != war.Me.country);
        foreach (var city in war.CitiesOf(war.Me.country).Where(static city => EngineOf(city) < CountryWarRules.Engines).ToList())
        {
            city.faction = target.faction;
        }

        (target.chengfang, war.Me.troops, war.Me.own!.engine) = (400_000, 40_000, 1 + (int)engine);
        var team = WarTeams.Open(war, war.Me, target.csvID, least: 0);
        WarTeams.Add(team, war.Me);
        return team;
    }

    private static void Take(Theatre war, WarTeam team, Choice choice)
    {
        switch (choice)
        {
            case Choice.Catapult or Choice.Ram:
                war.Me.own!.engine = 1 + (choice == Choice.Ram ? (int)eCCQixieType.E_CC_QX_CHONGCHE : (int)eCCQixieType.E_CC_QX_TOUSHI);
                break;
            case Choice.HeldCity:
                war.State.cities.Values.First(static city => EngineOf(city) == (int)eCCQixieType.E_CC_QX_CHONGCHE).faction = war.Me.country;
                break;
            case Choice.Raid:
                war.Country(team.country).attackBoosts[team.target] = 1000;
                break;
            default:
                team.buff = choice == Choice.Drums ? Drums : Levy;
                break;
        }
    }

    private static int Men(Theatre war, WarTeam team) => Conquests.Foresee(war, team).fromCreatures!.Sum(static man => man.bingli);

    // Some sieges, since each has a luck of its own.
    private static int Damage(Theatre war, WarTeam team) => Enumerable.Range(0, 8).Sum(more =>
    {
        var siege = Conquests.Foresee(war, team);
        siege.chengfang += more;
        return siege.chengfang - SiegeFights.Fight(siege).Wall;
    });

    private static int Play(Choice choice, int minutes, bool isChosen, int luck)
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = Bots, Clock = clock, Seed = luck });
        using var demo = GameClient.Enter(host, "demo");
        demo.Command("phase countries war");
        demo.Send(CC_QUERY_INFO);
        demo.CatchUp();
        var (city, foreign, most, result) = (0, 0, 0, 0);
        host.As(demo, turn =>
        {
            var war = Theatre.Of(turn);
            (war.Me.own!.resources, war.Me.own.engines) = ([2000, 2000, 2000], [1, 1, 1]);
            (city, most) = (war.Me.city, war.MostTroops(war.Me));
            foreign = war.Neighbours(war.City(city)).First(next => next.faction != war.Me.country).csvID;
            war.Country(war.Me.country).king = choice is Choice.Fortification or Choice.LeastTroops ? 0 : war.Me.id;

            // Nobody else's war disturbs the wall.
            war.State.soldiers.Values.Where(man => choice == Choice.Fortification && man.own is null).ToList()
                .ForEach(static man => man.team = int.MaxValue);

            // Whoever asks for more men than his countrymen have marches without them.
            war.State.soldiers.Values.Where(man => choice == Choice.LeastTroops && man.own is null).ToList()
                .ForEach(man => man.troops = most / 4);
        });
        if (choice == Choice.BotChancellor)
        {
            // Nobody else's chancellor is faster.
            host.As(demo, static turn => Theatre.Of(turn).State.countries.Values.ToList().ForEach(static other => (other.king, other.minister) = (0, 0)));
            demo.Command($"robbers {foreign}");
        }

        Order();
        demo.CatchUp();
        for (var step = 0; step < minutes * 6; step++)
        {
            clock.Now += TimeSpan.FromSeconds(10);
            host.As(demo, turn => result += choice == Choice.AttackMark
                ? Theatre.Of(turn).State.teams.Values.Count(team => team.target == foreign && team.country == Theatre.Of(turn).Me.country)
                : 0);
        }

        host.As(demo, turn => result = Measure(Theatre.Of(turn)));
        return result;

        void Order()
        {
            switch (choice)
            {
                case Choice.Fortification when isChosen:
                    demo.Send(CC_ZHU_CHENG, 10, 0);
                    break;
                case Choice.DefenceMark or Choice.AttackMark when isChosen:
                    demo.Send(CC_OFFICER_TAG_CITY, (int)ECCTagAction.Set,
                        (int)(choice == Choice.AttackMark ? ECCTagAim.Attack : ECCTagAim.Defence), choice == Choice.AttackMark ? foreign : city);
                    break;
                case Choice.BotMarshal or Choice.BotChancellor when isChosen:
                    host.As(demo, turn =>
                    {
                        var war = Theatre.Of(turn);
                        var (country, bot) = (war.Country(war.Me.country),
                            war.State.soldiers.Values.First(man => man.own is null && man.country == war.Me.country).id);
                        (country.commander, country.minister) = choice == Choice.BotMarshal ? (bot, 0) : (0, bot);
                    });
                    break;
                case Choice.GuildFlag when isChosen:
                    var minute = 0;
                    host.As(demo, turn => minute = (int)((turn.Now + 60 - ServerClock.Midnight(turn.World)) / 60 % (24 * 60)));
                    demo.Send(CC_PLANT_FLAG, city, minute);
                    break;
                case Choice.LeastTroops:
                    // Otherwise his client would propose what he could have before he grew.
                    demo.Send(CC_JOIN_TEAM, 0, 0, foreign, most - (CountryWarRules.LeastTroopsStep / (isChosen ? 1 : 2)));
                    demo.CatchUp();
                    clock.Now += TimeSpan.FromSeconds(20);
                    break;
            }
        }

        int Measure(Theatre war) => choice switch
        {
            Choice.Fortification => war.City(city).chengfang,
            Choice.DefenceMark => war.Garrison(war.City(city)).Count(),
            Choice.GuildFlag => war.Garrison(war.City(city)).Count(man => man.own is null
                && Guilds.Of(war.Turn.World, war.PlayerOf(man))?.id == Guilds.Of(war.Turn.World, war.Turn.Player)!.id),
            Choice.BotMarshal => war.Country(war.Me.country).attackTags.Count,
            Choice.LeastTroops => war.TeamOf(war.Me)!.members.Min(id => war.State.soldiers[id].troops),
            Choice.BotChancellor => war.Country(war.Me.country).allies.Count + war.City(foreign).szPlayerBingli,
            _ => result,
        };
    }
}
