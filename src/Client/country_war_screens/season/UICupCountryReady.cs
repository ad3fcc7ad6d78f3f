using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Before the war: the countdown, the countries as they begin, and the election of the king.</summary>
public class UICupCountryReady : Component
{
    private const float ReEntryAfter = 3;

    private static readonly int[] _countries = [1, 2, 3, 4, SYSCupCountrySystem.CC_FACTION_SHANZEI];
    private static readonly Color _done = new(0.9647059f, 0.28235295f, 0.28235295f);

    [Layout] public UILabel m_kTimeRemainingLabel;
    [Layout] public UIPicture m_kFaction;
    [Layout] public UILabel m_kLabCountry;
    [Layout] public UILabel m_kFactionServer1;
    [Layout] public UILabel m_kFactionServer2;
    [Layout] public UILabel m_kFactionServer3;
    [Layout] public UILabel m_kFactionServer4;
    [Layout] public UILabel m_kFactionServer5;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kHelpPanel;
    [Layout] public SceneObject m_kHelpClose;
    [Layout] public SceneObject m_kBtnFactionDetail;
    [Layout] public SceneObject m_kPanelServer;
    [Layout] public SceneObject m_kBtnElect;
    [Layout] public UILabel m_kLabElect;
    [Layout] public SceneObject m_kBtnVote;
    [Layout] public UILabel m_kLabVote;
    [Layout] public UILabel m_kLabElectDeadTime;
    [Layout] public SceneObject m_kElectResult;
    [Layout] public UILabel m_kLabElectResultPlayerName;
    [Layout] public UILabel m_kLabElectResultServer;
    [Layout] public SceneObject m_kPanelElect;
    [Layout] public SceneObject m_kPanelVote;

    public bool init;
    public bool bEnd;

    private readonly Dictionary<int, Color> m_CityColor = [];
    private DateTime m_openDateTime;
    private UICupCountryMapColorControl? m_kMapColorControl;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void Init()
    {
        if (War.GetCupCountryConf() is null)
        {
            DebugEx.LogError("获胜条件信息错误");
            return;
        }

        if (!War.GetCurSeasonServersDict().ContainsKey(SYSServerSystem.Instance().GetRealServerID()))
        {
            DebugEx.LogError("分组信息错误|势力信息错误");
            return;
        }

        (m_openDateTime, bEnd) = (UT_TimeSystem.ServerTimeToDate((ulong)War.GetCupCountryData().m_kWarStart), false);
        if (War.getMyselfFaction() is 0)
        {
            DebugEx.LogError("势力信息错误");
            return;
        }

        WarUI.Show(m_kFaction, WarUI.EmblemPath + War.getMyselfFaction());
        m_kLabCountry.text = ConstString.LanFormat("War_OwnCountry", WarUI.CountryName(War.getMyselfFaction()));
        setInitCityFactionColor();
        setFactionServer();
        init = true;
    }

    public string getRgbaStr(int[] colorRGBA, bool rgb) => WarUI.HexOf(colorRGBA, rgb);

    public void setInitCityFactionColor()
    {
        m_CityColor.Clear();
        foreach (var city in CSVCupCountryCitys.Instance().m_kItems.Values)
        {
            if (War.GetFaction(city.nFaction) is { } country)
            {
                m_CityColor[city.id] = WarUI.ColourOf(country.nColor);
            }
        }

        ShowMap();
        m_kMapColorControl.OrNull()?.SetData(m_CityColor);
    }

    public void setFactionServer()
    {
        foreach (var (label, country) in new[]
        {
            m_kFactionServer1, m_kFactionServer2, m_kFactionServer3, m_kFactionServer4, m_kFactionServer5,
        }.Zip(_countries))
        {
            label.text = War.GetFaction(country)?.strName ?? "";
        }
    }

    public void RefreshUI()
    {
        m_kBtnElect.SetActive(true);
        m_kBtnVote.SetActive(true);
        m_kElectResult.SetActive(false);
        if (War.getMyselfInfo() is not { } me)
        {
            DebugEx.Log("m_MyInfo == null");
            return;
        }

        Mark(m_kLabElect, me.prestige >= 1, "UI_CupCountry_Notice70", "UI_CupCountry_Notice71");
        Mark(m_kLabVote, me.voteTarget != 0, "UI_CupCountry_Notice72", "UI_CupCountry_Notice73");
        if (War.getSeasonState() != CCState.CC_T_STA_DEPLOYMENT)
        {
            return;
        }

        m_kBtnElect.SetActive(false);
        m_kBtnVote.SetActive(false);
        m_kElectResult.SetActive(true);
        if (War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log("kCCFactionInfo == null");
            return;
        }

        m_kLabElectResultPlayerName.text = country.king?.strName ?? ConstString.Lan("UI_CupCountry_Notice82");
        m_kLabElectResultServer.text =
            country.king is { } king ? ConstString.LanFormat("UI_CupCountry_Notice66", War.GetServerName(king.serverID)) : "";
    }

    public void UpdateSelfInfo() => RefreshUI();

    public void UpdateFactionInfo() => RefreshUI();

    public void OnCloseCC(SceneObject go) => Game.Instance()?.LoadLastCityScene();

    public void OnHelp(SceneObject go) => m_kHelpPanel.SetActive(true);

    public void OnHelpClose(SceneObject go) => m_kHelpPanel.SetActive(false);

    public void OnFactionDetail(SceneObject go) => m_kPanelServer.SetActive(true);

    public void OnElect(SceneObject go)
    {
        if (War.getMyselfInfo() is not { prestige: < 1 })
        {
            return;
        }

        var least = War.GetCupCountryConf()?.nElectZhanliMin ?? 0;
        if (SYSInfoSystem.Instance().GetMyZhanLi() >= least)
        {
            m_kPanelElect.SetActive(true);
        }
        else
        {
            WarUI.Notice("UI_CupCountry_Notice75", least);
        }
    }

    public void OnVote(SceneObject go)
    {
        m_kPanelVote.SetActive(true);
        War.ReqToplist(ECupCountryTopType.TOP_T_CC_ELECT);
    }

    public void ReEnterCupCountry()
    {
        War.m_kReEnter = true;
        War.ReqQueryInfo();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = OnCloseCC;
        UIEventListener.Get(m_kHelp).onClick = OnHelp;
        UIEventListener.Get(m_kHelpClose).onClick = OnHelpClose;
        UIEventListener.Get(m_kBtnFactionDetail).onClick = OnFactionDetail;
        UIEventListener.Get(m_kBtnElect).onClick = OnElect;
        UIEventListener.Get(m_kBtnVote).onClick = OnVote;
        m_kPanelElect.SetActive(false);
        m_kPanelVote.SetActive(false);
        War.SendCountryInfoQuery();
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, UpdateSelfInfo);
        this.Listen(MessageName.MN_CC_SYNC_FACTION_INFO, UpdateFactionInfo);
        m_kLabElectDeadTime.text =
            ConstString.LanFormat("UI_CupCountry_Notice113", War.GetCupCountryConf()?.nVoteDuration ?? 0);
        ShowMap();
    }

    protected override void OnEveryFrame()
    {
        if (!init)
        {
            return;
        }

        var now = UT_TimeSystem.ServerTimeToDate();
        m_kTimeRemainingLabel.text = UT_TimeSystem.Instance().DateDiff(now, m_openDateTime, true);
        if (now > m_openDateTime && !bEnd)
        {
            bEnd = true;
            CallLater(nameof(ReEnterCupCountry), ReEntryAfter);
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnCloseCC(Owner);

    private static void Mark(UILabel label, bool isDone, string done, string open)
    {
        label.text = ConstString.Lan(isDone ? done : open);
        if (isDone)
        {
            (label.color, label.effectStyle) = (_done, UILabel.Effect.Outline);
        }
    }

    private void ShowMap() => m_kMapColorControl = m_kMapColorControl.OrNull() ?? War.ShowMap(Transform, new Vector3(0, 35, 0));
}
