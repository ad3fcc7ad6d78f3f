namespace Client;

/// <summary>The country war.</summary>
public class SYSCupCountrySystem : Singleton<SYSCupCountrySystem>
{
    public bool m_bEnterPvP;

    public void Init()
    {
    }

    public bool GetPVPFlag() => m_bEnterPvP;
    public void SetPVPFlag(bool flag) => m_bEnterPvP = flag;
    public void ReqQueryInfo() => Unfinished.Request();
    public string GetCupCountryResourceName(int eType) => "";
    public string GetCupCountryResourceTexName(int eType) => "";
}
