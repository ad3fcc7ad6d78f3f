using Shared;
using velmorprotocol;

namespace Server.Tests;

/// <summary>The client's end of a battle.</summary>
internal static class Fighting
{
    /// <summary>
    /// Waits for a battle and fights it with auto-fight on;
    /// gives the report, which is sent unless that is forbidden.
    /// </summary>
    public static BattleInfo Fight(this GameClient client, Host host, bool report = true)
    {
        var info = client.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO);
        host.World.Ask(turn => new Referee(turn.World.BattleRules, info).FightAlone());
        if (report)
        {
            client.Send(ProtocolType.CS_REAL_BATTLE_INFO, info);
        }

        return info;
    }
}
