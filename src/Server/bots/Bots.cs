using Shared;

namespace Server;

/// <summary>Players that the server plays: they fill lists and rankings, and some stroll through the city.</summary>
internal static class Bots
{
    private const int BesideNpc = 1000;
    private const int Characters = 6;
    private const int Strollers = 20;
    private const int TroopsMost = 5;

    // Power spreads evenly over its magnitude: many small lords, few great ones.
    private const double LeastPower = 300;
    private const double MostPower = 60000;

    private static readonly string[] _greetings = ["Morning, neighbour.", "Mind the ferry, it leaks.", "Who took the beam?", "Orders are cheap today.", "Anyone for a guild?", "The reeds are on fire again."];

    public static void Start(Turn turn)
    {
        var bots = turn.World.Players.All.Where(player => player.IsBot && player.HasCharacter).ToList();
        var names = CSVName.Instance().m_kItems.Values.ToList();
        while (bots.Count < turn.World.Options.Bots && names.Count > 0)
        {
            bots.Add(Make(turn, names));
        }

        foreach (var bot in bots.Take(Strollers))
        {
            bot.Place = Somewhere(turn);
            turn.World.After(Pause(turn), next => Stroll(next, bot));
        }
    }

    private static Player Make(Turn turn, List<CSVName.Item> names)
    {
        var random = turn.Random;
        var bot = turn.World.Players.Make(account: 0);
        var avatar = random.Next(Characters);
        var name = "";
        do
        {
            var given = names[random.Next(names.Count)];
            name = names[random.Next(names.Count)].strSurname + (avatar < Characters / 2 ? given.strManName : given.strFemaleName);
        }
        while (turn.World.Players.Find(name) is not null);

        (bot.User.playername, bot.User.avatarmodel, bot.User.avatarInfo) = (name, avatar, Avatars.Default(avatar));
        var power = LeastPower * Math.Pow(MostPower / LeastPower, random.NextDouble());
        Reserved.Of(bot).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = (int)power;

        var generals = CSVCard.Instance().m_kItems.Values.Where(card => card.nOnlyAvatar == 0).ToArray();
        random.Shuffle(generals);
        foreach (var (general, troop) in generals.Take(TroopsMost).Zip(Troops.Of(bot).InUse.troops!))
        {
            troop.commandercardguid = Cards.Put(bot, general.id, 1 + (int)(power / 1000)).guid;
        }

        return bot;
    }

    private static void Stroll(Turn turn, Player bot)
    {
        Streets.Walk(turn, bot, Somewhere(turn));
        if (turn.Random.Next(100) == 0)
        {
            Chat.SayToAll(turn, Chat.Line(turn, bot, EChatMsgType.CMT_World, _greetings[turn.Random.Next(_greetings.Length)]));
        }

        turn.World.After(Pause(turn), next => Stroll(next, bot));
    }

    private static TimeSpan Pause(Turn turn) => TimeSpan.FromSeconds(turn.Random.Next(8, 21));

    private static Place Somewhere(Turn turn)
    {
        var points = CSVMovePosition.Instance().m_kItems.Values.ToList();
        if (points.Count == 0)
        {
            return new Place(2, 0, 0);
        }

        var point = points[turn.Random.Next(points.Count)];

        // Such a point names somebody to stand beside.
        return (int)point.fX == BesideNpc && CSVNPC.Instance().GetItem((int)point.fZ) is { } npc
            ? new Place(point.iMapID, npc.fX, npc.fZ)
            : new Place(point.iMapID, point.fX, point.fZ);
    }
}
