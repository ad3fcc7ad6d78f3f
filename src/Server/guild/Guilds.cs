using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The players' guilds.</summary>
internal static class Guilds
{
    /// <summary>Sends a player's own guild; one with the id 0 means none.</summary>
    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = new GuildDetailInfo() });
}
