using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The battle formation in which a plan fights, and which troop holds which of its five positions.</summary>
internal static class BattleFormations
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_SET_BATTLE_FORMATION, Choose, Troops.Send);
        routes.On<GameEvent>(ProtocolType.CS_BATTLE_FORMATION_LEVEL_UP, Raise, Send);
        routes.On<GameEvent>(ProtocolType.CS_BATTLE_FORMATION_BIND, Bind, Send);
    }

    /// <summary>Three numbers for each that is learned: id, level, and the formation bound to it.</summary>
    public static void Send(Turn turn) => turn.Send(
        ProtocolType.SC_BATTLE_FORMATION_DATA,
        [.. turn.Player.Look<FormationLevels>().learned?.SelectMany(
            formation => new[] { formation.id, formation.level, formation.bound }) ?? []]);

    private static FormationLevels.Learned Learned(Turn turn, int id) =>
        turn.Player.Part<FormationLevels>().learned?.Find(formation => formation.id == id && formation.level > 0)
        ?? throw new Refusal("Troops_FormationUnknown");

    // A formation of rank needs another one bound to it.
    private static bool CanBeUsed(FormationLevels.Learned formation) =>
        formation.bound != 0 || CSVBattleFormation.Instance().GetItem(formation.id) is { nRank: <= 0 };

    // The first level is the learning.
    private static void Raise(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_BattleFormation);
        var (id, all) = (request.Number(0), turn.Player.Part<FormationLevels>().learned ??= []);
        Refusal.Unless(CSVBattleFormation.Instance().GetItem(id) is not null, Refusal.Malformed);
        if (all.Find(formation => formation.id == id) is not { } own)
        {
            all.Add(own = new() { id = id });
        }

        var next = CSVBattleFormationLevel.Instance().Find(id, ++own.level) ?? throw new Refusal(Refusal.AtHighest);
        foreach (var price in next.Prices.Where(price => price.Count > 0))
        {
            Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        }

        Assets.Send(turn);
    }

    // A formation, and the one that is to lend it a share of its values or 0 for none.
    private static void Bind(Turn turn, GameEvent request)
    {
        var (own, other) = (Learned(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(own.level >= CSVBattleFormation.Instance().GetItem(own.id)?.nBindLevelLimit, Refusal.NotEarned);
        Refusal.Unless(other == 0 || Learned(turn, other) != own, Refusal.Malformed);
        own.bound = other;
        if (!CanBeUsed(own))
        {
            // The game does the same with its plans when it hears of it.
            Troops.Of(turn.Player).plans!.FindAll(plan => plan.battle_formation == own.id)
                .ForEach(plan => (plan.battle_formation, plan.battle_formation_pos) = (0, [.. new int[Troops.Count]]));
        }
    }

    // The plan, the formation or 0 for none, and for each position the number of a troop from 1, or 0.
    private static void Choose(Turn turn, GameEvent request)
    {
        var (plan, id) = (Troops.Of(turn.Player).Unlocked(request.Number(0)), request.Number(1));
        List<int> seats = [.. Enumerable.Range(2, Troops.Count).Select(place => id == 0 ? 0 : request.Number(place))];
        Refusal.Unless(id == 0 || CanBeUsed(Learned(turn, id)), "Troops_FormationUnbound");
        var seated = seats.FindAll(troop => troop != 0);
        Refusal.Unless(seated.TrueForAll(troop => troop is >= 1 and <= Troops.Count) && seated.Distinct().Count() == seated.Count,
            Refusal.Malformed);
        (plan.battle_formation, plan.battle_formation_pos) = (id, seats);
        Troops.SendPlan(turn, plan);
    }
}
