namespace Client;

/// <summary>The rankings of a server's first days.</summary>
public class SYSOpenServerRewardSystem : Singleton<SYSOpenServerRewardSystem>
{
    public void Init()
    {
    }

    public int GetResetTime(int nType) => 0;
    public bool HasClaimableRewards() => false;
    public void RequestOpenServerRewards() => Unfinished.Request();
}
