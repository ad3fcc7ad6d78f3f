using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>
/// Once an hour the boss comes down from the hills. Its cities fall one after the other, then its altars and its hall, and for a
/// few minutes all is held. Only the map is of the hour:
/// what a player has and wins is counted by the day, see <see cref="BossDays"/>.
/// </summary>
internal sealed class WorldBoss() : Mode<BossMap>("boss", "cities", "boss", "held", "closed")
{
    public const int Closed = 3;

    private const int Boss = 1;

    // In minutes.
    private const int Cities = 30, Hall = 23, Rest = 6, Pause = 1;

    private const int SecondsBetweenNews = 5;
    private const int Camps = 4;

    // How much earlier the towns of each further camp fall, so that they don't all fall at once.
    private const double Stagger = 0.05;

    private const int LinesKept = 10;

    // Of the bots who stand out at a city, and of what they do there in percent.
    private const int PowerOfHeroes = 40_000, LeastShare = 3, MostShare = 9;

    // Rows of CSVNotice.
    private const int Leaves = 103, Falls = 104;

    /// <summary>Keeps nothing itself, so that one instance serves every world.</summary>
    public static WorldBoss Mode { get; } = new();

    private static IEnumerable<CSVGlobalBossCity.Item> Rows => CSVGlobalBossCity.Instance().m_kItems.Values;

    public static void Register(Routes routes)
    {
        routes.Runs(Mode);
        routes.On<GameEvent>(ProtocolType.CS_GLOBALBOSS_REQFEED, static (turn, _) =>
            Mode.Advance(turn).state.reports.ForEach(report => turn.Send(ProtocolType.SSC_GLOBALBOSS_SYSFEED, report)));
        routes.On<GameEvent>(ProtocolType.CS_GLOBALBOSS_REQCITYSTATE, static (turn, request) =>
        {
            Require(turn);
            var city = CSVGlobalBossCity.Instance().GetItem((int)(request.uintparam?.FirstOrDefault() ?? 0))
                ?? throw new Refusal(Refusal.Malformed);
            SendCities(turn, Mode.Watch(turn), city);
        });
        routes.AtLeaving(static turn =>
        {
            if (turn.HasPlayer && Mode.Kept(turn).watchers.Contains(turn.Player.Id))
            {
                Mode.Advance(turn).state.watchers.Remove(turn.Player.Id);
            }
        });
    }

    public static void Require(Turn turn) => Limits.Require(turn, ELimitIndex.LI_GlobalBoss);

    public override ELimitIndex? System => ELimitIndex.LI_GlobalBoss;

    public override Calendar CalendarOf(World world) =>
        new([(0, Cities * 60), (Boss, Hall * 60), (2, Rest * 60), (Closed, Pause * 60)], (EventMinutes.WorldBoss * 60) + ServerClock.HourStart(world));

    public bool IsOpen(Turn turn) => CalendarOf(turn.World).At(turn.Now).Phase != Closed;

    /// <summary>Between two hours the map is shut for a minute, so that the new one is built afresh.</summary>
    public override void SendStage(Turn turn, Period period)
    {
        turn.Send(ProtocolType.SSC_GLOBALBOSS_STATE, new GameEvent { uintparam = [period.Phase == Closed ? 0u : 1] });
        if (period.Phase != Closed && Limits.Has(turn.Player, ELimitIndex.LI_GlobalBoss))
        {
            var map = Advance(turn).state;
            SendCities(turn, map, [.. Rows]);
            if (map.watchers.Contains(turn.Player.Id))
            {
                ShowEach(turn, map, Rows);
            }

            map.lines.ForEach(line => turn.Send(ProtocolType.CHAT_MSG, line));
        }
    }

    public override void Tend(Turn turn)
    {
        base.Tend(turn);
        if (turn.Now % SecondsBetweenNews == 0 && Kept(turn).watchers.Count > 0 && IsOpen(turn))
        {
            var map = Advance(turn).state;
            Tell(turn, map, Rows.Where(row => map.Of(row.id).State == CSVGlobalBossCity.Open));
        }
    }

    /// <summary>The present map for a player who looks at it now.</summary>
    public BossMap Watch(Turn turn)
    {
        var map = Advance(turn).state;
        if (map.watchers.Add(turn.Player.Id))
        {
            ShowEach(turn, map, Rows);
        }

        return map;
    }

    /// <summary>Takes damage off a city that was attacked in a cycle. It is still told of one that has fallen since.</summary>
    public void Hurt(Turn turn, CSVGlobalBossCity.Item row, int number, long damage)
    {
        var cycle = Advance(turn);
        var city = cycle.state.Of(row.id);
        if ((int)cycle.number!.Value != number || damage <= 0)
        {
            return;
        }

        city.damage[turn.Player.Id] = city.damage.GetValueOrDefault(turn.Player.Id) + damage;
        if (city.State != CSVGlobalBossCity.Open)
        {
            Tell(turn, cycle.state, [row]);
        }
        else if (city.Left(row.dCityHP, turn.Now) <= 0)
        {
            Take(turn, cycle, row, turn.Player);
        }
        else
        {
            cycle.Later(turn, city.FallsAt(row.dCityHP) - turn.Now, "fall", row.id);
            Tell(turn, cycle.state, [row]);
        }
    }

    /// <summary>Lets all who look at the map hear a line, and those who come later in the hour.</summary>
    public static void Say(Turn turn, BossMap map, ChatMsg line)
    {
        map.lines = [.. map.lines.TakeLast(LinesKept - 1), line];
        ToThose(turn, static _ => true, hearer => hearer.Send(ProtocolType.CHAT_MSG, line));
    }

    /// <summary>Bots that change their language take back what they said here, too.</summary>
    public void ForgetBots(Turn turn) => turn.World.Documents.Get("mode:" + Name).Part<Cycle<BossMap>>()
        .state.lines.RemoveAll(line => !Chat.IsOfPlayer(turn.World, line));

    /// <summary>Tells everybody of something that happened, and keeps it for those who come later.</summary>
    public static void Report(Turn turn, BossMap map, EGlobalBossReport kind, int city, int number, params string[] words)
    {
        var report = new GameEvent { uintparam = [(uint)kind, (uint)city, (uint)number, (uint)turn.Now], strparam = [.. words] };
        map.reports.Add(report);
        ToThose(turn, static _ => true, listener => listener.Send(ProtocolType.SSC_GLOBALBOSS_SYSFEED, report));
    }

    protected override bool IsWatched(World world, Cycle<BossMap> cycle) => cycle.state.watchers.Count > 0;

    protected override void Retell(Turn turn, Cycle<BossMap> cycle) => Tell(turn, cycle.state, Rows);

    protected override void Begin(Turn turn, Cycle<BossMap> cycle, BossMap? last)
    {
        var (start, map) = (turn.Now, cycle.state);
        foreach (var camp in Rows.GroupBy(static row => row.nCamp))
        {
            var (own, worn) = (camp.Where(static row => row.nCityType != CSVGlobalBossCity.Altar).ToList(), 0.0);
            foreach (var row in own)
            {
                worn += row.dCityHP / own.Sum(static city => city.dCityHP);
                map.Of(row.id).end = start + (long)(60 * Cities * worn * (1 - (Stagger * (row.nCamp - 1))));
            }
        }

        // The altars last into the boss's own time: players who take them earlier weaken it.
        foreach (var row in Rows.Where(static row => row.nCityType == CSVGlobalBossCity.Altar))
        {
            map.Of(row.id).end = start + (60 * (Cities + (Hall * row.nCamp / (Camps + 1))));
        }

        if (CSVGlobalBossCity.Instance().Boss is { } hall)
        {
            map.Of(hall.id).end = start + (60 * (Cities + Hall));
        }

        var chance = cycle.Chance();
        foreach (var (bot, row) in Bots.Near(turn.World, PowerOfHeroes, Rows.Count(), chance).Zip(Rows))
        {
            (map.Of(row.id).hero, map.Of(row.id).share) = (bot.Id, chance.Next(LeastShare, MostShare));
        }

        Open(turn, cycle, Rows.Where(static row => row.nFirstCity != 0));
    }

    protected override void OnPhase(Turn turn, Cycle<BossMap> cycle, Period period)
    {
        if (period.Phase == Boss)
        {
            Announce(turn, Leaves, "");
        }
    }

    protected override void OnTimer(Turn turn, Cycle<BossMap> cycle, Due due)
    {
        // What players do sets a second, earlier time.
        if (CSVGlobalBossCity.Instance().GetItem(due.Numbers[0]) is { } row
            && cycle.state.Of(row.id) is { State: CSVGlobalBossCity.Open } city && city.Left(row.dCityHP, turn.Now) <= 0)
        {
            Take(turn, cycle, row, turn.World.Players.Find(city.hero));
        }
    }

    private static void Open(Turn turn, Cycle<BossMap> cycle, IEnumerable<CSVGlobalBossCity.Item> rows)
    {
        foreach (var row in rows)
        {
            var city = cycle.state.Of(row.id);
            city.opened = turn.Now;
            cycle.Later(turn, city.end - turn.Now, "fall", row.id);
        }
    }

    private static void Take(Turn turn, Cycle<BossMap> cycle, CSVGlobalBossCity.Item row, Player? last)
    {
        var map = cycle.state;
        map.Of(row.id).fell = turn.Now;
        var next = Rows.Where(other => row.Roads.Contains(other.id) && map.Of(other.id).State == CSVGlobalBossCity.Locked
            && Rows.Where(before => before.Roads.Contains(other.id))
                .All(before => map.Of(before.id).State == CSVGlobalBossCity.Held)).ToList();
        Open(turn, cycle, next);
        if (row.Counts)
        {
            Report(turn, map, EGlobalBossReport.CityTaken, row.id, 0);
        }

        if (last is not null && (row.nCamp == CSVGlobalBossCity.BossCamp || !last.IsBot))
        {
            Report(turn, map, EGlobalBossReport.CityBeaten, row.id, 0, last.Face.playername ?? "", row.strName);
        }

        if (row.nCamp == CSVGlobalBossCity.BossCamp)
        {
            Announce(turn, Falls, last?.Face.playername ?? "");
        }

        Tell(turn, map, [row, .. next]);
        BossTalk.Cheer(turn, map, row);
    }

    // The words fill the notice's text, which the game has.
    private static void Announce(Turn turn, int notice, string words)
    {
        var line =
            new ChatMsg { iChatType = (int)EChatMsgType.CMT_System, iSrcID = notice, strContent = words, iChatTime = turn.Now };
        ToThose(turn, static _ => true, listener => listener.Send(ProtocolType.CHAT_MSG, line));
    }

    private static void Tell(Turn turn, BossMap map, IEnumerable<CSVGlobalBossCity.Item> rows) =>
        ToThose(turn, map.watchers.Contains, watcher => ShowEach(watcher, map, rows));

    /// <summary>The game redraws a city only when it comes alone.</summary>
    private static void ShowEach(Turn turn, BossMap map, IEnumerable<CSVGlobalBossCity.Item> rows)
    {
        foreach (var row in rows)
        {
            SendCities(turn, map, row);
        }
    }

    private static void ToThose(Turn turn, Func<int, bool> who, Action<Turn> send)
    {
        foreach (var player in turn.World.Players.Online.Where(player =>
            who(player.Id) && Limits.Has(player, ELimitIndex.LI_GlobalBoss)))
        {
            send(turn.For(player));
        }
    }

    private static void SendCities(Turn turn, BossMap map, params CSVGlobalBossCity.Item[] rows) =>
        turn.Send(ProtocolType.SSC_GLOBALBOSS_CITYINFO,
            new SSCSysGlobalBossCityInfo { cityinfo = [.. rows.Select(row => Show(turn, map.Of(row.id), row))] });

    private static GlobalBossCity Show(Turn turn, BossCity city, CSVGlobalBossCity.Item row) => new()
    {
        nid = row.id,
        nistate = city.State,
        dnowhp = Math.Ceiling(city.Left(row.dCityHP, turn.Now)),
        bcanattack = city.State == CSVGlobalBossCity.Open,
        player_data = Champions(turn, city, row),
    };

    // Who did most to the city, and what the one who looks has done himself.
    private static GameEvent? Champions(Turn turn, BossCity city, CSVGlobalBossCity.Item row)
    {
        var (id, damage) = city.damage.Select(static own => (own.Key, own.Value))
            .Append((city.hero, (long)(city.Worn(row.dCityHP, turn.Now) * city.share / 100))).MaxBy(static own => own.Item2);
        if (damage == 0 || turn.World.Players.Find(id) is not { } champion)
        {
            return null;
        }

        var avatar = champion.Face.avatarInfo ?? Avatars.Default(champion.Face.avatarmodel);
        return new GameEvent
        {
            strparam = [champion.Face.playername ?? ""],
            uintparam =
            [
                (uint)Bots.HomeServer(turn.World, champion), (uint)avatar.iAvatarIcon,
                (uint)avatar.iAvatarIconType, (uint)avatar.iAvatarFrame,
            ],
            uint64param = [(ulong)damage, (ulong)city.damage.GetValueOrDefault(turn.Player.Id)],
        };
    }

    /// <summary>The state as it was left, for looking at only.</summary>
    private BossMap Kept(Turn turn) => turn.World.Documents.Get("mode:" + Name).Look<Cycle<BossMap>>().state;
}
