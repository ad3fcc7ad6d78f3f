using Shared;
using velmorprotocol;
using static Shared.guild_war_stage;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>
/// The war between guilds. Once an hour they bid for their first opponents and then fight three rounds. This class has its
/// calendar and what happens by it; players' orders come in through <see cref="GuildWarOrders"/>.
/// </summary>
internal sealed class GuildWar() : Mode<GuildSeason>("guilds", "bid", "deploy", "battle", "idle")
{
    private const int IdleSeconds = 180;
    private const int Region = 0;
    private const int StepsARound = 3;
    private const string Second = "second";

    // A pair that nobody sees ends like one that was fought: some hundred points, and more for the stronger.
    private const int FewestPoints = 300;
    private const int MostPoints = 900;
    private const int MostOfBots = 200;

    // How much stronger a guild of bots may be. A high bid brings weaker ones, which has to show.
    private const double MostAhead = 1.2;

    /// <summary>Keeps nothing itself, so that one instance serves every world.</summary>
    public static GuildWar Mode { get; } = new();

    public static CSVGuildWar.Item Rules => CSVGuildWar.Instance().GetItem(Region)!;

    private static GuildVoice Voice => GuildVoice.Instance;

    /// <summary>The round that a period belongs to, from 1; 0 while guilds bid.</summary>
    public static int RoundOf(Period period) => (period.Step + StepsARound - 1) / StepsARound;

    public override Calendar CalendarOf(World world)
    {
        var deploy = CellNumbers.Read(Rules.nDeployTime);
        var battle = ((Rules.nPeriod - Rules.nBidDuration) / Rules.nRoundCount) - deploy - IdleSeconds;
        return new Calendar(
        [
            ((int)STAGE_BID, Rules.nBidDuration),
            .. Enumerable.Repeat<(int, int)[]>(
                [((int)STAGE_ROUND_DEPLOY, deploy), ((int)STAGE_ROUND_BATTLE, battle), ((int)STAGE_IDLE, IdleSeconds)],
                Rules.nRoundCount).SelectMany(static round => round),
        ], ServerClock.HourStart(world));
    }

    public GuildWarGlobalInfo Stage(Turn turn)
    {
        var period = CalendarOf(turn.World).At(turn.Now);
        return new GuildWarGlobalInfo
        {
            guild_war_idx = (uint)period.Cycle,
            round_idx = (uint)RoundOf(period),
            stage_idx = (uint)period.Phase,
            stage_end_time = (uint)period.End,
            in_guild_war = turn.HasPlayer && Guilds.Of(turn.World, turn.Player) is { } guild
                && IsIn(turn.World, guild, period.Cycle)
                ? 1u
                : 0,
            master_server = (uint)turn.World.Options.ServerId,
        };
    }

    public override void SendStage(Turn turn, Period period) =>
        turn.Send(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE, new SCNotifyGuildWarStage { season_info = Stage(turn) });

    public double ShareOf(Turn turn, Player player, Cycle<GuildSeason> cycle)
    {
        if (!cycle.state.shares.TryGetValue(player.Id, out var share))
        {
            cycle.state.shares[player.Id] = share = TakeShare(turn, player, cycle);
        }

        return share;
    }

    /// <summary>The season as it was left, for looking at only.</summary>
    public GuildSeason Kept(World world) => world.Documents.Get("mode:" + Name).Look<Cycle<GuildSeason>>().state;

    /// <summary>A war can end in seconds that were missed, in which nothing is said: its result is told once they are made up for.</summary>
    public override void Tend(Turn turn)
    {
        base.Tend(turn);
        var document = turn.World.Documents.Get("mode:" + Name);
        if (Untold(document.Look<Cycle<GuildSeason>>().state).Any())
        {
            foreach (var map in Untold(document.Part<Cycle<GuildSeason>>().state).ToList())
            {
                GuildWarRewards.Tell(turn, PairOf(document.Part<Cycle<GuildSeason>>().state, map), map);
            }
        }

        static IEnumerable<WarMap> Untold(GuildSeason season) =>
            season.maps.Where(map => PairOf(season, map) is { winner: not 0, isTold: false });
    }

    protected override bool IsWatched(World world, Cycle<GuildSeason> cycle) =>
        cycle.state.maps.Exists(static map => map.watchers.Count > 0);

    protected override void Begin(Turn turn, Cycle<GuildSeason> cycle, GuildSeason? last) =>
        cycle.state.guilds = [.. Fit(turn.World).Select(static guild => new Contender { guild = guild })];

    protected override void OnPhase(Turn turn, Cycle<GuildSeason> cycle, Period period)
    {
        switch ((guild_war_stage)period.Phase)
        {
            case STAGE_ROUND_DEPLOY:
                Pair(turn, cycle, period);
                cycle.Later(turn, 1, Second);
                break;
            case STAGE_IDLE:
                cycle.state.rounds[^1].FindAll(static pair => pair.winner == 0).ForEach(pair => Decide(turn, cycle, pair));
                break;
        }
    }

    protected override void OnTimer(Turn turn, Cycle<GuildSeason> cycle, Due due)
    {
        var period = CalendarOf(turn.World).At(turn.Now);
        if (cycle.state.maps.Count == 0 || period.Phase == (int)STAGE_IDLE)
        {
            return;
        }

        foreach (var field in cycle.state.maps.Select(map => new WarField(turn, map, Voice)))
        {
            field.SendTheGoneHome();
            field.Pass();
            field.Tell();
            if (field.Map.isOver && PairOf(cycle.state, field.Map) is { winner: 0 } pair)
            {
                Decide(turn, cycle, pair);
            }
        }

        cycle.Later(turn, 1, Second);
    }

    protected override int Repeats(string timer) => 1;

    // A guild that was founded since the season began waits for the next.
    private bool IsIn(World world, Guild guild, long number)
    {
        var kept = world.Documents.Get("mode:" + Name).Look<Cycle<GuildSeason>>();
        return kept.number == number ? kept.state.guilds.Exists(one => one.Id == guild.id) : IsFit(guild);
    }

    private static bool IsFit(Guild guild) => guild.level >= Rules.nMinlevel && guild.members!.Count >= Rules.nMincount;

    // Guilds of humans always have a place, and the strongest of the others take the rest.
    private static IEnumerable<GuildWarGuildSimpleInfo> Fit(World world) => Guilds.Ranked(world)
        .Where(shown => IsFit(Guilds.Find(world, (int)shown.id)!))
        .OrderByDescending(shown => HumansOf(world, (int)shown.id).Any())
        .Take(Rules.nGuildCountPerRound)
        .Select(shown => Describe(world, shown));

    private static IEnumerable<Player> HumansOf(World world, int guild) =>
        MembersOf(world, guild).Where(static player => !player.IsBot);

    private static IEnumerable<Player> MembersOf(World world, int guild) =>
        Guilds.All(world).FirstOrDefault(one => one.id == guild)?.members!.Select(member => world.Players.Find((int)member.uid))
            .OfType<Player>() ?? [];

    private static GuildWarGuildSimpleInfo Describe(World world, GuildDetailInfo shown) => new()
    {
        guild_id = shown.id,
        guild_name = shown.name,
        rank = shown.ranking,
        level = shown.level,
        total_fighting = shown.total_fighting,
        server_id = (uint)world.Options.ServerId,
        mem_count = shown.mem_count,
        master_name = shown.master_name,
    };

    // The guild with the highest bid chooses first, and takes the weakest; later, winners meet winners.
    private static void Pair(Turn turn, Cycle<GuildSeason> cycle, Period period)
    {
        var (season, chance) = (cycle.state, cycle.Chance());
        if (season.rounds.Count == 0)
        {
            season.guilds.ForEach(guild => BidForBots(turn, season, guild, chance));
        }

        season.guilds = [.. season.guilds.OrderByDescending(static guild => guild.bid)];
        foreach (var (place, guild) in season.guilds.Index().Where(guild =>
            season.rounds.Count == 0 && season.bids.Exists(bid => bid.guild == guild.Item.Id)))
        {
            if (Guilds.Find(turn.World, guild.Id) is { } bidder)
            {
                Guilds.Report(turn, bidder, GuildNewsMsgType.GUILD_NEWS_GUILD_WAR_ENTRY_RETURN,
                    new GuildNewsInfo { news_data = (uint)guild.bid, news_data1 = (uint)(place + 1) });
            }
        }

        // A guild whose opponent was dissolved gets one that had found no place.
        var free = season.guilds.FindAll(guild => Guilds.Find(turn.World, guild.Id) is not null);
        var others = Fit(turn.World).Where(guild => !season.guilds.Exists(one => one.guild.guild_id == guild.guild_id))
            .Take(free.Count % 2).Select(static guild => new Contender { guild = guild }).ToList();
        season.guilds.AddRange(others);
        free = [.. free.Concat(others).OrderByDescending(static guild => guild.wins).ThenByDescending(static guild => guild.bid)];
        List<GuildPair> pairs = [];
        while (free is [var first, _, ..])
        {
            var other = free.Skip(1).OrderBy(one => Met(season, first.Id, one.Id)).ThenByDescending(static one => one.wins)
                .ThenBy(static one => one.guild.total_fighting).First();
            free.RemoveAll(one => one == first || one == other);
            pairs.Add(new GuildPair { red = first.Id, blue = other.Id });
        }

        season.rounds.Add(pairs);
        season.maps =
        [
            .. pairs.Where(pair => HumansOf(turn.World, pair.red).Concat(HumansOf(turn.World, pair.blue)).Any())
                .Select(pair => Map(turn, season, pair, period, chance.Next())),
        ];
    }

    // Whoever leads a guild bids for it, also a bot. Where players are members, they read of it and their tickets pay.
    private static void BidForBots(Turn turn, GuildSeason season, Contender contender, Random chance)
    {
        var master = turn.World.Players.Find((int)(Guilds.Find(turn.World, contender.Id)?.Master?.uid ?? 0));
        if (master is { IsBot: false } || season.bids.Exists(bid => bid.guild == contender.Id))
        {
            return;
        }

        contender.bid = chance.Next(1, MostOfBots);
        if (master is not null && HumansOf(turn.World, contender.Id).Any())
        {
            var guild = Guilds.Find(turn.World, contender.Id)!;
            contender.bid = (int)Math.Min(contender.bid, guild.tickets);
            guild.tickets -= contender.bid;
            if (contender.bid > 0)
            {
                season.bids.Add(new GuildBid { guild = guild.id, name = master.Face.playername, count = contender.bid });
            }
        }
    }

    private static bool Met(GuildSeason season, int guild, int other) =>
        season.rounds.Exists(round => round.Exists(pair => pair.Has(guild) && pair.Has(other)));

    private static WarMap Map(Turn turn, GuildSeason season, GuildPair pair, Period period, int seed)
    {
        var begins = period.End;
        var ends = Mode.CalendarOf(turn.World).At(begins).End;
        var (red, blue) = Even([.. MembersOf(turn.World, pair.red)], [.. MembersOf(turn.World, pair.blue)]);
        var map = WarField.Make(Side(pair.red, red), Side(pair.blue, blue),
            [.. red.Select(player => Enlist(player, 0)), .. blue.Select(player => Enlist(player, 1))], Voice, begins, ends, seed);
        map.stake = season.guilds.Where(one => pair.Has(one.Id)).Sum(static one => (long)one.guild.total_fighting);
        return map;

        WarSide Side(int guild, List<Player> players) => new()
        {
            id = guild,
            name = season.guilds.Find(one => one.Id == guild)!.guild.guild_name,
            master = (int)(Guilds.Find(turn.World, guild)?.Master?.uid ?? 0),
            power = players.Sum(Power.Of),
        };
    }

    public static WarFighter Enlist(Player player, int side) =>
        new() { id = player.Id, side = side, power = Power.Of(player), isHuman = !player.IsBot };

    // A large guild meets a small one with as many men, and of its bots with those who are a match for them: with fewer, if
    // they are still too strong for the players' guild.
    private static (List<Player> Red, List<Player> Blue) Even(List<Player> red, List<Player> blue)
    {
        (red, blue) = red.Count <= blue.Count ? (red, Matches(blue, red)) : (Matches(red, blue), blue);
        foreach (var (bots, others) in new[] { (red, blue), (blue, red) }.Where(static pair =>
            pair.Item1.TrueForAll(static player => player.IsBot)))
        {
            while (bots.Count > Rules.nMincount && Lead(bots, others) > MostAhead)
            {
                bots.Remove(bots.MaxBy(Power.Of)!);
            }
        }

        return (red, blue);
    }

    // By the duels that a side would win, and by its men, who count doubly: they fight, and they hold the ground.
    private static double Lead(List<Player> side, List<Player> other)
    {
        var (own, foes) = (side.ConvertAll(Power.Of), other.ConvertAll(Power.Of));
        var won = own.Average(power => foes.Average(foe => Fights.ChanceOf(power, foe)));
        return won / (1 - won) * Math.Pow((double)own.Count / foes.Count, 2);
    }

    private static List<Player> Matches(List<Player> many, List<Player> few)
    {
        var chosen = many.FindAll(static player => !player.IsBot);
        foreach (var player in few.OrderByDescending(Power.Of).Skip(chosen.Count))
        {
            chosen.Add(many.Except(chosen)
                .MinBy(other => Math.Abs(Math.Log((Power.Of(other) + 1.0) / (Power.Of(player) + 1.0))))!);
        }

        return chosen;
    }

    private static GuildPair PairOf(GuildSeason season, WarMap map) =>
        season.rounds[^1].Find(pair => pair.red == map.sides[0].id)!;

    private static void Decide(Turn turn, Cycle<GuildSeason> cycle, GuildPair pair)
    {
        var (season, chance) = (cycle.state, cycle.Chance());
        Contender red = Of(pair.red), blue = Of(pair.blue);
        var map = season.maps.Find(map => map.SideOf(pair.red) >= 0);
        if (map is not null)
        {
            var field = new WarField(turn, map, Voice);
            field.Close();
            (pair.redScore, pair.blueScore) = (field.ScoreOf(0), field.ScoreOf(1));
        }
        else
        {
            var redWins = Fights.Odds(chance, red.guild.total_fighting, blue.guild.total_fighting);
            var (more, less) = (chance.Next((FewestPoints + MostPoints) / 2, MostPoints),
                chance.Next(FewestPoints, (FewestPoints + MostPoints) / 2));
            (pair.redScore, pair.blueScore) = redWins ? (more, less) : (less, more);
        }

        // A draw is for the guild that came as the weaker one.
        var redWon = pair.redScore == pair.blueScore
            ? red.guild.total_fighting <= blue.guild.total_fighting
            : pair.redScore > pair.blueScore;
        pair.winner = redWon ? pair.red : pair.blue;
        (redWon ? red : blue).wins++;
        (red.score, red.against) = (red.score + pair.redScore, red.against + pair.blueScore);
        (blue.score, blue.against) = (blue.score + pair.blueScore, blue.against + pair.redScore);
        if (map is not null)
        {
            GuildWarRewards.Settle(turn, cycle, pair, map);
        }

        Contender Of(int guild) => season.guilds.Find(one => one.Id == guild)!;
    }
}
