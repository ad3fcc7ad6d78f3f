using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The war between the countries: once an hour an election, its result, the war over the cities, and an end. This class has its
/// calendar and what happens by it; the players' orders are answered by the other classes of this folder.
/// </summary>
internal sealed class CountryWar() : Mode<WarState>("countries", "election", "result", "war", "end")
{
    public const int Election = 0;
    public const int Result = 1;
    public const int War = 2;
    public const int End = 3;

    /// <summary>For orders that may come at any time.</summary>
    public const int Always = -1;

    /// <summary>The client finds its servers by this; every season is the first.</summary>
    public const int Season = 1;

    // The game receives an answer under the request's id and this number.
    private const int Answer = 3;

    private const int Region = 0;
    private const int Closed = 0;

    // Minutes of the war.
    private const int FirstAmbush = 6;
    private const int LastAmbush = 40;

    /// <summary>Keeps nothing itself, so that one instance serves every world.</summary>
    public static CountryWar Mode { get; } = new();

    public static CSVCupCountryConf.Item Rules => CSVCupCountryConf.Instance().GetItem(Region)!;

    public static void Register(Routes routes)
    {
        routes.Runs(Mode);
        routes.On(ProtocolType.CC_QUERY_INFO, Enter);
        routes.On(ProtocolType.CC_CLOSE_UI, Leave);
        routes.AtTown(Leave);
        routes.AtLeaving(Leave);
        routes.Command("fall", (turn, _) => Conquests.TakeAll(Theatre.Of(turn)));
        routes.Command("enlist COUNTRY", (turn, words) =>
            Muster.Enlist(Theatre.Of(turn), turn.Player, words.Number(0, CountryWarRules.LastCountry)));
        routes.Command("storm attack|defend", (turn, words) => WarTeams.Storm(Theatre.Of(turn), words[0] == "defend"));
    }

    /// <summary>Answers an order of somebody who is in the war, in one of its phases.</summary>
    public static void On(Routes routes, ProtocolType id, Action<Theatre, GameEvent> run, int phase = War) =>
        routes.On<GameEvent>(id, (turn, request) =>
        {
            var war = Theatre.Of(turn);
            Refusal.Unless(phase == Always || war.Phase == phase, "UI_CupCountry_WrongStage");
            run(war, request);
        });

    public static ProtocolType AnswerTo(ProtocolType id) => id + Answer;

    public override ELimitIndex? System => ELimitIndex.LI_CupCountry;

    public override Calendar CalendarOf(World world)
    {
        var (vote, result, war) = (Rules.nPreDuration * 60, Rules.nVoteDuration * 60, Rules.nBattleDuration * 60);
        var rest = ServerClock.SecondsAnHour - vote - result - war;
        return new Calendar([(Election, vote), (Result, result), (War, war), (End, rest)],
            (EventMinutes.CountryWar * 60) - vote - result + ServerClock.HourStart(world));
    }

    /// <summary>
    /// Whoever looks at the map first hears of the war's end and fetches his reward, and gets a new season's cities
    /// before he sees them.
    /// </summary>
    public override void SendStage(Turn turn, Period period)
    {
        var isWatching = Kept(turn).watchers.Contains(turn.Player.Id);
        if (isWatching && period.Phase == End && turn.Now - period.Start < Answer)
        {
            ShowMap(Theatre.Of(turn));
            turn.Send(AnswerTo(ProtocolType.CC_BATTLE_FINISH));
            turn.World.After(TimeSpan.FromSeconds(2), later => Tell(later.For(turn.Player), period));
            return;
        }

        if (isWatching && period.Phase == Election)
        {
            ShowMap(Theatre.Of(turn));
        }

        Tell(turn, period);
    }

    /// <summary>How much of what he earns in this season counts for a player. Asking for it uses it up.</summary>
    public double ShareOf(Turn turn, Player player, Cycle<WarState> cycle) => TakeShare(turn, player, cycle);

    /// <summary>The state as it was left, for looking at only.</summary>
    public WarState Kept(Turn turn) => turn.World.Documents.Get("mode:" + Name).Look<Cycle<WarState>>().state;

    /// <summary>The same to be changed, without playing on.</summary>
    public WarState Changed(Turn turn) => turn.World.Documents.Get("mode:" + Name).Part<Cycle<WarState>>().state;

    /// <summary>A human who stands for king learns the result in time, wherever he waits.</summary>
    protected override bool IsWatched(World world, Cycle<WarState> cycle) => cycle.state.watchers.Count > 0
        || cycle.state.countries.Values.Any(country =>
            country.king == 0 && country.candidates.Exists(one => cycle.state.soldiers[one.id].own is not null));

    protected override void Retell(Turn turn, Cycle<WarState> cycle)
    {
        foreach (var id in cycle.state.watchers.Where(cycle.state.soldiers.ContainsKey))
        {
            var own = turn.For(turn.World.Players.Find(id)!);
            var war = new Theatre(own, cycle);
            ShowMap(war);
            if (war.Phase == War && cycle.state.present.Contains(id))
            {
                // His raid may have met something since, or have ended with its season.
                WarRaids.Remind(war);
            }

            Tell(own, CalendarOf(turn.World).At(turn.Now));
        }
    }

    protected override void Begin(Turn turn, Cycle<WarState> cycle, WarState? last)
    {
        Muster.Begin(turn, cycle, last);
        Officers.Nominate(new Theatre(turn, cycle));
    }

    protected override void OnPhase(Turn turn, Cycle<WarState> cycle, Period period)
    {
        var war = new Theatre(turn, cycle);
        switch (period.Phase)
        {
            case Result:
                Officers.Elect(war);
                break;
            case War:
                war.Later(1, "minute");
                war.Later(war.Chance.Next(FirstAmbush, LastAmbush) * 60, "ambush");
                Camps.Plan(war);
                FocusEvents.Plan(war);
                break;
            case End:
                Merits.Close(war);
                break;
        }
    }

    protected override void OnTimer(Turn turn, Cycle<WarState> cycle, Due due)
    {
        var (war, number) = (new Theatre(turn, cycle), due.Numbers.ElementAtOrDefault(0));
        if (war.Phase != War)
        {
            return;
        }

        switch (due.Name)
        {
            case "minute": Minutes.Pass(war); break;
            case "fill": WarTeams.Fill(war, number); break;
            case "arrive": WarTeams.Arrive(war, number); break;
            case "camp": Camps.Gather(war); break;
            case "grow": Camps.Grow(war, number, due.Numbers.ElementAtOrDefault(1)); break;
            case "raid": WarRaids.Arrive(war, number); break;
            case "ambush": WarRaids.Ambush(war); break;
            case "duel": WarRaids.Challenge(war, number); break;
            case "event": FocusEvents.Begin(war, number); break;
            case "event over": FocusEvents.End(war, number); break;
            case "impeach": Officers.Depose(war, number); break;
        }
    }

    protected override int Repeats(string timer) => timer switch
    {
        "minute" => Minutes.Minute,
        "fill" => WarTeams.BetweenBots,
        _ => 0,
    };

    protected override void Finish(Turn turn, Cycle<WarState> cycle)
    {
        var war = new Theatre(turn, cycle);
        foreach (var soldier in cycle.state.soldiers.Values.Where(static man => man.own is { isPaid: false, reward: not null }))
        {
            Pay(turn, cycle, soldier.id, () => Merits.Mail(war, soldier));
        }
    }

    /// <summary>Notes that the player's game shows the map: it has asked for what only that shows.</summary>
    public static void Arrive(Theatre war)
    {
        war.State.present.Add(war.Me.id);
        if (war.State.watchers.Add(war.Me.id))
        {
            // The town that he has left had asked for something after he had entered.
            SendMap(war);
        }
    }

    private static void Leave(Turn turn)
    {
        if (turn.HasPlayer && Mode.Kept(turn).watchers.Contains(turn.Player.Id))
        {
            var state = Mode.Advance(turn).state;
            state.watchers.Remove(turn.Player.Id);
            state.present.Remove(turn.Player.Id);
        }
    }

    // Sending the map opens it wherever the player is, so nobody at a siege or a duel is sent it.
    private static void ShowMap(Theatre war)
    {
        if (war.State.present.Contains(war.Turn.Player.Id))
        {
            SendMap(war);
        }
    }

    private static void Enter(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_CupCountry);
        Refusal.Unless(IsOpenTo(turn), Refusal.NotOpen);
        var cycle = Mode.Act(turn);
        var war = new Theatre(turn, cycle);
        if (!cycle.state.soldiers.ContainsKey(turn.Player.Id))
        {
            var me = Muster.Enlist(war, turn.Player);
            war.Tell(ProtocolType.CC_JOIN_GROUP, me.id, me.city, me.troops);
        }

        // Whoever is the first to look has missed nothing.
        cycle.isUntold &= cycle.state.watchers.Count > 0;
        cycle.state.watchers.Add(turn.Player.Id);
        SendMap(war);
        if (war.Phase == War)
        {
            WarRaids.Remind(war);
        }
    }

    private static void SendMap(Theatre war)
    {
        var (state, me) = (war.State, war.Me);
        war.Reply(ProtocolType.CC_GUILD_FLAGS, WarFlags.Of(war, me.country));
        war.Reply(ProtocolType.CC_QUERY_INFO, new CCGroupInfo
        {
            seasonID = Season,
            stage = war.Phase + 1,
            winFaction = state.winner,
            selfInfo = war.Show(me),
            citys = [.. state.cities.Values.Select(war.Show)],
            teams = [.. state.teams.Values.Select(war.Show)],
            raoxiList = [.. state.raids],
            rewardInfo = Merits.Of(me),
            autoBuyBingli = new CCAutoBuyBingli { autoBuyBingliInitCount = me.own!.refills },
        });
    }

    private static bool IsOpenTo(Turn turn) => Limits.Has(turn.Player, ELimitIndex.LI_CupCountry);

    // The client reckons the war's start and end from the date. At the end it is that of the next season.
    private static void Tell(Turn turn, Period period)
    {
        var calendar = Mode.CalendarOf(turn.World);
        var start = calendar.StartOf(period.Phase == End ? period.Cycle + 1 : period.Cycle);
        var stage = IsOpenTo(turn) ? period.Phase + 1 : Closed;
        turn.Send(AnswerTo(ProtocolType.CC_UPDATE_SEASON_STATE), Season, stage, (int)start, (int)turn.World.Clock.Present);
    }
}
