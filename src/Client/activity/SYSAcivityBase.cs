namespace Client;

/// <summary>One activity: when it is open, and what it does with the server's messages.</summary>
public class SYSAcivityBase
{
    public virtual bool IsOpen() => false;

    public virtual void OnRecRewardBox(List<ResData> res)
    {
    }
}
