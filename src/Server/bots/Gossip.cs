using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What bots say: to each other while somebody listens, to a player who arrives, and to one who speaks.</summary>
internal static class Gossip
{
    private const int TalksBeforeTheFirstPlayer = 4;
    private const int SecondsBetweenOldLines = 40;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Prompts, Greet);
        routes.Command("bot TEXT", (turn, words) =>
            Chat.Whisper(turn, (words.Count > 0 ? turn.World.Players.Bots.FirstOrDefault() : null) ?? throw words.Wrong(),
                turn.Player, words.All));
    }

    public static void Start(Turn turn)
    {
        Begin(turn);
        turn.World.Repeat(() => TimeSpan.FromSeconds(turn.Random.Next(35, 90)), Talk);
    }

    /// <summary>The first player to come finds that others have talked before him.</summary>
    public static void Begin(Turn turn)
    {
        if (!Chat.WasUsed(turn.World))
        {
            var lines = Enumerable.Range(0, TalksBeforeTheFirstPlayer)
                .SelectMany(talk => NextTalk(turn).Select(line => (line.Speaker, line.Text, Channel: ChannelOf(talk)))).ToList();
            foreach (var (index, (speaker, text, channel)) in lines.Index())
            {
                var line = Chat.Line(turn, speaker, channel, text);
                line.iChatTime -= (lines.Count - index) * SecondsBetweenOldLines;
                Chat.SayToAll(turn, line);
            }
        }
    }

    /// <summary>Soon somebody of the player's map comes over and says hello.</summary>
    public static void Greet(Turn turn)
    {
        var (player, session) = (turn.Player, turn.Session);
        turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(6, 10)), later =>
        {
            if (player.Session == session && player.Place is { } place
                && later.World.Players.Bots.Where(bot => bot.Place?.Map == place.Map).MinBy(bot => bot.Place!.DistanceTo(place))
                    is { } neighbour)
            {
                Streets.Walk(later, neighbour, Strollers.Beside(place, later.Random));
                Say(later, neighbour,
                    string.Format(CultureInfo.InvariantCulture, Any(later, "greeting"), player.Face.playername));
            }
        });
    }

    /// <summary>Now and then a line to all gets an answer. Among the newcomers it always does, since they ask to learn.</summary>
    public static void Overhear(Turn turn, EChatMsgType channel)
    {
        var isQuestion = channel == EChatMsgType.CMT_NewPlayer;
        if (Present(turn) is { Length: > 0 } present && (isQuestion || turn.Random.Next(2) == 0))
        {
            turn.World.After(Typing(turn), later =>
                Say(later, later.Random.One(present), Any(later, isQuestion ? "advice" : "reply"), channel));
        }
    }

    /// <summary>A line to the guild is for few, one of whom always answers.</summary>
    public static void OverhearGuild(Turn turn)
    {
        var guild = Guilds.Of(turn.World, turn.Player);
        if (turn.World.Players.Bots.Where(bot => Guilds.Of(turn.World, bot) == guild).ToArray() is { Length: > 0 } members)
        {
            turn.World.After(Typing(turn), later => Chat.SayToGuild(later, later.Random.One(members), Any(later, "reply")));
        }
    }

    public static void OverhearCountry(Turn turn) =>
        turn.World.After(Typing(turn), later => WarTalk.Answer(later.For(turn.Player), Any(later, "reply")));

    /// <summary>A bot that was spoken to in private answers.</summary>
    public static void Answer(Turn turn, Player bot) =>
        turn.World.After(Typing(turn), later => Chat.Whisper(later, bot, turn.Player, Any(later, "whisper")));

    private static void Talk(Turn turn)
    {
        if (!turn.World.Players.Online.Any())
        {
            return;
        }

        var wait = TimeSpan.Zero;
        var channel = turn.World.Players.Online.Any(static player => Power.Of(player) < ChatRules.WorldPower)
            ? ChannelOf(turn.World.Shared.Part<Talks>().held)
            : EChatMsgType.CMT_World;
        foreach (var (speaker, text) in NextTalk(turn))
        {
            turn.World.After(wait, later => Say(later, speaker, text, channel));
            wait += Typing(turn);
        }
    }

    // Newcomers have a channel of their own, since they may not speak to all.
    private static EChatMsgType ChannelOf(int talk) => talk % 2 == 0 ? EChatMsgType.CMT_World : EChatMsgType.CMT_NewPlayer;

    // Two speak in turn. The talks come in their order, so that none repeats before all were heard.
    private static List<(Player Speaker, string Text)> NextTalk(Turn turn)
    {
        var (talks, present) = (turn.World.Texts.All("talk"), Present(turn));
        turn.Random.Shuffle(present);
        var talk = talks[turn.World.Shared.Part<Talks>().held++ % talks.Length];
        return present.Length < 2 ? [] : [.. talk.Split('|').Select((text, index) => (present[index % 2], text))];
    }

    private static Player[] Present(Turn turn) => [.. turn.World.Players.Bots.Where(bot => bot.Place is not null)];

    private static void Say(Turn turn, Player bot, string text, EChatMsgType channel = EChatMsgType.CMT_World) =>
        Chat.SayToAll(turn, Chat.Line(turn, bot, channel, text));

    /// <summary>
    /// One of the texts of a key: in their order from a chance place on,
    /// so that none comes again before all were heard.
    /// </summary>
    public static string Any(Turn turn, string key)
    {
        var (texts, next) = (turn.World.Texts.All(key), turn.World.Shared.Part<Talks>().next);
        next[key] = next.TryGetValue(key, out var place) ? place + 1 : turn.Random.Next(texts.Length);
        return texts[next[key] % texts.Length];
    }

    private static TimeSpan Typing(Turn turn) => TimeSpan.FromSeconds(turn.Random.Next(4, 9));

    private sealed class Talks
    {
        public int held;
        public Dictionary<string, int> next = [];
    }
}
