using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The activity that leads into the team battle: an answer lets the game open its windows.</summary>
internal static class TeamBattleEntry
{
    public static void Register(Routes routes) => routes.On<GameEvent>(
        ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_TeamBattle,
        (turn, request) => turn.Event(EGameEvent.GE_Activity, Activities.Asked(turn, request).id));
}
