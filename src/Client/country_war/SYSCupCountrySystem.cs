using Shared;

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
    public velmorprotocol.CCPlayer? getMyselfInfo() => null;
    public int getMyselfFaction() => 0;
    public int getMyselfPlayerID() => 0;
    public int getMyselfCityID() => 0;
    public velmorprotocol.CCFactionInfo? GetCountryInfo() => null;
    public string GetCityName(int nCityId) => "";
    public velmorprotocol.CCBattleData? GetBattleData() => null;

    public void CheckProtectState() => Unfinished.Request();
    public void ReqRewardZhanGong() => Unfinished.Request();
    public void ReqCloseUI() => Unfinished.Request();
    public void ReqBuyResource() => Unfinished.Request();
    public void ReqBuyBingli() => Unfinished.Request();
    public void ReqFocusEventInfo() => Unfinished.Request();
    public void ReqOpenFocusEvent() => Unfinished.Request();
    public void OnReqAutoZhuJunCancel() => Unfinished.Request();
    public CSVCupCountryFaction.Item? GetFaction(int nFaction) => null;
    public string OnCheckContent(string strName, int nLimit) => "";
}
