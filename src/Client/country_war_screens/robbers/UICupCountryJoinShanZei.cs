using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Lets a player whose country has fallen choose against whom he fights on as a robber.</summary>
public class UICupCountryJoinShanZei : Component
{
    [Layout] public SceneObject m_kBackgroud;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UICupCountryJoinShanZeiItem m_kJoinShanZeiItem;
    [Layout] public UILabel m_kLabExplain;
    [Layout(Optional = true)] public int m_kMaxItemCount = 3;

    private readonly List<UICupCountryJoinShanZeiItem> m_kJoinShanZeiList = [];

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void RefreshUI()
    {
        if (War.GetCCFactionSamepleInfoList()?.factions is not { } countries || War.getMyselfInfo() is null)
        {
            return;
        }

        List<CCFactionSampleInfo> rows =
            [.. countries.TakeWhile(static country => country.faction != War.getMyselfFaction()).Take(m_kMaxItemCount)];
        UIRows.Fill(m_kJoinShanZeiList, m_kJoinShanZeiItem, m_kGrid.Owner, rows.Count, (row, place) => row.SetData(rows[place]));
        m_kGrid.Reposition();
    }

    public void OnShanZeiFactionInfo() => RefreshUI();

    public void OnSelfInfo() => RefreshUI();

    public void OnClose(SceneObject go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_JoinShanZei);

    protected override void OnCreated()
    {
        m_kJoinShanZeiItem.Owner.SetActive(false);
        War.SendShanZeiFactionInfoQuery();
        this.Listen(MessageName.MN_CC_ShanZeiFactionInfo, OnShanZeiFactionInfo);
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, OnSelfInfo);
        UIEventListener.Get(m_kBackgroud).onClick = OnClose;
        m_kLabExplain.text = ConstString.Lan("UI_CupCountry_Text15");
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(Owner);
}

/// <summary>A country that still fights.</summary>
public class UICupCountryJoinShanZeiItem : Component
{
    private const int NothingBooked = -1;
    private const int King = 1;

    [Layout] public UIPicture m_kTexCountry;
    [Layout] public UILabel m_kLabKing;
    [Layout] public UILabel m_kLabCount;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UIPicture m_kTexJoin;
    [Layout] public UILabel m_kLabJoin;
    [Layout] public SceneObject m_kLabFinish;

    private CCFactionSampleInfo? m_kCCFactionSampleInfo;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(CCFactionSampleInfo country)
    {
        m_kCCFactionSampleInfo = country;
        WarUI.Show(m_kTexCountry, $"UI/_Word/icon_country0{country.faction}_tex");
        m_kLabKing.text =
            UICupCountryAppointOfficer.TitleOf(King) + ConstString.Lan("Colon")
            + (string.IsNullOrEmpty(country.kingName) ? ConstString.Lan("UI_CupCountry_Notice82") : country.kingName);
        m_kLabCount.text = ConstString.LanFormat("UI_CupCountry_Text05", country.cityCount);
        m_kLabFinish.SetActive(HasJoinedAgainst(country.faction));
        var booked = War.getMyselfInfo()?.shanzeiJoinBookFaction ?? NothingBooked;
        var isBooked = booked == country.faction;
        m_kBtnJoin.SetActive(country.cityCount > 0 && !War.IsJoinShanzeiTeam() && !War.IsShanZeiFaction()
            && (isBooked || booked == NothingBooked));
        m_kLabJoin.text = ConstString.Lan(isBooked ? "UI_CupCountry_Text22" : "UI_CupCountry_Text19");
        WarUI.Show(m_kTexJoin, isBooked ? "UI/Common/Button/ButtonYellowBg03_off_Tex" : "UI/Common/Button/ButtonYellowBg03_Tex");
        m_kBtnJoin.Get<Collider>()?.Enabled = !isBooked;
    }

    protected override void OnCreated() => UIEventListener.Get(m_kBtnJoin).onClick = OnBtn;

    protected void OnBtn(SceneObject go) =>
        WarUI.Ask(ConstString.LanFormat("UI_CupCountry_Text18", War.GetCupCountryConf()?.nJoinShanzeiCost ?? 0),
            OnSendShanZeiJoinBook);

    private static bool HasJoinedAgainst(int country)
    {
        if (!War.IsJoinShanzeiTeam() || War.IsShanZeiFaction() || War.getMyselfInfo() is not { joinShanzeiCity: > 0 and var id })
        {
            return false;
        }

        if (War.findCityByCityID(id) is null)
        {
            DebugEx.LogError($"can't find city:{id}");
        }

        return War.findCityFactionIDByCityID(id) == country;
    }

    private void OnSendShanZeiJoinBook()
    {
        if (SYSInfoSystem.Instance().GetMoney() < (War.GetCupCountryConf()?.nJoinShanzeiCost ?? 0))
        {
            WarUI.Notice("MoneyNotEnough");
        }
        else if (m_kCCFactionSampleInfo is { } country)
        {
            War.SendShanZeiJoinBook(country.faction);
        }
    }
}
