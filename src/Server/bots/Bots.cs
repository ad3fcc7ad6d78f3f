using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Players that the server plays: they fill lists and rankings, and some live in the city.</summary>
internal static class Bots
{
    private const int Characters = 6;
    private const int HighestLevel = 100;
    private const int LevelsPerTroop = 6;

    public static void Register(Routes routes) => routes.AtStart(Start, StartStep.Bots);

    private static void Start(Turn turn)
    {
        var bots = turn.World.Players.Bots.ToList();
        var men = Names(turn, row => row.strManName);
        var women = new Stack<string>(Names(turn, row => row.strFemaleName).Except(men));
        while (bots.Count < turn.World.Options.Bots && men.Count > 0 && women.Count > 0)
        {
            bots.Add(Make(turn, men, women));
        }

        if (turn.World.Options.Bots > 0 && bots.Count > 0)
        {
            BotGuilds.Start(turn, bots);
            Strollers.Start(turn, bots);
            Gossip.Start(turn);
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
        return new(names.Except(turn.World.Players.All.Select(player => player.Face.playername ?? ""), StringComparer.OrdinalIgnoreCase));
    }

    private static Player Make(Turn turn, Stack<string> men, Stack<string> women)
    {
        var random = turn.Random;
        var bot = turn.World.Players.Make(account: 0);

        // In turn, so that neighbours on a list or a street differ.
        var character = bot.Id % Characters;
        var name = (character < Characters / 2 ? men : women).Pop();

        // Many small lords, few great ones.
        var level = 1 + (int)(Math.Pow(random.NextDouble(), 1.6) * HighestLevel);
        Arm(bot, level, random);
        (bot.User.playername, bot.User.avatarmodel, bot.User.avatarInfo) = (name, character, Portrait(bot, character, random));
        return bot;
    }

    // An army that a player of so many levels might have gathered.
    private static void Arm(Player bot, int level, Random random)
    {
        var best = 3 + (level / 25);
        var generals = CSVCard.Instance().m_kItems.Values.Where(card => card is { nOnlyAvatar: 0, nUncommon: 0 } && card.nQuality <= best && card.nQuality >= best - 2).ToArray();
        random.Shuffle(generals);
        foreach (var (general, troop) in generals.Take(1 + (level / LevelsPerTroop)).Zip(Troops.Of(bot).InUse.troops!))
        {
            troop.commandercardguid = Cards.Put(bot, general.id, Math.Max(1, level - random.Next(4)), general.nQuality < 5 ? Math.Min(3, level / 30) : 0).guid;
        }

        foreach (var soldiers in Runes.Tech(bot).soldires!)
        {
            soldiers.level = Math.Clamp((level + random.Next(20)) / 20, 1, 5);
        }

        Power.Record(bot);
    }

    // The own face, a general's or a mask, and now and then a frame that was won.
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
}
