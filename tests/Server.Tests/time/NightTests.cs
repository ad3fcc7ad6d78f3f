using System.Text;
using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.time;

/// <summary>
/// Somebody who takes part in everything plays in the evening and goes on in the morning. What he has had he doesn't get again,
/// and what he has begun goes on, whatever the clocks do in between.
/// </summary>
public sealed partial class NightTests
{
    private const int DailyGift = 84;
    private const int FirstWeek = 421;
    private const int MonthCard = 7;
    private const int Ladder = 0;
    private const int Boost = 2;

    private readonly TurnedClock _clock = new();
    private readonly List<Deed> _got = [];

    [Theory]
    [InlineData("Europe/Berlin", 3, 30)]
    [InlineData("Europe/Berlin", 10, 26)]
    [InlineData("America/New_York", 3, 9)]
    [InlineData("America/New_York", 11, 2)]
    public void TheNightOfSummerTimeIsAsAnyOther(string zone, int month, int saturday)
    {
        var (machine, evening) = (TimeZoneInfo.FindSystemTimeZoneById(zone), new DateTime(2030, month, saturday, 20, 0, 0));
        var usual = TimeZoneInfo.CreateCustomTimeZone("one time all year", machine.GetUtcOffset(evening), null, null);

        Assert.Equal(PlayOver(usual, evening), PlayOver(machine, evening));
    }

    /// <summary>It was left open since before the change, and its Monday has begun an hour early.</summary>
    [Fact]
    public void AMondayThatHasBegunDoesNotBeginAgain()
    {
        var machine = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        Set(machine, new DateTime(2030, 10, 26, 20, 0, 0));
        using var host = Start(machine);
        foreach (var wall in new[] { new DateTime(2030, 10, 27, 23, 10, 0), new DateTime(2030, 10, 28, 9, 0, 0) })
        {
            Set(machine, wall);
            IsMonday();
            host.Restart();
            IsMonday();
        }

        Assert.Equal(1, host.ZoneHours);

        void IsMonday() => host.World.Ask(static turn => Assert.Equal(2, ServerClock.Day(turn.World)));
    }

    /// <summary>
    /// He strengthens a team late on a Sunday, the last of his first seven days, and nobody looks at the war until long after
    /// it has fought: by then his new day and everybody's new week have begun.
    /// </summary>
    [Fact]
    public void WhatIsMadeUpForAfterMidnightTurnsNoDayBack()
    {
        Set(TimeZoneInfo.Utc, new DateTime(2030, 1, 7, 12, 0, 0));
        using var host = Start(TimeZoneInfo.Utc);
        GameClient.Enter(host, "demo").Dispose();
        host.Restart(() => Set(TimeZoneInfo.Utc, new DateTime(2030, 1, 13, 23, 50, 0)));
        using var demo = GameClient.Enter(host, "demo");
        Do("deeds 50");
        demo.Send(CC_QUERY_INFO);
        demo.Wait(CC_QUERY_INFO + 3);
        demo.Send(CC_SYNC_FACTION_INFO);
        demo.Send(CC_CREATE_QIXIE, Ladder);
        demo.Send(CC_JOIN_TEAM, Ladder, 0, Neighbour(), 0);
        demo.Send(CC_BUY_BUFF, Boost);
        demo.Send(CC_CLOSE_UI);
        demo.CatchUp();

        Pass(new DateTime(2030, 1, 14, 0, 5, 0));
        Do("deeds 50");
        Assert.NotEmpty(Claim(host, demo, Today));
        var (spent, letters) = (Spent(), Letters());
        Assert.Contains(FirstWeek, letters);

        Pass(new DateTime(2030, 1, 14, 0, 40, 0));
        Assert.True(Spent() > spent, "Nothing was made up for.");
        Assert.Empty(Claim(host, demo, Today));
        Pass(new DateTime(2030, 1, 15, 0, 5, 0));
        Assert.Equal(letters, Letters());

        void Do(string command)
        {
            demo.Command(command);
            demo.CatchUp();
        }

        void Pass(DateTime time)
        {
            host.Pass(_clock, new DateTimeOffset(time, TimeSpan.Zero));
            demo.CatchUp();
        }

        int Neighbour()
        {
            var found = 0;
            host.As(demo, turn =>
            {
                var war = Theatre.Of(turn);
                found = war.Neighbours(war.City(war.Me.city)).First(city => city.faction != war.Me.country).csvID;
            });
            return found;
        }

        long Spent()
        {
            var sum = 0L;
            host.As(demo, turn => sum = turn.World.Documents.Get("mode:rankings").Look<Cycle<WeeklyRankings.Week>>()
                .state.spent.GetValueOrDefault(turn.Player.Id));
            return sum;
        }

        // Those of the first week and of the rankings, by their rows.
        Dictionary<int, int> Letters()
        {
            Dictionary<int, int> counts = [];
            host.As(demo, turn => counts = Mails.All(turn.Player).Select(static mail => mail.iFormIndex)
                .Where(static letter => letter == FirstWeek
                    || CSVTopListAward.Instance().m_kItems.Values.Any(award => award.nMailAward == letter))
                .CountBy(static letter => letter).ToDictionary());
            return counts;
        }
    }

    /// <summary>What he gets on Sunday, how he then stands in every event, and what his month card brings in all.</summary>
    private List<string> PlayOver(TimeZoneInfo machine, DateTime evening)
    {
        Set(machine, evening);
        using var host = Start(machine);
        using (var demo = GameClient.Enter(host, "demo"))
        {
            demo.Command("bags on");
            demo.Command($"pay {MonthCard}");
            demo.Command("deeds 50");
            demo.CatchUp();
            Assert.NotEmpty(Claim(host, demo, Everything));
            demo.Vanish(host);
        }

        List<string> seen = [];
        host.Restart(() => Set(machine, evening.AddHours(14)));
        using (var demo = GameClient.Enter(host, "demo"))
        {
            demo.CatchUp();
            seen.AddRange(Claim(host, demo, Everything));
            host.As(demo, turn =>
            {
                var (documents, own) = (turn.World.Documents, $"player:{turn.Player.Id}");
                seen.AddRange(
                    from part in documents.PartNames(own)
                    where part.StartsWith("OfActivities", StringComparison.Ordinal)
                    select $"{part} {Moment().Replace(Encoding.UTF8.GetString(documents.Read(own, part)!), "")}");
            });
            demo.Vanish(host);
        }

        host.Restart(() => Set(machine, evening.AddDays(40)));
        using (var demo = GameClient.Enter(host, "demo"))
        {
            host.As(demo, turn => seen.Add($"month card {Mails.All(turn.Player).Where(static mail => mail.iFormIndex == DailyGift)
                .Sum(static mail => mail.attachments?.Sum(static gift => gift.iCount))}"));
        }

        return seen;
    }

    /// <summary>Tells what has come of some claims.</summary>
    private List<string> Claim(Host host, GameClient client, Action<Turn> claims)
    {
        _got.Clear();
        host.As(client, claims);
        return [.. _got.GroupBy(static deed => deed.What)
            .Select(static kind => $"{(ERewardType)kind.Key} {kind.Sum(static deed => deed.Count)}").Order()];
    }

    /// <summary>The day's tasks, and their chests.</summary>
    private static void Today(Turn turn)
    {
        foreach (var task in CSVActiveTaskDailyLevel.Instance().m_kItems.Keys)
        {
            Ask(turn, CS_ACTIVETASK_REWARD, new GameEvent { eventtype = (int)EActiveTaskList.DailyTask, intparam = [task] });
        }

        foreach (var chest in CSVActiveTaskDailyReward.Instance().m_kItems.Keys)
        {
            Ask(turn, CS_ACTIVETASK_REWARD, new GameEvent { eventtype = (int)EActiveTaskList.DailyChest, intparam = [chest] });
        }
    }

    private static void Everything(Turn turn)
    {
        Today(turn);
        foreach (var gift in CSVGiftPackage.Instance().m_kItems.Values)
        {
            for (var time = 0; time < gift.nBuyCountLimit; time++)
            {
                Ask(turn, SC_GIFT_PACKAGE_REQ, new GiftPackageReq { nPackageID = gift.id });
            }
        }

        foreach (var row in Activities.Open(turn, EActivityType.EAT_Accumulation).ToList())
        {
            for (var step = 0; step < Accumulation.StepCount(row.id); step++)
            {
                Ask(turn, CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, 1, step, 0] });
            }
        }
    }

    private static void Ask(Turn turn, ProtocolType id, object body)
    {
        var route = turn.World.Routes.Find((int)id)!;
        try
        {
            route.Find(route.Operation(body))!.Run(turn, body);
        }
        catch (Refusal)
        {
            // It isn't earned, or was claimed.
        }
    }

    // Its hour isn't the same in both nights.
    [GeneratedRegex("\\d{10}")]
    private static partial Regex Moment();

    private void Set(TimeZoneInfo machine, DateTime wall) => _clock.Now = new DateTimeOffset(wall, machine.GetUtcOffset(wall));

    private Host Start(TimeZoneInfo machine) => TestHost.Start(options => options with
    {
        Bots = 60,
        Clock = _clock,
        Machine = machine,
        ZoneHours = machine.GetUtcOffset(_clock.Now).TotalHours,
        Feature = routes => routes.OnDeed((_, deed) =>
        {
            if (deed.Kind == DeedKind.Got)
            {
                _got.Add(deed);
            }
        }),
    });
}
