using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Players that the server plays: they fill lists and rankings, and some live in the city.</summary>
internal static class Bots
{
    private const int Characters = 6;
    private const int HomeServers = 8;

    // The ladder of power: a fifth of the bots are for beginners, and the first tenth towers over the rest, so that a player who
    // has won the campaign still finds somebody ahead of him.
    private const double Weakest = 300;
    private const double FirstHour = 4000;
    private const double Beginners = 0.2;
    private const double Champions = 0.9;
    private const double MoreOfAChampion = 0.2;

    /// <summary>The power of the first one, without a champion's extra.</summary>
    public const long Strongest = 100_000;

    public static void Register(Routes routes) => routes.AtStart(Start, StartStep.Bots);

    /// <summary>
    /// The bots whose power is nearest to the given one, nearest first; with a source of chance, drawn from twice as many.
    /// </summary>
    public static List<Player> Near(World world, int power, int count, Random? random = null, Func<Player, bool>? fits = null)
    {
        var near = world.Players.Bots.Where(fits ?? (_ => true)).OrderBy(Distance)
            .Take(random is null ? count : 2 * count).ToArray();
        random?.Shuffle(near);
        return [.. near.Take(count).OrderBy(Distance)];

        double Distance(Player bot) => Math.Abs(Math.Log((Power.Of(bot) + 1.0) / (power + 1.0)));
    }

    /// <summary>
    /// The row of CSVTopTeamServerList that names a player's home server where players of several servers meet.
    /// </summary>
    public static int HomeServer(World world, Player player) =>
        player.IsBot ? 1 + (player.Id % HomeServers) : world.Options.ServerId;

    /// <summary>The powers of a number of bots, ordered so that any stretch of them has weak and strong ones alike.</summary>
    public static int[] Ladder(int count)
    {
        var goldenSection = (Math.Sqrt(5) - 1) / 2;
        var powers = new int[count];
        foreach (var (rung, bot) in Enumerable.Range(0, count).OrderBy(bot => (bot + 1) * goldenSection % 1).Index())
        {
            var height = (rung + 1.0) / count;
            var glory = Math.Max(0, height - Champions) / (1 - Champions);
            powers[bot] = (int)(height < Beginners
                ? Weakest * Math.Pow(FirstHour / Weakest, height / Beginners)
                : FirstHour * Math.Pow(Strongest / FirstHour, (height - Beginners) / (1 - Beginners))
                    * (1 + (MoreOfAChampion * glory)));
        }

        return powers;
    }

    private static void Start(Turn turn)
    {
        BotNames.Translate(turn);
        var (bots, wanted) = (turn.World.Players.Bots.ToList(), turn.World.Options.Bots);
        if (bots.Count < wanted)
        {
            var men = Names(turn, row => row.strManName);
            var women = new Stack<string>(Names(turn, row => row.strFemaleName).Except(men));
            while (bots.Count < wanted && men.Count > 0 && women.Count > 0)
            {
                bots.Add(Make(turn, men, women));
            }
        }

        // Also those of an older world, or of a ladder of another length.
        foreach (var (bot, power) in bots.Zip(Ladder(bots.Count)).Where(pair => pair.First.Look<Rung>().power != pair.Second))
        {
            bot.Part<Rung>().power = power;
            BotArmy.Arm(turn.World, bot, power);
            bot.User.avatarInfo = Portrait(bot, bot.Face.avatarmodel, turn.Random);
        }

        if (wanted > 0 && bots.Count > 0)
        {
            BotGuilds.Start(turn, bots);
            Strollers.Start(turn, bots);
            Gossip.Start(turn);
            News.StartBots(turn.World);
        }
    }

    // Every free pair of a surname and a name, in any order. The table's columns differ in length.
    private static Stack<string> Names(Turn turn, Func<CSVName.Item, string> given)
    {
        var rows = CSVName.Instance().m_kItems.Values;
        var names = (from surname in rows.Select(row => row.strSurname)
                     from name in rows.Select(given)
                     where surname.Length > 0 && name.Length > 0
                     select string.Format(CultureInfo.InvariantCulture, turn.World.Texts["name"], surname, name)).ToArray();
        turn.Random.Shuffle(names);
        return new(names.Except(turn.World.Players.All.Select(player => player.Face.playername ?? ""),
            StringComparer.OrdinalIgnoreCase));
    }

    private static Player Make(Turn turn, Stack<string> men, Stack<string> women)
    {
        var bot = turn.World.Players.Make(account: 0);

        // In turn, so that neighbours on a list or a street differ.
        var character = bot.Id % Characters;
        var name = (character < Characters / 2 ? men : women).Pop();
        (bot.User.playername, bot.User.avatarmodel) = (name, character);
        return bot;
    }

    // The bot's own face, a general's or a mask, and now and then a frame that was won.
    private static SelfAvatar Portrait(Player bot, int character, Random random)
    {
        var portrait = Avatars.Default(character);
        var rows = CSVAvatar.Instance().m_kItems.Values;
        var masks = rows.Where(row => row.nType == (int)EAvatarInfoType.EAST_AVATAR_ICON && row.nIndex >= Characters).ToArray();
        var frames = rows.Where(row => row.nType == (int)EAvatarInfoType.EAST_AVATAR_FRAME).ToArray();
        (portrait.iAvatarIcon, portrait.iAvatarIconType) = random.Next(5) switch
        {
            0 or 1 when Cards.Commanders(bot).FirstOrDefault() is { } leader => (leader.cardID, (int)EAvatarIconType.EAIT_CARD),
            2 when masks.Length > 0 => (random.One(masks).id, (int)EAvatarIconType.EAIT_NORMAL),
            _ => (portrait.iAvatarIcon, portrait.iAvatarIconType),
        };
        if (frames.Length > 0 && random.Next(3) == 0)
        {
            portrait.iAvatarFrame = random.One(frames).id;
        }

        return portrait;
    }

    private sealed class Rung
    {
        public int power;
    }
}
