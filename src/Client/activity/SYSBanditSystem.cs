namespace Client;

/// <summary>The bandit event.</summary>
public class SYSBanditSystem : Singleton<SYSBanditSystem>
{
    public void Init()
    {
    }
}
