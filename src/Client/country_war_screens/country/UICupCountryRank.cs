using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ECupCountryTopType;

namespace Client;

/// <summary>The season's rankings: merit, sieges, defence and reinforcements.</summary>
public class UICupCountryRank : Component
{
    private const int MAX_ITEM_COUNT = 20;
    private const int m_nOffset = (int)TOP_T_CUPCOUNTRY;
    private const float TabWidth = 200;


    /// <summary>The reward's picture and the name of the score.</summary>
    private static readonly (string Reward, string Score)[] _kinds =
    [
        ("UI/Activity/ZhanGong_Tex", "UI_Cupcountry_zhangong"),
        ("UI/Activity/GongCheng_Tex", "UI_CupCountry_Harassing15"),
        ("UI/Activity/ShouCheng_Tex", "UI_CupCountry_Harassing18"),
        ("UI/Activity/ZengBing_Tex", "UI_CupCountry_Harassing16"),
    ];

    [Layout] public SceneObject[] m_kListBtnTitle = [];
    [Layout] public UILabel[] m_kLabTitleText = [];
    [Layout] public UICupCountryRankItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UILabel m_kLabCurRank;
    [Layout] public UILabel m_kLabJunJie;
    [Layout] public UILabel m_kLabZhanGong;
    [Layout] public UILabel m_kLabDefaut;
    [Layout] public UIPicture m_kTexReward;

    /// <summary>Only merit is paid.</summary>
    [Layout] public UILabel m_kLabReward;

    [Layout] public SceneObject m_kBtnClose;

    /// <summary>Moves the mark of the present tab.</summary>
    [Layout] public SpringPosition m_kSpring;

    private readonly List<UICupCountryRankItem> m_kListItem = [];
    private ECupCountryTopType m_eType = TOP_T_CUPCOUNTRY;
    private SCTopList m_kDataTopList = new();

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void ChangeType(SceneObject tab)
    {
        m_eType = TOP_T_CUPCOUNTRY + Math.Max(0, Array.IndexOf(m_kListBtnTitle, tab));
        War.ReqToplist(m_eType);
    }

    public void OnClose(SceneObject go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Rank);

    public void HideList() => m_kListItem.ForEach(static row => row.Owner.SetActive(false));

    public void UpdateDataTop() => RefreshUI();

    public void RefreshUI()
    {
        if (War.ListOf(m_eType) is not { } list)
        {
            return;
        }

        m_kDataTopList = list;
        var (kind, rows) = ((int)m_eType - m_nOffset, list.topItems ?? []);
        (m_kLabTitleText[0].text, m_kLabTitleText[1].text) =
            (ConstString.Lan("UI_CupTeam_MyRank"), ConstString.Lan("UI_Arena_RankName"));
        (m_kLabTitleText[2].text, m_kLabTitleText[3].text) =
            (ConstString.Lan(_kinds[kind].Score), ConstString.Lan("UI_Cupcountry_Faction"));
        m_kLabReward.text = ConstString.Lan(kind == 0 ? "War_Rewards" : "War_ForHonour");
        WarUI.Show(m_kTexReward, _kinds[kind].Reward);
        m_kTexReward.TakeOwnSize();
        m_kLabDefaut.Owner.SetActive(rows.Count == 0);
        UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, Math.Min(rows.Count, MAX_ITEM_COUNT),
            (row, place) => row.SetData(rows[place]));
        m_kGrid.Reposition();
        ShowTabs(kind);
        ShowOwn(kind, rows);
    }

    protected override void OnCreated()
    {
        m_kItem.Owner.SetActive(false);
        Array.ForEach(m_kListBtnTitle, tab => UIEventListener.Get(tab).onClick = ChangeType);
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        this.Listen(MessageName.MN_CC_TopDataUpdate, UpdateDataTop);
        War.ReqToplist(m_eType);
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(Owner);

    private void ShowTabs(int kind)
    {
        m_kSpring.target = m_kSpring.Transform.LocalPosition with { X = -kind * TabWidth };
        m_kSpring.Enabled = true;
        foreach (var (tab, button) in m_kListBtnTitle.Index())
        {
            button.GetBelow<UISprite>()!.Sprite = tab == kind ? "bg_TabOn_Tex" : "bg_Tab_Tex";
        }
    }

    private void ShowOwn(int kind, List<SCTopItem> rows)
    {
        var place = rows.FindLast(row => row.playerID == War.getMyselfPlayerID())?.rank.ToString(CultureInfo.InvariantCulture);
        m_kLabCurRank.text = ConstString.Lan("UI_Arena_MyRank") + (place ?? ConstString.Lan("UI_CupCountry_Harassing10"));
        var isMerit = kind == 0;
        m_kLabJunJie.text = isMerit
            ? ConstString.Pair("UI_CupCountry_Harassing11", War.GetMyJunJie())
            : ConstString.Pair(_kinds[kind].Score, m_kDataTopList.selfScore);
        m_kLabZhanGong.text = isMerit ? ConstString.Pair("UI_Cupcountry_zhangong", War.GetMySelfZhangong()) : "";
    }
}

/// <summary>A place of a ranking.</summary>
public class UICupCountryRankItem : Component
{
    private const int Medals = 3;

    private static readonly Color _own = WarUI.Colour(254, 220, 111);

    /// <summary>Place, name, score and country.</summary>
    [Layout] public UILabel[] m_kListLabel = [];

    [Layout] public UIPicture m_kTexRank;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(SCTopItem player)
    {
        var hasMedal = player.rank is >= 1 and <= Medals;
        m_kTexRank.Owner.SetActive(hasMedal);
        m_kListLabel[0].Owner.SetActive(!hasMedal);
        if (hasMedal)
        {
            WarUI.Show(m_kTexRank, $"UI/Icon/Badge_1{player.rank}");
        }

        m_kListLabel[0].text = player.rank.ToString(CultureInfo.InvariantCulture);
        m_kListLabel[1].text = player.playername ?? "";
        m_kListLabel[2].text = $"{player.score:N0}";
        if (War.GetFaction(player.param1) is not { } country)
        {
            return;
        }

        m_kListLabel[3].text = country.strName + HomeOf(player);
        m_kListLabel[3].color = WarUI.ColourOf(country.nTextColor);
        foreach (var label in m_kListLabel.Take(3))
        {
            label.color = player.playerID == War.getMyselfPlayerID() ? _own : Color.White;
        }
    }

    // Of a robber also the country that he came from.
    private static string HomeOf(SCTopItem player) => player.param1 == SYSCupCountrySystem.CC_FACTION_SHANZEI
        && War.GetCurSeasonServersDict().TryGetValue(player.serverID, out var server)
        && War.GetFaction(server.nFaction) is { } home
            ? ConstString.LanFormat("UI_CupCountry_Notice66", home.strName) : "";
}
