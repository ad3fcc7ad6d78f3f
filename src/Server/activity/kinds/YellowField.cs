using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The day's war game. All players of the server wear down one army; what the bots have done follows from the hour, so that
/// nothing has to run while nobody looks.
/// </summary>
internal sealed class YellowField() : Mode<YellowState>("yellow", "day")
{
    private const int OneOf = 3;

    // How long the bots alone need for the whole army. Players who help end the day's game earlier.
    private const int HoursOfBots = 23;

    private const double KillsForAPower = 0.34;
    private const int SecondsForAVersion = 10;
    private const int VersionsADay = ServerClock.SecondsADay / SecondsForAVersion;
    private const int SecondsForNews = 180;
    private const int KindsOfNews = 3;
    private const int OwnNews = 4;
    private const int NewsAtOnce = 3;
    private const int Rows = 10;

    /// <summary>The kind of their letters in CSVTopListAward.</summary>
    private const int Letters = 32;

    public override Shared.Calendar CalendarOf(World world) => ServerClock.Days(world);

    /// <summary>The power at which the leader of an area appears; that of area 0 is the whole army's.</summary>
    public static long Threshold(int area) =>
        CSVYellowBattleNPCOpen.Instance().GetItem(area) is { } row
            && long.TryParse(row.strZhanli, CultureInfo.InvariantCulture, out var power)
            ? power
            : 0;

    /// <summary>What is left of the army's power.</summary>
    public long Left(Turn turn) => Left(turn, Advance(turn));

    public void Beat(Turn turn, int kills, long power)
    {
        var state = Act(turn).state;
        state.kills[turn.Player.Id] = state.kills.GetValueOrDefault(turn.Player.Id) + kills;
        state.beaten += power;
        state.fights++;
    }

    public int Kills(Turn turn) => Advance(turn).state.kills.GetValueOrDefault(turn.Player.Id);

    /// <param name="known">The version that the game already has; the list is empty if that is the current one.</param>
    public SCYellowBattleActivityInfo Describe(Turn turn, int known)
    {
        var cycle = Advance(turn);
        var version = 1 + (int)((turn.Now - CalendarOf(turn.World).StartOf(cycle.number!.Value)) / SecondsForAVersion)
            + (cycle.state.fights * VersionsADay);
        return new SCYellowBattleActivityInfo
        {
            nVersion = version,
            nZhanli = Left(turn, cycle),
            playerRecord = version == known
                ? null
                : [.. Standings(turn, cycle).Take(Rows).Index().Select(static row => new SCYellowBattlePlayerRecord
                {
                    nRank = row.Index + 1,
                    sName = row.Item.Player.Face.playername,
                    nKilledWarriors = row.Item.Kills,
                })],
        };
    }

    public SCYellowBattleNotices News(Turn turn, int known)
    {
        var cycle = Advance(turn);
        var slot = (int)((turn.Now - CalendarOf(turn.World).StartOf(cycle.number!.Value)) / SecondsForNews);
        var version = 1 + slot + (cycle.state.fights * VersionsADay);
        if (version == known)
        {
            return new SCYellowBattleNotices { nVersion = version };
        }

        var (random, fighters) = (new Random(slot), Standings(turn, cycle).Where(static row => row.Player.IsBot).ToArray());
        var news = fighters.Length == 0 ? [] : Enumerable.Range(0, NewsAtOnce)
            .Select(_ => new SCYellowBattleOneNotice
            {
                nZhanli = 1 + random.Next(KindsOfNews),
                sName = random.One(fighters).Player.Face.playername,
            });
        var own = cycle.state.kills.Keys.Select(turn.World.Players.Find).OfType<Player>()
            .Select(static player => new SCYellowBattleOneNotice { nZhanli = OwnNews, sName = player.Face.playername });
        return new SCYellowBattleNotices { nVersion = version, kNotice = [.. own, .. news] };
    }

    public SCGuildHuangjinRankingInfo Guilds(Turn turn)
    {
        var guilds = Standings(turn, Advance(turn))
            .Select(row => (Guild: Server.Guilds.NameFor(turn.World, row.Player), row.Kills))
            .Where(static row => row.Guild is not null && row.Kills > 0)
            .GroupBy(static row => row.Guild, static row => row.Kills)
            .OrderByDescending(static guild => guild.Sum())
            .Select(static (guild, index) => new GuildHuangjinRankingNode
            {
                ranking = (uint)index + 1,
                name = guild.Key,
                huangjin_member_count = (uint)guild.Count(),
                huangjin_total_killed = (uint)guild.Sum(),
            }).ToList();
        var own = Server.Guilds.NameFor(turn.World, turn.Player);
        return new SCGuildHuangjinRankingInfo
        {
            rankings = [.. guilds.Take(Rows)],
            self_guild_info = own is null
                ? null
                : guilds.Find(guild => guild.name == own) ?? new GuildHuangjinRankingNode { name = own },
        };
    }

    protected override void Finish(Turn turn, Cycle<YellowState> cycle)
    {
        foreach (var (place, (player, _)) in Standings(turn, cycle).Index()
            .Where(row => cycle.players.Contains(row.Item.Player.Id)))
        {
            Pay(turn, cycle, player.Id, () => RankLetters.Send(turn.For(player), Letters, place + 1));
        }
    }

    private long Left(Turn turn, Cycle<YellowState> cycle) =>
        Math.Max(0, Threshold(0) - cycle.state.beaten - (long)(Threshold(0) * DoneByBots(turn, cycle)));

    private double DoneByBots(Turn turn, Cycle<YellowState> cycle) =>
        Math.Clamp((turn.Now + 1 - CalendarOf(turn.World).StartOf(cycle.number!.Value))
            / (double)(HoursOfBots * ServerClock.SecondsAnHour), 0, 1);

    /// <summary>
    /// Whoever takes part, best first. The asking player is always there,
    /// for an empty list would say that nothing is new.
    /// </summary>
    private List<(Player Player, int Kills)> Standings(Turn turn, Cycle<YellowState> cycle)
    {
        var bots = turn.World.Players.Bots.Where(static bot => bot.Id % OneOf == 0)
            .Select(bot => (Player: bot,
                Zeal: Math.Sqrt(Power.Of(bot)) * (0.5 + new Random(bot.Id ^ (int)cycle.number!.Value).NextDouble()))).ToList();
        var killsOfBots = Threshold(0) * DoneByBots(turn, cycle) * KillsForAPower;
        var zeal = Math.Max(1, bots.Sum(static bot => bot.Zeal));
        var people = cycle.state.kills.Select(row => (Player: turn.World.Players.Find(row.Key)!, Kills: row.Value)).ToList();
        if (turn.HasPlayer && !cycle.state.kills.ContainsKey(turn.Player.Id))
        {
            people.Add((turn.Player, 0));
        }

        return
        [
            .. people.Concat(bots.Select(bot => (bot.Player, (int)(killsOfBots * bot.Zeal / zeal))))
                .OrderByDescending(static row => row.Item2).ThenBy(static row => row.Item1.Id),
        ];
    }
}

internal sealed class YellowState
{
    /// <summary>By player.</summary>
    public Dictionary<int, int> kills = [];

    /// <summary>The power that players have taken from the army.</summary>
    public long beaten;

    public int fights;
}
