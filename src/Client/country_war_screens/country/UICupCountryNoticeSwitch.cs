using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The player's office on the map, or that he has none left.</summary>
public class UICupCountryNoticeSwitch : Component
{
    private const int Help = 1009;

    [Layout] public SceneObject m_kBtnSwitch;
    [Layout] public UILabel m_kLabCountry;
    [Layout] public UILabel m_kLabOffice;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnSwitch).onClick = static _ =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, null, Help, 0);
        War.SendCountryInfoQuery();
        refLabCurState();
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, Refresh);
        this.Listen(MessageName.MN_CC_SYNC_FACTION_INFO, Refresh);
        this.Listen<string>(MessageName.MN_CC_YOURFACTIONDEAD,
            _ => m_kLabOffice.text = ConstString.Lan("UI_CupCountry_Notice106"));
    }

    private void Refresh()
    {
        if (War.getMyselfInfo() is not { } me || War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log(War.getMyselfInfo() is null ? "m_MyInfo == null" : "kCCFactionInfo == null");
        }
        else
        {
            var office = 1 + Array.FindIndex([country.king, country.minister, country.commander],
                officer => officer?.playerID == me.playerID);
            m_kLabOffice.text = CSVCupCountryOffice.Instance().GetItem(office)?.strOfficeTitle ?? "";

            // It may have come to him while he was in a siege.
            if (office != War.m_nToldOffice && office != 0)
            {
                WarUI.Notice("War_NewOffice", m_kLabOffice.text);
            }

            // In the midst of a war somebody else is king only if the last one was driven out.
            var king = country.king?.playerID ?? 0;
            if (War.m_nToldKing != 0 && king != War.m_nToldKing && king != 0 && king != me.playerID)
            {
                WarUI.Notice("War_NewKing", country.king?.strName ?? "");
            }

            (War.m_nToldOffice, War.m_nToldKing) = (office, king);
        }

        refLabCurState();
    }

    private void refLabCurState()
    {
        m_kLabCountry.text = WarUI.CountryName(War.getMyselfFaction());
        var state = War.GetMyFactionState();
        if (state != ECCMyFactionState.E_CC_MFS_NORMAL)
        {
            // A robber's country is already called so.
            m_kLabOffice.text = state == ECCMyFactionState.E_CC_MFS_BESZ ? "" : ConstString.Lan(
                state == ECCMyFactionState.E_CC_MFS_DEAD ? "UI_CupCountry_Notice106" : "UI_CupCountry_Notice107");
        }
    }
}
