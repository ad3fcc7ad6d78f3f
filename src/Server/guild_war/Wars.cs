using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The stages of the wars between guilds and rooms. None is being fought.</summary>
internal static class Wars
{
    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_GUILD_WAR_STAGE, SendGuildWar);
        routes.On(ProtocolType.CS_REQ_GLOBAL_WAR_ROOM_INFO, SendRoom);
        routes.AtLogin(LoginStep.InCity, SendAll);
    }

    public static void SendAll(Turn turn)
    {
        SendGuildWar(turn);
        SendRoom(turn);
    }

    private static void SendGuildWar(Turn turn) => turn.Send(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE, new SCNotifyGuildWarStage { season_info = new GuildWarGlobalInfo { stage_idx = (uint)guild_war_stage.STAGE_IDLE } });

    private static void SendRoom(Turn turn) => turn.Send(ProtocolType.SC_NOTIFY_GLOBAL_ROOM_INFO, new SCNotifyGlobalRoomInfo());
}
