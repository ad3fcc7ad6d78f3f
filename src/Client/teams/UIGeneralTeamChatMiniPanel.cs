using Engine;

namespace Client;

/// <summary>A small chat in a team.</summary>
public class UIGeneralTeamChatMiniPanel : Component
{
    public void SetTime(int nSecond) => Unfinished.Request();
}
