using Shared;

namespace Server;

/// <summary>News of what players did, which pass over everybody's main screen.</summary>
internal static class News
{
    private const int SecondsBetweenBots = 400;

    /// <summary>Each game makes the sentence from the numbers, in its own language.</summary>
    public static void Tell(Turn turn, EBroadcastType news, params int[] about) => Tell(turn, turn.Player, news, about);

    public static void Tell(Turn turn, Player hero, EBroadcastType news, params int[] about) =>
        Send(turn, [(int)news, .. about], [Name(hero)]);

    /// <summary>For news whose sentence is the server's.</summary>
    /// <param name="text">A key of the server's texts, with a place for the player's name.</param>
    public static void Say(Turn turn, EBroadcastType news, string text) =>
        Send(turn, [(int)news], [turn.World.Texts[text], Name(turn.Player)]);

    /// <summary>Bots have news too: of gold generals who do lead their troops.</summary>
    public static void StartBots(World world) => world.Repeat(static () => TimeSpan.FromSeconds(SecondsBetweenBots), TellOfABot);

    // With random numbers of its own, so that nobody's luck depends on how long the world runs.
    private static void TellOfABot(Turn turn)
    {
        if (!turn.World.Players.Online.Any())
        {
            return;
        }

        var chance = new Random(ServerClock.SeedOf(turn.World, "news", turn.Now / SecondsBetweenBots));
        var bot = chance.One([.. turn.World.Players.Bots]);
        if (Cards.Commanders(bot).Where(static card => card.Quality() == ECardQuality.CQ_Gold).ToArray()
            is { Length: > 0 } golden)
        {
            var general = chance.One(golden);
            if (general.cardAdvLevel == 0)
            {
                Tell(turn, bot, EBroadcastType.EB_GetGoldCard, general.cardID);
            }
            else
            {
                Tell(turn, bot, EBroadcastType.EB_CardAdvanced, general.cardID, general.cardAdvLevel);
            }
        }
    }

    private static string Name(Player player) => player.Face.playername ?? "";

    private static void Send(Turn turn, int[] numbers, string[] texts) =>
        ServerClock.ToAll(turn, listener => listener.Event(EGameEvent.GE_Broadcast, numbers, texts));
}
