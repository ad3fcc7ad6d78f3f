namespace Client;

/// <summary>The activities of new players and new servers.</summary>
public class SYSNewPlayer : Singleton<SYSNewPlayer>
{
    public void Init()
    {
    }

    public bool IsNewPlayerActOpen() => false;
    public bool IsNewServerActOpen() => false;
    public bool IsNewPlayerActHaveRewardToGet() => false;
    public bool IsNewServerActHaveRewardToGet() => false;
    public List<ComRewardPanelData> GetNewCharComRewardPanelData() => [];
    public List<ComRewardPanelData> GetNewServerComRewardPanelData() => [];
    public void OnReqNewPlayerInfo() => Unfinished.Request();
    public void OnReqNewServerInfo() => Unfinished.Request();

    public void OnNewServerActivityUpdate()
    {
    }
}
