using Engine;

namespace Client;

/// <summary>The player's team before a battle.</summary>
public class UITeamBattleTeamInfo : Component
{
    public void InviteFriend(List<int> list) => Unfinished.Request();
}
