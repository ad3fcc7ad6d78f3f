using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The open teams against a city, five to a page, and the form for a new one.</summary>
public class UICupCountryTeamList : Component
{
    private const int Max_ItemCount_EachPage = 5;

    /// <summary>Puts the teams that the player can join before all others.</summary>
    private const int JoinableFirst = 100_000;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnCreat;
    [Layout] public SceneObject m_kBtnLeftPage;
    [Layout] public SceneObject m_kBtnRightPage;
    [Layout] public SceneObject m_kBtnRefresh;
    [Layout] public SceneObject m_kNoTeams;
    [Layout] public UICupCountryTeamListItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UILabel m_kLabPage;
    [Layout] public UILabel m_kLabTItle;
    [Layout] public UILabel m_kLabBuff;

    /// <summary>Shown while the server is asked; nothing else is possible then.</summary>
    [Layout] public UILabel m_kLabRefresh;

    [Layout] public SceneObject m_kPanelConfirm;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnCancel;
    [Layout] public CP_BtnCtrl m_kBtnAdd;
    [Layout] public CP_BtnCtrl m_kBtnDel;
    [Layout] public UILabel m_kLabConfirm;
    [Layout] public UILabel m_kLabMinBingli;

    private readonly List<UICupCountryTeamListItem> m_kTeamItemList = [];
    private List<CCMoveTeam> m_kTeamDataList = [];
    private int m_nTarCityID;
    private int m_nCurPage = 1;
    private int m_nMaxPage = 1;
    private int m_nBuffParam;
    private HeldButton[] _held = [];

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private bool IsBusy => m_kLabRefresh.Owner.Active;

    public void SetData(int cityId)
    {
        if (CSVCupCountryCitys.Instance().GetItem(cityId) is not { } city)
        {
            return;
        }

        m_nTarCityID = cityId;
        m_kLabTItle.text = ConstString.LanFormat("UI_CupCountryNotice01", city.strName);
        War.OnReqCityBuff(cityId);

        // Only its members hear who joins a team.
        War.QuerySelfFactionTeamsFromCity(War.getMyselfCityID(), cityId);
        Owner.SetActive(true);
        RefreshUI();
    }

    public void RefreshUI()
    {
        var now = (long)War.GetCCServerTime();
        m_kTeamDataList = [.. War.getAllMoveTeam().Values.Where(team => IsOpen(team) && team.goTime - now >= 1)
            .OrderByDescending(Rank)];
        m_nMaxPage = Math.Max(1, (m_kTeamDataList.Count + Max_ItemCount_EachPage - 1) / Max_ItemCount_EachPage);
        m_kLabRefresh.Owner.SetActive(false);
        m_kNoTeams.SetActive(m_kTeamDataList.Count == 0);
        var first = (m_nCurPage - 1) * Max_ItemCount_EachPage;
        UIRows.Fill(m_kTeamItemList, m_kItem, m_kGrid.Owner, Math.Clamp(m_kTeamDataList.Count - first, 0, Max_ItemCount_EachPage),
            (row, place) => row.SetData(m_kTeamDataList[first + place], m_nBuffParam));
        m_kGrid.Reposition();
        m_kLabPage.text = $"{m_nCurPage}/{m_nMaxPage}";
    }

    public void RefreshBuff(GameEvent answer)
    {
        if (answer.intparam is [var city, _, var count, ..] && city == m_nTarCityID)
        {
            m_nBuffParam = count;
            m_kLabBuff.text = $"{ConstString.Lan("UI_CupCountry_Harassing06")} + {count:N0}";
            RefreshUI();
        }
    }

    public void OnAdd() => OnSetMinBingli(SYSCupCountrySystem.BINGLI_RANGE);

    public void OnDel() => OnSetMinBingli(-SYSCupCountrySystem.BINGLI_RANGE);

    /// <summary>The average troops of a team's members.</summary>
    public static int Average(CCMoveTeam team) =>
        team.players is { Count: > 0 } members ? members.Sum(static member => member.bingli) / members.Count : 0;

    protected override void OnCreated()
    {
        m_kItem.Owner.SetActive(false);
        m_kPanelConfirm.SetActive(false);
        this.Listen(MessageName.MN_CC_RefreshTeamlist, RefreshUI);
        this.Listen<GameEvent>(MessageName.MN_CC_CityBuff, RefreshBuff);
        UIEventListener.Get(m_kBtnLeftPage).onClick = _ => Turn(-1);
        UIEventListener.Get(m_kBtnRightPage).onClick = _ => Turn(1);
        UIEventListener.Get(m_kBtnCreat).onClick = OnCreate;
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnRefresh).onClick = OnRefresh;
        UIEventListener.Get(m_kBtnConfirm).onClick = OnConfirm;
        UIEventListener.Get(m_kBtnCancel).onClick = _ => m_kPanelConfirm.SetActive(false);
        _held = [new HeldButton(m_kBtnAdd.Owner, OnAdd), new HeldButton(m_kBtnDel.Owner, OnDel)];
    }

    protected override void OnEveryFrame()
    {
        Array.ForEach(_held, static button => button.Update());
    }

    // Robbers march together from wherever they are, others from one city.
    private bool IsOpen(CCMoveTeam team) => team.tarCity == m_nTarCityID && (War.IsJoinShanzeiTeam()
        ? team.creatorID != 0 && team.faction == SYSCupCountrySystem.CC_FACTION_SHANZEI
        : team.fromCity == War.getMyselfCityID() && team.faction == War.getMyselfFaction());

    private static int Rank(CCMoveTeam team) => Average(team) + War.GetBingliBuffParam(team.buffID)
        + (War.GetCurResources(ECCRewardGroup.E_CC_RG_BASE_BINGLI) >= team.joinBingliMin ? JoinableFirst : 0);

    private void Turn(int by)
    {
        if (!IsBusy && (by < 0 ? m_nCurPage >= 2 : m_nCurPage < m_nMaxPage))
        {
            m_nCurPage += by;
            RefreshUI();
        }
    }

    private void OnRefresh(SceneObject go)
    {
        if (!IsBusy)
        {
            War.QuerySelfFactionTeamsFromCity(War.getMyselfCityID(), m_nTarCityID);
            m_kLabRefresh.Owner.SetActive(true);
            m_kTeamItemList.ForEach(static row => row.Owner.SetActive(false));
        }
    }

    private void OnCreate(SceneObject go)
    {
        if (!IsBusy && War.GetCupCountryConf() is { } rules)
        {
            m_kLabConfirm.text = ConstString.LanFormat("UI_CupCountryNotice05", rules.nTeamWaitTime);
            OnSetMinBingli(0);
            m_kPanelConfirm.SetActive(true);
        }
    }

    private void OnSetMinBingli(int by)
    {
        var most = War.GetMaxBingli();
        var least = Math.Clamp(War.GetCreateTeamMinBingli() + by, 0, most);
        War.SetCreateTeamMinBingli(least);
        m_kBtnDel.SetActive(least > 0);
        m_kBtnAdd.SetActive(least < most);
        m_kLabMinBingli.text = $"{least:N0}";
    }

    private void OnConfirm(SceneObject go)
    {
        War.ReqJoinTeam(War.myselfOwnQixie(), 0, m_nTarCityID, War.GetCreateTeamMinBingli());
        m_kPanelConfirm.SetActive(false);
    }
}
