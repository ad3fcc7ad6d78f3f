namespace Client;

/// <summary>Advice after a lost battle.</summary>
public class SYSDefeatGuideSystem : Singleton<SYSDefeatGuideSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }
}
