using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The named sets of six runes that a player keeps, to put them on a troop plan at once.</summary>
internal static class RunePlans
{
    private const int Nowhere = -1;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_RUNE_OP_REQ, ITEM_OP_TTYPE.EITEM_SUIT_SAVE, Save);
        routes.On<GameEvent>(ProtocolType.CS_RUNE_OP_REQ, ITEM_OP_TTYPE.EITEM_SUIT_APPLY, Apply);
        routes.On<GameEvent>(ProtocolType.CS_RUNE_OP_REQ, ITEM_OP_TTYPE.EITEM_SUIT_DELETE, Delete);
    }

    public static List<RuneSuit> Of(Player player) => Runes.Bag(player).kSuits ??= [];

    /// <summary>Takes runes that are gone out of all plans.</summary>
    public static void Forget(Turn turn, HashSet<int> guids)
    {
        var plans = Of(turn.Player).FindAll(plan => plan.iGuid!.Exists(guids.Contains));
        plans.ForEach(plan => plan.iGuid = plan.iGuid!.ConvertAll(guid => guids.Contains(guid) ? 0 : guid));
        if (plans.Count > 0)
        {
            Send(turn);
        }
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_ITEM_ASSET,
        new SCItemAssets { iOpType = (int)ITEM_OP_TTYPE.EITEM_SUIT_DELETE, kSuits = Of(turn.Player) });

    // The place in the list, where the next free one makes a new plan; the troop plan that wears it or -1;
    // a rune or 0 for each position.
    private static void Save(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Rune_System);
        var (plans, id, troops, name) = (Of(turn.Player), request.Number(0), request.Number(1), request.Text(0).Trim());
        Refusal.Unless(id >= 0 && id <= plans.Count, Refusal.Gone);
        Refusal.Unless(id < RuneRules.MostPlans, "UI_Rune_Plan_Max_Tip");
        Refusal.Unless(name.Length is > 0 and <= RuneRules.LongestPlanName && PlayerName.IsDecent(name), "InvalidName");
        Refusal.Unless(troops >= Nowhere && troops < Troops.Of(turn.Player).plans!.Count, Refusal.Malformed);
        List<int> runes = [.. Enumerable.Range(2, Troops.Runes).Select(request.Number)];
        foreach (var (place, guid) in runes.Index())
        {
            Refusal.Unless(guid == 0 || Runes.Row(Runes.Own(turn, guid)).nPos == place + 1, Refusal.Malformed);
        }

        if (id == plans.Count)
        {
            plans.Add(new RuneSuit());
        }

        (plans[id].strName, plans[id].iGuid) = (name, runes);
        Attach(plans, plans[id], troops);
        turn.Send(ProtocolType.SC_RUNE_SUIT_SAVE);
    }

    private static void Apply(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Rune_System);
        var plan = Of(turn.Player).ElementAtOrDefault(request.Number(0)) ?? throw new Refusal(Refusal.Gone);
        var troops = Troops.Of(turn.Player).InUse;
        troops.rune = plan.iGuid!.ConvertAll(guid => Runes.All(turn.Player).Exists(rune => rune.iGuid == guid) ? guid : 0);
        Runes.TakeOff(turn, troops, troops.rune);
        Attach(Of(turn.Player), plan, troops.planindex);
        Troops.SendPlan(turn, troops);
        Troops.Send(turn);
        turn.Send(ProtocolType.SC_RUNE_SUIT_APPLY);
    }

    private static void Delete(Turn turn, GameEvent request)
    {
        var plans = Of(turn.Player);
        Refusal.Unless(request.Number(0) >= 0 && request.Number(0) < plans.Count, Refusal.Gone);
        plans.RemoveAt(request.Number(0));
        Send(turn);
    }

    // A troop plan wears one of them at most.
    private static void Attach(List<RuneSuit> plans, RuneSuit plan, int troops)
    {
        plans.FindAll(other => other.iTroopID == troops).ForEach(other => other.iTroopID = Nowhere);
        plan.iTroopID = troops;
    }
}
