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
}
