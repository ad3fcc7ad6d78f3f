/*
 * Reports a constant dirty flag of 0, so a watcher sees no change, and passes requests about other
 * players to Unfinished.Request.
 */
namespace Client;

/// <summary>The other players in the city.</summary>
public class SYSRemotePlayerSystem : Singleton<SYSRemotePlayerSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void OnReceiveRemotePlayerDetailedInfo()
    {
    }

    public int GetDirtyFlag() => 0;
    public void ResetPlayerInfo() => Unfinished.Request();
    public void ReqRemotePlayerDetailedInfo(uint nPlayerId) => Unfinished.Request();
}
