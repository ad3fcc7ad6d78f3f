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

    public class LuckyBagInfo { public int m_nId; public bool isOpen; public int m_nCount; public ulong m_nOpenTime; }

    public Dictionary<int, LuckyBagInfo> GetDicLuckyBagInfo() => [];
    public int GetUpperLimitCount(int nId) => 0;
    public string GetLuckyBagName(int nId) => "";
    public List<int> GetLuckyBagDropBags(int nId) => [];
}
