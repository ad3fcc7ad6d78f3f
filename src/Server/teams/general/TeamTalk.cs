using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the members of a team say to each other, also while they watch their battle.</summary>
internal static class TeamTalk
{
    private const int LeastWait = 3, MostWait = 7;

    /// <summary>Null for somebody without a team.</summary>
    public static List<Player>? HearersOf(Turn turn) =>
        Members(turn) is { Count: > 0 } members ? [.. members.Where(static player => player.Session is not null)] : null;

    public static void Sign(ChatMsg line) => line.iParams = [(int)ETeamType.Bandits];

    /// <summary>A sellsword has an answer.</summary>
    public static void Overhear(Turn turn) =>
        turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(LeastWait, MostWait)), later =>
        {
            var own = later.For(turn.Player);
            if (Members(own).Where(static player => player.IsBot).ToArray() is not { Length: > 0 } sellswords)
            {
                return;
            }

            var line = Chat.Line(later, later.Random.One(sellswords), EChatMsgType.CMT_TeamFight, Gossip.Any(later, "sellsword"));
            Sign(line);
            HearersOf(own)?.ForEach(hearer => later.For(hearer).Send(ProtocolType.CHAT_MSG, line));
        });

    private static List<Player> Members(Turn turn)
    {
        var ids = (TeamRoom.Of(turn.World, turn.Player)?.Room.Seated ?? []).Concat(TeamFights.CompanionsOf(turn));
        return [.. ids.Distinct().Select(turn.World.Players.Find).OfType<Player>()];
    }
}
