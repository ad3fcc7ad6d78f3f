using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's last fights in the arena, which he can watch again.</summary>
internal static class ArenaFights
{
    private const int Most = 10;

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_ARENA_EVENT, Watch, List);

    public static void Keep(Turn turn, Fight fight)
    {
        var battles = turn.Player.Part<LastFights>().battles;
        battles.Add(fight.Info.bid!);
        battles.RemoveRange(0, Math.Max(0, battles.Count - Most));
    }

    // One of them by its id; without an id only the list is asked for.
    private static void Watch(Turn turn, GameEvent request)
    {
        if (request.strparam is [var wanted, ..])
        {
            Refusal.Unless(turn.Player.Look<LastFights>().battles.Contains(wanted), Refusal.Malformed);
            var info = Records.Find(turn.World, wanted) ?? throw new Refusal("Record_Gone");
            turn.Send(ProtocolType.SC_ARENA_BATTLE_RECORD, new SCArenaBattleRecord { battle = info.battledata });
        }
    }

    private static void List(Turn turn) => turn.Send(ProtocolType.SC_ARENA_BATTLE_RECORD, new SCArenaBattleRecord
    {
        fights = [.. turn.Player.Look<LastFights>().battles.Select(battle => Records.Find(turn.World, battle)?.battleabs)
            .OfType<BattleAbstract>()],
    });

    private sealed class LastFights
    {
        public List<string> battles = [];
    }
}
