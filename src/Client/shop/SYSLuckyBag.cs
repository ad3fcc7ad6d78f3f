namespace Client;

/// <summary>Lucky bags.</summary>
public class SYSLuckyBag : Singleton<SYSLuckyBag>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }
}
