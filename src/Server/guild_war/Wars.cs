using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The stages of the wars between guilds and rooms. None is being fought.</summary>
internal static class Wars
{
    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GLOBAL_WAR_ROOM_INFO, SendRoom);
        routes.AtLogin(LoginStep.InCity, SendAll);
    }

    public static void SendAll(Turn turn)
    {
        SendRoom(turn);
        turn.Send(ProtocolType.SSC_GLOBALBOSS_STATE, new GameEvent { uintparam = [0] });
    }

    private static void SendRoom(Turn turn) => turn.Send(ProtocolType.SC_NOTIFY_GLOBAL_ROOM_INFO, new SCNotifyGlobalRoomInfo());
}
