using Engine;
using Shared;

namespace Client;

/// <summary>The country's affairs: its officers, the events of the day, and its chronicle.</summary>
public class UICupCountryInternalAffairs : Component
{
    [Layout] public SceneObject m_kObjParent;
    [Layout] public SceneObject m_kPanelCountryInfo;
    [Layout] public UICupCountryFocusEvent m_kPanelEvent;

    private ECCInternalAffairsShowType m_eShowType;
    private UICommoneWindow1? m_kCommonWindow;

    /// <summary>The pages by their tabs.</summary>
    public enum ECCInternalAffairsShowType
    {
        EST_CountryInfo = 0,
        EST_CCActivity = 1,
        EST_Event = 2,
    }

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void InitCommonWindow()
    {
        Scenes.Destroy(m_kCommonWindow.OrNull()?.Owner);
        m_kCommonWindow = UIManager.Instance().AddCommonWindow1ToPanel(
            m_kObjParent, ConstString.Lan("UI_CupCountry_Notice95"), OnChangePanel, OnTitleReturn, ECommonWindowSize.EWS_Big_One);
        var isNormal = War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL;
        List<CommonWindowData> tabs = [Tab(ECCInternalAffairsShowType.EST_CCActivity, "UI_CupCountry_Notice92"), Tab(
            ECCInternalAffairsShowType.EST_Event, "UI_CupCountry_Notice97")];
        if (isNormal)
        {
            tabs.Insert(0, Tab(ECCInternalAffairsShowType.EST_CountryInfo, "UI_CupCountry_Notice96"));
        }

        m_kCommonWindow.OrNull()?.SetCommonData(tabs);
        MarkGift();
        if (!isNormal)
        {
            m_kCommonWindow.OrNull()?.SetChoiceBanner((int)ECCInternalAffairsShowType.EST_CCActivity);
        }
    }

    public void OnChangePanel(int nType)
    {
        m_eShowType = (ECCInternalAffairsShowType)nType;
        RefreshUI();
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_InternalAffairs);

    protected override void OnCreated()
    {
        this.Listen<string>(MessageName.MN_CC_YOURFACTIONDEAD, _ => InitCommonWindow());
        InitCommonWindow();
        this.WhenChanged(static () => War.HasEventGift, MarkGift);
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnTitleReturn();

    // The events stand before the chronicle, behind the country if there still is one.
    private void MarkGift() => m_kCommonWindow.OrNull()?.RefreshPrompt(
        War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL ? [false, War.HasEventGift] : [War.HasEventGift]);

    private static CommonWindowData Tab(ECCInternalAffairsShowType type, string key) =>
        new() { nId = (int)type, strName = ConstString.Lan(key) };

    private void RefreshUI()
    {
        var isCountry = m_eShowType == ECCInternalAffairsShowType.EST_CountryInfo;
        m_kPanelEvent.SetData((int)m_eShowType);
        m_kPanelCountryInfo.SetActive(isCountry);
        m_kPanelEvent.Owner.SetActive(!isCountry);
        if (isCountry)
        {
            return;
        }

        if (m_eShowType == ECCInternalAffairsShowType.EST_CCActivity)
        {
            War.ReqFocusEventInfo();
        }
        else
        {
            War.SendQueryDailyEvents();
        }
    }
}
