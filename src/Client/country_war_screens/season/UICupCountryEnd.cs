using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How a season has ended: the last map, the player's place, and his reward.</summary>
public class UICupCountryEnd : Component
{
    private static readonly int[] _countries = [1, 2, 3, 4, SYSCupCountrySystem.CC_FACTION_SHANZEI];

    [Layout] public UISprite[] m_kOccupyCityCount = [];
    [Layout] public UIPicture m_kFaction;
    [Layout] public UILabel m_kLabCountry;

    /// <summary>Who has won, and with how many cities.</summary>
    [Layout] public UILabel m_kLabResult;

    /// <summary>Where the pay is, or why there is none.</summary>
    [Layout] public UILabel m_kLabPay;

    [Layout] public UILabel m_kJunjie;
    [Layout] public UILabel m_kRanking;
    [Layout] public UILabel m_kZhanGong;
    [Layout] public UILabel m_kFactionServer1;
    [Layout] public UILabel m_kFactionServer2;
    [Layout] public UILabel m_kFactionServer3;
    [Layout] public UILabel m_kFactionServer4;
    [Layout] public UILabel m_kFactionServer5;
    [Layout] public SceneObject m_kBtnReceive;
    [Layout] public UILabel m_kLbBtnReceive;
    [Layout] public SceneObject m_kTexReceived;
    [Layout] public UICupCountryEndRewards m_kReward;
    [Layout] public Transform m_kMapControlRoot = null!;
    [Layout] public SceneObject m_kBtnFactionDetail;
    [Layout] public SceneObject m_kPanelServer;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnRank;

    private UICupCountryMapColorControl? m_kMapColorControl;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void Init()
    {
        if (War.getAllCitys().Count == 0)
        {
            DebugEx.LogError("There is something null in CupCountry End UI");
            return;
        }

        m_kMapColorControl = m_kMapColorControl.OrNull() ?? War.ShowMap(m_kMapControlRoot, new Vector3(0, 35, 0));
        m_kMapColorControl.OrNull()?.SetData(WarUI.ColoursOf(War.getAllCitys().Values.Select(static city =>
            (city.csvID, city.faction))));
        foreach (var (label, country) in new[]
        {
            m_kFactionServer1, m_kFactionServer2, m_kFactionServer3, m_kFactionServer4, m_kFactionServer5,
        }.Zip(_countries))
        {
            label.text = War.GetFaction(country)?.strName ?? "";
        }

        if (War.getWinFaction() is > 0 and var winner)
        {
            m_kLabResult.text =
                ConstString.LanFormat("War_Winner", WarUI.CountryName(winner), War.findCityByFactionID(winner).Count);
        }

        if (War.getMyselfInfo() is { faction: not 0 } me)
        {
            ShowPlayer(me);
        }
    }

    public void OnRefreshReward()
    {
        m_kReward.Owner.SetActive(true);
        m_kReward.RefreshUI();
        ShowClaim();
    }

    public void OnCloseCC(SceneObject go) => Game.Instance()?.LoadLastCityScene();

    public void OnReceive(SceneObject go)
    {
        switch (War.m_rewardInfo?.selfZhangong)
        {
            case > 0:
                War.ReqRewardZhanGong();
                break;

            // Whoever has his reward can read again how it came about.
            case < 0:
                OnRefreshReward();
                break;
        }
    }

    public void OnFactionDetail(SceneObject go) => m_kPanelServer.SetActive(true);

    public void OnShowRank(SceneObject go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_CupCountry_Rank, 0, 0);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnClose).onClick = OnCloseCC;
        UIEventListener.Get(m_kBtnReceive).onClick = OnReceive;
        UIEventListener.Get(m_kBtnFactionDetail).onClick = OnFactionDetail;
        UIEventListener.Get(m_kBtnRank).onClick = OnShowRank;
        m_kTexReceived.SetActive(false);
        this.Listen(MessageName.MN_CC_CupCountryRewardZhanGong, OnRefreshReward);
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnCloseCC(Owner);

    private void ShowPlayer(velmorprotocol.CCPlayer me)
    {
        WarUI.Show(m_kFaction, WarUI.EmblemPath + me.faction);
        m_kLabCountry.text = ConstString.LanFormat("War_OwnCountry", WarUI.CountryName(me.faction));
        var cities = War.findMyFactionCitys().Count.ToString("00", CultureInfo.InvariantCulture);
        foreach (var (place, digit) in m_kOccupyCityCount.Index())
        {
            digit.Sprite = cities[place].ToString();
            digit.Owner.SetActive(place > 0 || cities[0] != '0');
        }

        ShowClaim();
        m_kRanking.text = War.m_rewardInfo is { selfTopRank: >= 0 } reward
            ? (reward.selfTopRank + 1).ToString(CultureInfo.InvariantCulture)
            : ConstString.LanFormat("War_BeyondPlaces", CSVCupCountryTop.Instance().m_kItems.Count);
        m_kJunjie.text = War.getJunjie(me.zhangong);
        m_kZhanGong.text = $"{Math.Abs(me.zhangong):N0}";
        if (me.zhangong < 0)
        {
            DebugEx.LogError($"error zhangong:{me.zhangong}");
        }
    }

    private void ShowClaim()
    {
        var merit = War.m_rewardInfo?.selfZhangong ?? 0;
        var waits = merit > 0 && !m_kReward.Owner.Active;
        m_kBtnReceive.SetActive(merit != 0);
        m_kTexReceived.SetActive(merit != 0 && !waits);
        m_kLbBtnReceive.text = ConstString.Lan(waits ? "UI_CupCountry_Reward" : "War_Tally");
        m_kLabPay.text = merit != 0 ? WarUI.HowMeritPays() : ConstString.Lan("War_NothingEarned");
    }
}
