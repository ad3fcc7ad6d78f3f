using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The lantern week. Battles at the village fairs earn points for the player, his guild and the whole server, and their
/// goals bring everybody who did his part a reward. What nobody fetched comes by mail when the week ends.
/// </summary>
internal sealed class Holiday() : Mode<Holiday.LanternWeek>("holiday")
{
    private const int Settings = 1;
    private const int Unfetched = 411;

    // What the others bring in, an hour.
    private const int VillagersPace = 900;
    private const int MembersPace = 3;

    private static readonly Holiday _week = new();

    public static void Register(Routes routes)
    {
        routes.Runs(_week);
        routes.On(ProtocolType.CS_GET_HOLIDAY_INFO, Send);
        routes.On<GameEvent>(ProtocolType.CS_HOLIDAY_GET_GUILD_REWARD,
            (turn, request) => _week.Claim(turn, ERewardBoxType.ERB_HOLIDAY_GUILD, request.Number(0)), Send);
        routes.On<GameEvent>(ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD,
            (turn, request) => _week.Claim(turn, ERewardBoxType.ERB_HOLIDAY_SERVER, request.Number(0)), Send);
        routes.On(ProtocolType.CS_BUY_CHALLENGE_COUNT, BuyAttempts, TellAttempts);
        routes.WithActivities(Send);
        routes.TellsEachDay(Send);
    }

    public static bool IsOpen(World world) =>
        CSVActivity.Instance().m_kItems.Values.Any(row =>
            row.nType == (int)EActivityType.EAT_Holiday && Activities.Runs(world, row));

    /// <summary>Counts battles at the fairs, won or lost.</summary>
    public static void Fought(Turn turn, int battles)
    {
        var cycle = _week.Act(turn);
        var (points, guest) = (battles * HolidayRules.PointsABattle, GuestOf(turn, cycle.state));
        guest.points += points;
        cycle.state.points += points;
        if (guest.guild != 0)
        {
            guest.forGuild += points;
            cycle.state.guilds[guest.guild] = cycle.state.guilds.GetValueOrDefault(guest.guild) + points;
        }

        Send(turn);
    }

    public override Calendar CalendarOf(World world) => ServerClock.Weeks(world);

    protected override void Begin(Turn turn, Cycle<LanternWeek> cycle, LanternWeek? last) => cycle.state.began = turn.Now;

    protected override void Finish(Turn turn, Cycle<LanternWeek> cycle)
    {
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            Pay(turn, cycle, player.Id, () =>
            {
                var own = turn.For(player);
                ERewardBoxType[] kinds = [ERewardBoxType.ERB_HOLIDAY_GUILD, ERewardBoxType.ERB_HOLIDAY_SERVER];
                List<Reward> owed = [.. kinds.SelectMany(kind =>
                    Goals(kind).Where((goal, place) => MayClaim(own, cycle.state, kind, goal, place))).SelectMany(RewardsOf)];
                if (owed.Count > 0)
                {
                    Mails.Send(own, Unfetched, owed);
                }
            });
        }
    }

    private static void Send(Turn turn)
    {
        if (!IsOpen(turn.World) || CSVHoliday.Instance().GetItem(Settings) is not { } settings)
        {
            return;
        }

        var state = _week.Advance(turn).state;
        var guest = state.guests.GetValueOrDefault(turn.Player.Id) ?? new LanternGuest();
        var guild = Guilds.Of(turn.World, turn.Player)?.id ?? 0;
        turn.Send(ProtocolType.SC_GET_HOLIDAY_INFO, new SCHolidayInfo
        {
            self_jifen = guest.points,
            self_guild_contribution = guest.guild == guild ? guest.forGuild : 0,
            guild_contribution = TotalOf(turn, state, ERewardBoxType.ERB_HOLIDAY_GUILD),
            guild_rewarded = guest.guildClaims,
            server_contribution = TotalOf(turn, state, ERewardBoxType.ERB_HOLIDAY_SERVER),
            server_rewarded = guest.serverClaims,
            left_challenge_count = HolidayLevels.Attempts.Left(turn),
            cur_challenge_buy_count = Purchases(turn, settings),
            unlock_mapid = CSVLevel.Instance().m_kItems.Values.Where(level => level.nType == (int)EGuanQiaType.CQ_Holiday)
                .Max(level => level.nMap),
            shop_ids = [.. new[] { settings.nMarketId1, settings.nMarketId2 }.Where(shop => shop != 0)],
        });
    }

    private static void BuyAttempts(Turn turn)
    {
        var settings = CSVHoliday.Instance().GetItem(Settings);
        EGameEvent? refusal = !IsOpen(turn.World) || settings is null ? EGameEvent.GE_HOLIDAY_ACTIVITY_NOT_OPEN
            : Purchases(turn, settings) >= settings.nChallengeBuyCount ? EGameEvent.GE_HOLIDAY_CHALLENGE_BUY_COUNT_LIMIT
            : Assets.Held(turn.Player, ERewardType.RT_Money) < settings.nPrice
                ? EGameEvent.GE_HOLIDAY_CHALLENGE_BUY_COUNT_RES_LIMIT
            : null;
        if (refusal is { } why)
        {
            turn.Event(why);
            return;
        }

        Assets.Pay(turn, ERewardType.RT_Money, settings!.nPrice);
        Assets.Send(turn);
        HolidayLevels.Attempts.Buy(turn, settings.nGetCount);
    }

    private static void TellAttempts(Turn turn)
    {
        if (CSVHoliday.Instance().GetItem(Settings) is { } settings)
        {
            turn.Event(EGameEvent.GE_HOLIDAY_CHALLENGE_COUNT, HolidayLevels.Attempts.Left(turn), Purchases(turn, settings));
        }
    }

    private static int Purchases(Turn turn, CSVHoliday.Item settings) =>
        HolidayLevels.Attempts.Bought(turn) / Math.Max(1, settings.nGetCount);

    /// <summary>In the order in which the game counts them.</summary>
    private static List<CSVPhaseReward.Item> Goals(ERewardBoxType kind) => Chests.All(kind);

    private static List<Reward> RewardsOf(CSVPhaseReward.Item goal) => Rewards.Read(goal.sReward1, goal.sReward2, goal.sReward3);

    private static int TotalOf(Turn turn, LanternWeek state, ERewardBoxType kind)
    {
        var hours = (turn.Now - state.began) / ServerClock.SecondsAnHour;
        return (int)(kind == ERewardBoxType.ERB_HOLIDAY_SERVER ? state.points + (hours * VillagersPace)
            : Guilds.Of(turn.World, turn.Player) is { } guild ? state.guilds.GetValueOrDefault(guild.id)
                + (hours * MembersPace * (guild.members!.Count - 1))
            : 0);
    }

    private static bool MayClaim(Turn turn, LanternWeek state, ERewardBoxType kind, CSVPhaseReward.Item goal, int place)
    {
        if (state.guests.GetValueOrDefault(turn.Player.Id) is not { } guest
            || CSVHoliday.Instance().GetItem(Settings) is not { } settings)
        {
            return false;
        }

        var (own, needed, claimed) = kind == ERewardBoxType.ERB_HOLIDAY_GUILD
            ? (guest.guild == Guilds.Of(turn.World, turn.Player)?.id ? guest.forGuild : 0, settings.nMinValueGetGuildReward,
                guest.guildClaims)
            : (guest.points, settings.nMinValueGetServerReward, guest.serverClaims);
        return needed >= 0 && own >= needed && TotalOf(turn, state, kind) >= goal.nLimit && ((claimed >> place) & 1) == 0;
    }

    /// <summary>What somebody has done for one guild doesn't go with him to the next.</summary>
    private static LanternGuest GuestOf(Turn turn, LanternWeek state)
    {
        state.guests.TryAdd(turn.Player.Id, new LanternGuest());
        var guest = state.guests[turn.Player.Id];
        if (Guilds.Of(turn.World, turn.Player)?.id is { } guild && guild != guest.guild)
        {
            (guest.guild, guest.forGuild) = (guild, 0);
        }

        return guest;
    }

    private void Claim(Turn turn, ERewardBoxType kind, int id)
    {
        Refusal.Unless(IsOpen(turn.World), "UI_Holiday12");
        var cycle = Act(turn);
        var (place, goal) = Goals(kind).Index().FirstOrDefault(pair => pair.Item.id == id);
        Refusal.Unless(goal is not null, Refusal.Malformed);
        Refusal.Unless(MayClaim(turn, cycle.state, kind, goal, place), Refusal.NotEarned);
        var guest = GuestOf(turn, cycle.state);
        if (kind == ERewardBoxType.ERB_HOLIDAY_GUILD)
        {
            guest.guildClaims |= 1 << place;
        }
        else
        {
            guest.serverClaims |= 1 << place;
        }

        Rewards.Grant(turn, RewardsOf(goal), ERewardSourceType.RST_HOLIDAY_REWARD);
    }

    internal sealed class LanternWeek
    {
        public long began;

        /// <summary>Of all players.</summary>
        public long points;

        /// <summary>By the guild's id.</summary>
        public Dictionary<int, long> guilds = [];

        /// <summary>By the player's id.</summary>
        public Dictionary<int, LanternGuest> guests = [];
    }

    internal sealed class LanternGuest
    {
        public int points;
        public int guild;

        /// <summary>What he brought his guild.</summary>
        public int forGuild;

        /// <summary>A bit for each goal in the table's order.</summary>
        public int guildClaims;
        public int serverClaims;
    }
}
