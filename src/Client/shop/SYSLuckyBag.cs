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

    public bool IsAnyLuckyBagOpen() => false;
    public int GetLeftBuyCount(int nId) => -1;
    public void OnBuyLuckyBagById(int nId) => Unfinished.Request();
}
