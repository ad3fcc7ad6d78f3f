using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Guilds that were there before the first player, each with a little past, and what bots do in any guild.</summary>
internal static class BotGuilds
{
    /// <summary>The id of the demo player's guild; the first bots are left for it.</summary>
    public const int Demos = 1;

    private const int Size = 20;
    private const int Level = 3;
    private const int Tickets = 1280;
    private const int DonationsInTheNews = 8;
    private const int HoursBetweenNews = 5;
    private const int Signs = 10;
    private const int Colors = 8;
    private const int HoursAway = 40;
    private const int MostKnocking = 3;

    // In a guild that a player leads, bots leave some places free for his friends.
    private const int PlacesForPlayers = 3;
    private const int CallersADay = 2;
    private const int SmallestGift = 20;
    private const int MostGiftsBefore = 37;
    private const string Knocks = "guild.knock";
    private const string Returns = "guild.return";

    // The seconds after which bots ask to join a guild that a player has founded.
    private static readonly int[] _firstKnocks = [6, 15, 40, 90, 180];

    public static void Register(Routes routes)
    {
        routes.OnTimer(Knocks, static (turn, numbers) => Knock(turn, Guilds.Find(turn.World, numbers[0])));
        routes.OnTimer(Returns, static (turn, numbers) =>
        {
            if (turn.World.Players.Find(numbers[0]) is { } host
                && Guilds.Of(turn.World, host)?.Member(turn.Player.Id) is not null)
            {
                Visits.Note(turn, host);
            }
        });
        routes.EachDay(Call);
    }

    public static void Start(Turn turn, List<Player> bots)
    {
        // A fifth of the bots are still looking for a guild.
        foreach (var (id, members) in Enumerable.Range(1, turn.World.Texts.All("guild").Length).Zip(bots.Take(bots.Count * 4 / 5)
            .Chunk(Size)))
        {
            if (id != Demos && !Guilds.Exists(turn.World, id) && Guilds.NextId(turn.World) <= id)
            {
                Found(turn, id, [.. members.OrderByDescending(Power.Of)]);
            }
        }

        turn.World.Repeat(() => TimeSpan.FromSeconds(turn.Random.Next(45, 100)), Live);
    }

    /// <summary>Makes a guild from scratch. The first of its members leads it, with the second's help.</summary>
    public static Guild Found(Turn turn, int id, List<Player> members)
    {
        foreach (var player in members)
        {
            if (Guilds.Of(turn.World, player) is { } other && other.id != id)
            {
                Guilds.Remove(turn, Guilds.Find(turn.World, other.id)!, player.Id);
            }
        }

        var guild = Guilds.Open(turn.World, id);
        var texts = turn.World.Texts.All("guild")[id - 1].Split('|');
        (guild.name, guild.description, guild.notice, guild.message) = (texts[0], texts[1], texts[2], texts[3]);
        (guild.level, guild.flag) = (Level, [(uint)(1 + (id - 1) % Signs), (uint)(1 + (id - 1) % Colors)]);

        (guild.exp, guild.tickets) = (guild.LevelRow!.nExp * 2 / 5, Tickets);

        // Every other guild takes whoever comes.
        guild.recruiting = id % 2 == 0 ? 1 : 0;
        guild.members = [.. members.Select((player, place) => new GuildMemberInfo
        {
            uid = (uint)player.Id,
            title = (uint)(place == 0 ? EGuildTitleType.GUILD_TITLE_MASTER
                : place == 1 ? EGuildTitleType.GUILD_TITLE_VICE_MASTER
                : EGuildTitleType.GUILD_TITLE_COMMON),
            total_contribution = (ulong)(10 * turn.Random.Next(50, 400)),
        })];
        guild.news = [.. News(turn, members)];
        foreach (var (age, entry) in guild.news.Index())
        {
            (entry.news_id, entry.op_time) =
                ((uint)(guild.news.Count - age), (uint)(turn.Now - ((age + 1) * HoursBetweenNews * 3600)));
        }

        return guild;
    }

    /// <summary>When a bot was last here, as others see it; 0 for those who walk the city, since they still are.</summary>
    public static long LastSeen(Turn turn, Player bot) =>
        bot.Place is not null ? 0 : turn.Now - ((1 + (bot.Id % HoursAway)) * ServerClock.SecondsAnHour);

    /// <summary>What a bot without a guild has given to one that is no more.</summary>
    public static ulong GivenBefore(Player bot) => (ulong)(SmallestGift * (bot.Id % MostGiftsBefore));

    /// <summary>Has bots ask to join a new guild, one after the other.</summary>
    public static void Hear(Turn turn, Guild guild)
    {
        foreach (var wait in _firstKnocks)
        {
            turn.Later(wait, Knocks, guild.id);
        }
    }

    /// <summary>A bot that was visited comes over as well, if it hasn't today.</summary>
    public static void Return(Turn turn, Player bot)
    {
        if (Visits.HasRoomToday(turn) && !Visits.HasCalled(turn, bot))
        {
            turn.For(bot).Later(turn.Random.Next(10, 30), Returns, turn.Player.Id);
        }
    }

    // While a member is looking, now and then somebody gives something, and somebody asks for a place.
    private static void Live(Turn turn)
    {
        var world = turn.World;
        foreach (var id in Guilds.All(world).Where(guild => guild.members!.Exists(IsPresent))
            .Select(static guild => guild.id).ToList())
        {
            var guild = Guilds.Find(world, id)!;
            if (BotsOf(world, guild) is { Length: > 0 } bots && turn.For(turn.Random.One(bots)) is var bot
                && Donations.IsDue(turn, guild.Member(bot.Player.Id)!))
            {
                Donations.Take(bot, guild, Gift(turn));
                var bowl = Cornucopia.Today(turn, guild).members!;
                if (!bowl.Contains(bot.Player.Id))
                {
                    bowl.Add(bot.Player.Id);
                }
            }

            if (world.Players.Find((int)guild.Master!.uid) is { IsBot: false } && (guild.applicants?.Count ?? 0) < MostKnocking)
            {
                Knock(turn, guild);
            }
        }

        bool IsPresent(GuildMemberInfo member) => world.Players.Find((int)member.uid)?.Session is not null;
    }

    // Somebody of about the master's power who has no guild yet. Those who wait at the door need a place, too.
    private static void Knock(Turn turn, Guild? guild)
    {
        if (guild is not null
            && guild.members!.Count + (guild.applicants?.Count ?? 0) + PlacesForPlayers < guild.LevelRow!.nMemCount
            && turn.World.Players.Find((int)guild.Master!.uid) is { } master
            && Bots.Near(turn.World, Power.Of(master), 1, turn.Random, bot =>
                guild.applicants?.Contains(bot.Id) != true && Guilds.Of(turn.World, bot) is null) is [var applicant, ..])
        {
            Joining.Knock(turn.For(applicant), guild);
        }
    }

    // Some have come by while the player was away.
    private static void Call(Turn turn)
    {
        if (Guilds.Of(turn.World, turn.Player) is { } guild)
        {
            var bots = BotsOf(turn.World, guild);
            turn.Random.Shuffle(bots);
            Array.ForEach(bots[..Math.Min(CallersADay, bots.Length)], bot => Visits.Note(turn.For(bot), turn.Player));
        }
    }

    private static Player[] BotsOf(World world, Guild guild) =>
        [.. guild.members!.Select(member => world.Players.Find((int)member.uid)).OfType<Player>()
            .Where(static player => player.IsBot)];

    private static CSVGuildDonation.Item Gift(Turn turn) => turn.Random.One([.. CSVGuildDonation.Instance().m_kItems.Values]);

    private static IEnumerable<GuildNewsInfo> News(Turn turn, List<Player> members)
    {
        foreach (var donor in members.TakeLast(DonationsInTheNews))
        {
            yield return Donations.NewsOf(donor, Gift(turn));
        }

        yield return new GuildNewsInfo { op_type = (uint)GuildNewsMsgType.GUILD_NEWS_GUILD_UPGRADE, news_data = Level };
        if (members is [_, var second, ..])
        {
            yield return new GuildNewsInfo
            {
                op_type = (uint)GuildNewsMsgType.GUILD_NEWS_BE_VICE_MASTER,
                char_uid = (uint)second.Id,
                char_name = second.Face.playername,
            };
        }
    }
}
