using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The channel of those who fight the boss.</summary>
internal static class BossTalk
{
    private const int LeastWait = 4, MostWait = 9;

    /// <summary>A bot has something to say about a city that fell.</summary>
    public static void Cheer(Turn turn, BossMap map, CSVGlobalBossCity.Item city)
    {
        if (city.Counts)
        {
            Say(turn, map, string.Format(CultureInfo.InvariantCulture, Gossip.Any(turn, "boss fell"),
                city.strCityName));
        }
    }

    /// <summary>Whoever speaks there gets an answer.</summary>
    public static void Overhear(Turn turn) =>
        turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(LeastWait, MostWait)), static later =>
        {
            if (WorldBoss.Mode.IsOpen(later))
            {
                Say(later, WorldBoss.Mode.Advance(later).state, Gossip.Any(later, "boss"));
            }
        });

    private static void Say(Turn turn, BossMap map, string text)
    {
        if (turn.World.Players.Bots.ToArray() is { Length: > 0 } bots)
        {
            WorldBoss.Say(turn, map, Chat.Line(turn, turn.Random.One(bots), EChatMsgType.CMT_GlobalBoss, text));
        }
    }
}
