using Shared;
using velmorprotocol;
using static Shared.player_act_type;

namespace Server;

/// <summary>What players order on the map, in either war: the requests of both are the same on the wire.</summary>
internal static class WarOrders
{
    /// <summary>
    /// The game reports the end of everybody's rest, also from a town. That is the server's business, except for a player on
    /// the map who goes on himself.
    /// </summary>
    public static bool IsOwn(Turn turn, WarMap? map, CSReqGuildWarAct request) =>
        request.act_type != (uint)ACT_CONTINUE_MOVE
        || (request.player_id == turn.Player.Id && map?.watchers.GetValueOrDefault(turn.Player.Id) > 0);

    public static void Obey(WarField field, CSReqGuildWarAct request)
    {
        var act = (player_act_type)request.act_type;
        switch (act)
        {
            case ACT_BUILDING_DEPLOY:
                field.OrderPost(field.Seen((int)request.building_id));
                break;
            case ACT_BUILDING_MOVE_TO:
                field.OrderMarch([.. (request.path_nodes ?? []).Select(building => field.Seen((int)building))]);
                break;
            case ACT_KICKOFF:
                field.OrderHome((int)request.player_id, field.Seen((int)request.building_id));
                break;
            case ACT_CONTINUE_MOVE or ACT_GO_BACK when request.player_id == field.Me.id:
                field.OrderOn(act == ACT_GO_BACK);
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }
}
