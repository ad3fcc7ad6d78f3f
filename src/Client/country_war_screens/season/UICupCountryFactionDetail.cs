using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Which servers fight for each country, one country at a time.</summary>
public class UICupCountryFactionDetail : Component
{
    [Layout] public SceneObject m_kPanelFactionDetail;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;
    [Layout] public UILabel m_kLabelServer;
    [Layout] public UIPicture m_kTexFaction;

    public int iCurCountry = 1;

    /// <summary>By country, from 1.</summary>
    public readonly string[] m_strServerlist = ["", "", "", "", ""];

    protected override void OnCreated()
    {
        m_kLabelServer.text = "";
        var servers = SYSCupCountrySystem.Instance().GetCurSeasonServersDict();
        if (servers.TryGetValue(SYSServerSystem.Instance().GetRealServerID(), out var own))
        {
            foreach (var server in servers.Values.Where(server => server.nCupCountryGroupID == own.nCupCountryGroupID
                && server.nFaction is >= 1 and <= CountryWarRules.LastCountry))
            {
                m_strServerlist[server.nFaction] += server.nServerName + " ";
            }

            Show();
        }

        UIEventListener.Get(m_kBtnClose).onClick = _ => OnBtnClose();
        UIEventListener.Get(m_kBtnLeft).onClick = _ => OnBtnLeft();
        UIEventListener.Get(m_kBtnRight).onClick = _ => OnBtnRight();
    }

    public void OnBtnLeft() => Turn(iCurCountry == 1 ? CountryWarRules.LastCountry : iCurCountry - 1);

    public void OnBtnRight() => Turn(iCurCountry == CountryWarRules.LastCountry ? 1 : iCurCountry + 1);

    public void OnBtnClose() => m_kPanelFactionDetail.SetActive(false);

    private void Turn(int country)
    {
        iCurCountry = country;
        Show();
        WarUI.ToStart(m_kLabelServer);
    }

    private void Show()
    {
        WarUI.Show(m_kTexFaction, WarUI.EmblemPath + iCurCountry);
        m_kLabelServer.text = m_strServerlist[iCurCountry];
    }
}
