using Engine;

namespace Client;

/// <summary>Shows how long the player has to wait.</summary>
public class UITeamBattleWaitTime : Component
{
    public void SetData(uint time, int nType) => Unfinished.Request();
}
