using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The events in which merit or income counts more for some minutes, and their gifts.</summary>
internal static class FocusEvents
{
    private const int Diamonds = 3;

    // Any number tells the client that there is an event.
    private const int Told = 1;

    public static void Register(Routes routes)
    {
        CountryWar.On(routes, ProtocolType.CC_QUERY_EVENT, (war, _) => war.Reply(ProtocolType.CC_QUERY_EVENT, Show(war, war.Me)),
            CountryWar.Always);
        CountryWar.On(routes, ProtocolType.CC_SYNC_OPEN_EVENT, (war, _) => war.Reply(ProtocolType.CC_SYNC_OPEN_EVENT, Open(war)),
            CountryWar.Always);
        CountryWar.On(routes, ProtocolType.CC_EVENT_REWARD, Claim, CountryWar.Always);
    }

    private static GameEvent Show(Theatre war, Soldier soldier) => new()
    {
        intparam = [.. Rows.SelectMany(row => new[] { row.id, (int)StateOf(war, row), (int)RewardOf(war, soldier, row) })],
        uintparam = [.. war.State.focusCities.Select(city => (uint)city)],
    };

    private static IEnumerable<CSVCupCountryEvent.Item> Rows => CSVCupCountryEvent.Instance().m_kItems.Values;

    public static bool IsMeritDoubled(Theatre war) => IsRunning(war, ECCEventKind.DoublesMerit);

    /// <summary>How many times its usual income a city brings; the city that the event names brings the most.</summary>
    public static int YieldOf(Theatre war, CCCity city) => !IsRunning(war, ECCEventKind.DoublesYield) ? 1
        : war.State.focusCities.Contains(city.csvID) ? 4
        : 2;

    public static void Plan(Theatre war)
    {
        foreach (var row in Rows)
        {
            war.Later(Start(row), "event", row.id);
        }
    }

    public static void Begin(Theatre war, int id)
    {
        if (CSVCupCountryEvent.Instance().GetItem(id) is not { } row)
        {
            return;
        }

        var chance = war.Chance;
        (war.State.focus, war.State.focusEnds) = (id, war.Now + (row.nDurationTime * 60));
        war.State.focusCities = [.. war.State.cities.Keys.OrderBy(_ => chance.Next()).Take(row.nAffectedCityCount)];
        war.Tell(ProtocolType.CC_SYNC_OPEN_EVENT, Open(war));
        war.Later(row.nDurationTime * 60, "event over", id);
    }

    /// <summary>Tells those who have earned something that they can fetch it now.</summary>
    public static void End(Theatre war, int id)
    {
        foreach (var soldier in war.State.watchers.Select(war.State.soldiers.GetValueOrDefault).OfType<Soldier>())
        {
            if (soldier.own?.events.Contains(id) == true)
            {
                war.Turn.For(war.PlayerOf(soldier)).Send(CountryWar.AnswerTo(ProtocolType.CC_QUERY_EVENT), Show(war, soldier));
            }
        }
    }

    /// <summary>Whoever does something while an event runs has earned its reward.</summary>
    public static void Note(Theatre war, Soldier soldier)
    {
        if (war.State.focusEnds > war.Now)
        {
            soldier.own?.events.Add(war.State.focus);
        }
    }

    /// <summary>The diamonds that somebody has earned and not fetched by the war's end. They are paid only once.</summary>
    public static IEnumerable<Reward> Unclaimed(Theatre war, Soldier soldier)
    {
        var own = soldier.own!;
        var diamonds = Rows.Where(row => own.events.Contains(row.id) && own.paidEvents.Add(row.id))
            .Sum(row => DiamondsOf(war, soldier, row));
        return diamonds > 0 ? [new Reward(ERewardType.RT_Money, 0, diamonds)] : [];
    }

    // Later wars of a day bring iron, wood and grain alone.
    private static int DiamondsOf(Theatre war, Soldier soldier, CSVCupCountryEvent.Item row) =>
        war.TakeShare(soldier) >= 1 ? row.arrRewards[Diamonds] : 0;

    private static long Start(CSVCupCountryEvent.Item row) => (row.nStartTime[0] * 3600) + (row.nStartTime[1] * 60);

    private static ECCEventState StateOf(Theatre war, CSVCupCountryEvent.Item row)
    {
        var since = war.Now - war.WarStart - Start(row);
        return since < 0 ? ECCEventState.Coming : since < row.nDurationTime * 60 ? ECCEventState.Running : ECCEventState.Over;
    }

    private static bool IsRunning(Theatre war, ECCEventKind kind) =>
        war.State.focusEnds > war.Now && CSVCupCountryEvent.Instance().GetItem(war.State.focus)?.nEventType == (int)kind;

    private static ECCEventReward RewardOf(Theatre war, Soldier soldier, CSVCupCountryEvent.Item row) =>
        StateOf(war, row) != ECCEventState.Over || !soldier.own!.events.Contains(row.id) ? ECCEventReward.None
        : soldier.own.paidEvents.Contains(row.id) ? ECCEventReward.Claimed
        : ECCEventReward.Claimable;

    private static GameEvent Open(Theatre war) => war.State.focusEnds <= war.Now ? new GameEvent()
        : new GameEvent
        {
            eventtype = Told,
            intparam = [war.State.focus, (int)war.State.focusEnds, war.State.focusCities.FirstOrDefault()],
        };

    private static void Claim(Theatre war, GameEvent request)
    {
        var (me, row) =
            (war.Me, CSVCupCountryEvent.Instance().GetItem(request.Number(0)) ?? throw new Refusal(Refusal.Malformed));
        Refusal.Unless(RewardOf(war, me, row) == ECCEventReward.Claimable, Refusal.NotEarned);
        me.own!.paidEvents.Add(row.id);

        // A gift isn't lost at the limit.
        me.own.resources = [.. me.own.resources.Zip(row.arrRewards, static (held, more) => held + more)];
        if (DiamondsOf(war, me, row) is > 0 and var diamonds)
        {
            Rewards.Grant(war.Turn, [new Reward(ERewardType.RT_Money, 0, diamonds)], ERewardSourceType.RST_CupCountry);
        }

        war.Reply(ProtocolType.CC_EVENT_REWARD, row.id);
        war.SendOwn(me);
    }
}
