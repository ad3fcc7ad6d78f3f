using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The battle formation in which a plan fights, and which troop holds which of its five positions.</summary>
internal static class BattleFormations
{
    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_SET_BATTLE_FORMATION, Choose, Troops.Send);

    /// <summary>Three numbers for each that is learned: id, level, and the formation bound to it.</summary>
    public static void Send(Turn turn) => turn.Send(
        ProtocolType.SC_BATTLE_FORMATION_DATA,
        [.. turn.Player.Look<FormationLevels>().learned?.SelectMany(formation => new[] { formation.id, formation.level, formation.bound }) ?? []]);

    // The plan, the formation or 0 for none, and for each position the number of a troop from 1, or 0.
    private static void Choose(Turn turn, GameEvent request)
    {
        var (plan, id) = (Troops.Of(turn.Player).Unlocked(request.Number(0)), request.Number(1));
        List<int> seats = [.. Enumerable.Range(2, Troops.Count).Select(place => id == 0 ? 0 : request.Number(place))];
        if (id != 0)
        {
            var learned = turn.Player.Look<FormationLevels>().learned?.Find(formation => formation.id == id);
            Refusal.Unless(learned is { level: > 0 }, "Troops_FormationUnknown");
            Refusal.Unless(learned.bound != 0 || CSVBattleFormation.Instance().GetItem(id) is { nRank: <= 0 }, "Troops_FormationUnbound");
        }

        var seated = seats.FindAll(troop => troop != 0);
        Refusal.Unless(seated.TrueForAll(troop => troop is >= 1 and <= Troops.Count) && seated.Distinct().Count() == seated.Count, Refusal.Malformed);
        (plan.battle_formation, plan.battle_formation_pos) = (id, seats);
        Troops.SendPlan(turn, plan);
    }
}
