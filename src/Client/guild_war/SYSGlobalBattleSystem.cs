using Shared;

namespace Client;

/// <summary>The war between the servers.</summary>
public class SYSGlobalBattleSystem : Singleton<SYSGlobalBattleSystem>
{
    public int m_iGlobalHonor;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void OnGlobalWarInfo()
    {
    }

    public void OnViewBuildingInfo()
    {
    }

    public void OnNotifyBuildingState()
    {
    }

    public void OnNotifyPlayerState()
    {
    }

    public void OnNotifyWarStage()
    {
    }

    public void OnNotifyCmd()
    {
    }

    public void OnReqClearDebuff(EChatMsgType type) => Unfinished.Request();
}
