using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The world boss. Nobody has seen it yet.</summary>
internal static class Wars
{
    public static void Register(Routes routes) =>
        routes.AtLogin(LoginStep.InCity, static turn => turn.Send(ProtocolType.SSC_GLOBALBOSS_STATE, new GameEvent { uintparam = [0] }));
}
