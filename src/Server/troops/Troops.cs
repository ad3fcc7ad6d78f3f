using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The plans by which a player's generals are put into five troops.</summary>
internal sealed class Troops
{
    public const int Count = 5;
    private const int Runes = 6;
    private const float Columns = 11;

    private static readonly int[] battlesWithOwnPlan = [4, 24, 26, 27, 28, 29];

    public List<SCDataTroops>? plans;

    public int inUse;

    public SCDataTroops InUse => plans![inUse];

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_PLAN_TROOPS, Use, Send);

    public static Troops Of(Player player) => player.Part(() => new Troops { plans = [NewPlan(0)] });

    /// <summary>Sends the plan in use.</summary>
    public static void Send(Turn turn)
    {
        var own = Of(turn.Player);
        turn.Send(ProtocolType.SC_TROOPS, own.InUse);
    }

    public static void SendAll(Turn turn)
    {
        foreach (var plan in Of(turn.Player).plans!)
        {
            turn.Send(ProtocolType.SC_PLAN_TROOPS, plan);
        }

        Send(turn);
        turn.Send(ProtocolType.SC_SYSTEM_USING_PLAN, [.. battlesWithOwnPlan.SelectMany(type => new[] { type, 0 })]);
        turn.Send(ProtocolType.SC_BATTLE_FORMATION_DATA, []);
    }

    private static void Use(Turn turn, GameEvent request)
    {
        var own = Of(turn.Player);
        var index = request.Number(0);
        if (index < 0 || index >= own.plans!.Count)
        {
            throw new Refusal(Refusal.General);
        }

        own.inUse = index;
        foreach (var plan in own.plans)
        {
            plan.usingplan = index;
        }

        turn.Send(ProtocolType.SC_PLAN_TROOPS, own.InUse);
    }

    public static SCDataTroops NewPlan(int index) => new()
    {
        prototype = (int)ProtocolType.SC_TROOPS,
        planindex = index,
        planname = "",
        rune = [.. new int[Runes]],
        troops = [.. Enumerable.Range(0, Count).Select(troop => new SCDataTroops.OneTroop { fx = ((2 * troop) + 1.5f) / Columns, fy = 0.5f })],
    };
}
