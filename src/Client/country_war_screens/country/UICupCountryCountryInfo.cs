using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's country: its officers and its declaration, and what officers and others can do about them.</summary>
public class UICupCountryCountryInfo : Component
{
    private const int Minister = 2;
    private const int Commander = 3;
    private const int Help = 1008;

    private static readonly Color _vacant = WarUI.Colour(191, 19, 20);

    [Layout] public UIPicture m_kTexCountry;
    [Layout] public UILabel m_kLabKing;
    [Layout] public UILabel m_kLabKingRate;
    [Layout] public UILabel m_kLabMinister;
    [Layout] public UILabel m_kLabCommander;
    [Layout] public UILabel m_kLabDeclare;
    [Layout] public SceneObject m_kBtnImpeach;
    [Layout] public UILabel m_kLabImpeach;
    [Layout] public UIPicture m_kTexImpeach;
    [Layout] public UILabel m_kLabImpeachColdTime;
    [Layout] public SceneObject m_kTexImpeachColdTime;
    [Layout] public SceneObject m_kBtnAppointMiniser;
    [Layout] public UILabel m_kLabAppointMiniser;
    [Layout] public UIPicture m_kTexAppointMiniser;
    [Layout] public SceneObject m_kBtnAppointCommander;
    [Layout] public UILabel m_kLabAppointCommander;
    [Layout] public UIPicture m_kTexAppointCommander;
    [Layout] public SceneObject m_kBtnEditDeclare;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kPanelMain;
    [Layout] public UICupCountryAppointOfficer m_kPanelAppoint;
    [Layout] public UICupCountryEditDeclare m_kPanelEditDeclare;

    public ulong ImpeachColdTime;
    public ulong CountDown;
    public string strCountDown = "";

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void RefreshUI()
    {
        if (War.getMyselfInfo() is not { } me || War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log(War.getMyselfInfo() is null ? "m_MyInfo == null" : "kCCFactionInfo == null");
            return;
        }

        ShowOfficer(m_kLabKing, country.king);
        m_kLabKingRate.text = country.king is null
            ? ""
            : ConstString.LanFormat("UI_CupCountry_Notice81", (int)((1 - country.impeachRate) * 100));
        ShowOfficer(m_kLabMinister, country.minister, m_kLabAppointMiniser, m_kTexAppointMiniser);
        ShowOfficer(m_kLabCommander, country.commander, m_kLabAppointCommander, m_kTexAppointCommander);
        var isKing = country.king?.playerID == me.playerID;
        var isOfficer = isKing || country.minister?.playerID == me.playerID || country.commander?.playerID == me.playerID;
        m_kBtnImpeach.SetActive(!isKing && (country.king is not null || isOfficer));
        m_kBtnAppointMiniser.SetActive(isKing);
        m_kBtnAppointCommander.SetActive(isKing);
        m_kBtnEditDeclare.SetActive(isOfficer);
        var impeaches = me.impeachTarget != 0 && me.impeachTarget == country.king?.playerID;
        m_kLabImpeach.text = ConstString.Lan(impeaches ? "UI_CupCountry_Notice86" : "UI_CupCountry_Notice85");
        WarUI.Show(m_kTexImpeach, impeaches ? "UI/Common/Button/Button04_Tex" : "UI/Common/Button/Button02_Tex");
        if (me.impeachDate > 0)
        {
            ImpeachColdTime = (ulong)(me.impeachDate + ((War.GetCupCountryConf()?.nImpeachCD ?? 0) * 60));
        }

        m_kLabDeclare.text = country.declare ?? "";
        if (me.faction == 0)
        {
            DebugEx.LogError("势力信息错误");
            return;
        }

        WarUI.Show(m_kTexCountry, WarUI.EmblemPath + me.faction);
    }

    public void OnImpeach(SceneObject go)
    {
        if (CountDown > 0)
        {
            WarUI.Notice("UI_CupCountry_Notice87", [.. strCountDown.Split(':')]);
            return;
        }

        if (War.getMyselfInfo() is not { } me)
        {
            DebugEx.Log("m_MyInfo == null");
            return;
        }

        if (War.GetCupCountryConf() is not { } rules
            || !int.TryParse(War.GetMyJunJie(), CultureInfo.InvariantCulture, out var rank))
        {
            return;
        }

        if (rank < rules.nMinImpeachJunjie)
        {
            WarUI.Notice("UI_CupCountry_Text13", rules.nMinImpeachJunjie);
        }
        else if ((long)War.GetCCServerTime() < War.GetCupCountryData().m_kWarStart + (rules.nImpeachTime * 60))
        {
            WarUI.Notice("UI_CupCountry_Text12", rules.nImpeachTime);
        }
        else if (War.GetCountryInfo()?.king is not { } king)
        {
            DebugEx.Log(War.GetCountryInfo() is null ? "kCCFactionInfo == null" : "kCCFactionInfo.king == null");
        }
        else
        {
            WarUI.Ask(ConstString.Lan(me.impeachTarget != 0 && me.impeachTarget == king.playerID
                ? "UI_CupCountry_Notice89"
                : "UI_CupCountry_Notice88"), War.SendImpeachKing);
        }
    }

    public void OnAppointMiniser(SceneObject go) => Appoint(Minister, War.GetCountryInfo()?.minister);

    public void OnAppointCommander(SceneObject go) => Appoint(Commander, War.GetCountryInfo()?.commander);

    public void OnEditDeclare(SceneObject go) => m_kPanelEditDeclare.Owner.SetActive(true);

    public void OnHelp(SceneObject go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, Owner, Help, 0);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnImpeach).onClick = OnImpeach;
        UIEventListener.Get(m_kBtnAppointMiniser).onClick = OnAppointMiniser;
        UIEventListener.Get(m_kBtnAppointCommander).onClick = OnAppointCommander;
        UIEventListener.Get(m_kBtnEditDeclare).onClick = OnEditDeclare;
        UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        War.SendCountryInfoQuery();
        m_kPanelMain.SetActive(true);
        m_kPanelAppoint.Owner.SetActive(false);
        m_kPanelEditDeclare.Owner.SetActive(false);
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, RefreshUI);
        this.Listen(MessageName.MN_CC_SYNC_FACTION_INFO, RefreshUI);
        RefreshUI();
    }

    protected override void OnEveryFrame()
    {
        CountDown = WarUI.Until((long)ImpeachColdTime);
        strCountDown = UT_TimeSystem.GetFormatTime(CountDown);
        m_kLabImpeachColdTime.text = strCountDown;
        m_kLabImpeachColdTime.Owner.SetActive(CountDown > 0);
        m_kTexImpeachColdTime.SetActive(CountDown > 0);
    }

    private static void ShowOfficer(UILabel label, CCPlayer? officer, UILabel? button = null, UIPicture? face = null)
    {
        label.text = officer is null ? ConstString.Lan("UI_CupCountry_Notice82")
            : $"{officer.strName} {ConstString.LanFormat("UI_CupCountry_Notice99", War.GetServerName(officer.serverID))}";
        label.color = officer is null ? _vacant : Color.White;
        if (button is not null && face is not null)
        {
            button.text = ConstString.Lan(officer is null ? "UI_CupCountry_Notice84" : "UI_CupCountry_Notice83");
            WarUI.Show(face, officer is null ? "ForceBuildIn/Button03_Tex" : "UI/Common/Button/Button02_Tex");
        }
    }

    private void Appoint(int office, CCPlayer? holder)
    {
        if (War.GetCountryInfo() is null)
        {
            return;
        }

        if (holder is not null)
        {
            WarUI.Ask(ConstString.Lan("UI_CupCountry_Notice90"), () => War.SendAppointOfficer(office, 0));
            return;
        }

        War.ReqToplist(ECupCountryTopType.TOP_T_CC_OFFICE_CANDIDATE);
        m_kPanelAppoint.Owner.SetActive(true);
        m_kPanelAppoint.SetData(office);
    }
}
