/*
 * Runs the server list from opening to choice. SetData reads the mode and area, builds the
 * controls on first use and selects the server tab. RefreshServerData then turns the server
 * system's data into filtered names, an indexed id list and area buttons; RefreshServerUI marks an
 * area, and RefreshServerList fills the ten reused rows with its servers. Data must be refreshed
 * before the display, since drawing relies on the lists and buttons made there. A row's click ends
 * in SelectServer, which informs the login screen and closes the list.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The server list of the login screen: the servers in areas of ten,
/// and those on which the account has a character.
/// </summary>
public partial class UIServerList : Component
{
    private const int Max_Server_EachArea = 10;
    private const int VisibleAreas = 7;
    private const float ScrollMargin = 10;
    private const float TabX = -428;
    private const float SelectedTabX = -426;
    private const float BottomBoxesY = -200;
    private const float BesideTimeZone = 195;

    [Layout] public UILoginReciever m_kLogin;
    [Layout] public SceneObject m_kCloseCollider1;
    [Layout] public SceneObject m_kCloseCollider2;
    [Layout] public SceneObject m_kCloseCollider3;
    [Layout] public SceneObject m_kCloseCollider4;
    [Layout] public SceneObject m_kBtnTabBase;
    [Layout] public SceneObject m_kBtnServer;
    [Layout] public SceneObject m_kBtnAccount;
    [Layout] public UILabel m_kLabelServer;
    [Layout] public UILabel m_kLabelAccount;
    [Layout] public SceneObject m_kAreaBase;
    [Layout] public UIGridBox m_kAreaGrid;
    [Layout] public UIServerAreaItem m_kAreaItem;
    [Layout] public SpringPanel m_kSpring;
    [Layout] public SceneObject m_kServerBase;
    [Layout] public UIGridBox m_kServerGrid;
    [Layout] public UIServerItem m_kServerItem;
    [Layout] public SceneObject m_kObjNewServer;
    [Layout] public UIServerItem m_kNewServerItem;

    private readonly List<UIServerAreaItem> kAreaItemList = [];
    private readonly List<UIServerItem> kServerList = [];
    /// <summary>
    /// The keys of m_kServerList again, as a list, so that area and row can be turned into an
    /// index.
    /// </summary>
    private readonly List<string> kServerIdList = [];
    private readonly Dictionary<string, string> m_kServerList = [];
    /// <summary>
    /// Null until the first RefreshServerData, which _GetServerState tells apart from a server
    /// without a state.
    /// </summary>
    private Dictionary<string, int>? m_kServerState;
    private Dictionary<string, int> m_kServerPlatformAreaId = [];
    private Dictionary<string, string> m_charInfo = [];
    private bool m_isReview;
    private int m_nMaxAreaCount;
    /// <summary>
    /// Counted from 1; it is 0 before the first display, which makes RefreshServerUI open the last
    /// area, and also when there are no areas.
    /// </summary>
    private int m_nAreaId;
    private CSVChannelName.Item? m_kChannelItem;
    private string strChannelName = "";
    private SceneObject? m_kSelectedBtnTab;

    private static SYSServerSystem Servers => SYSServerSystem.Instance();

    /// <summary>Opens the list on its server tab.</summary>
    public void SetData()
    {
        m_isReview = Game.Instance()!.Data!.RuntimeEnvironment == "Review";
        m_ePlatformLabelType = m_isReview ? EPlatformLabelType.Universal : StoredPlatform;
        Owner.SetActive(true);
        // The rows are made in InitUI, so an empty list marks the first opening. Running InitUI
        // twice would double the click handlers and the rows.
        if (kServerList.Count == 0)
        {
            InitUI();
        }

        m_kBtnTabBase.SetActive(HasCreChar());
        // On a later opening with the server tab still selected this returns at once, and the list
        // appears as it was last drawn.
        OnTabBtnSelect(m_kBtnServer);
    }

    public void InitUI()
    {
        foreach (var around in new[] { m_kCloseCollider1, m_kCloseCollider2, m_kCloseCollider3, m_kCloseCollider4 })
        {
            UIEventListener.Get(around!).onClick += OnClose;
        }

        UIEventListener.Get(m_kBtnServer).onClick += OnTabBtnSelect;
        UIEventListener.Get(m_kBtnAccount).onClick += OnTabBtnSelect;
        foreach (var (tab, _) in PlatformTabs)
        {
            UIEventListener.Get(tab!).onClick += OnPlatformTabBtnSelect;
        }

        // The layout keeps the list hidden, so its first frame would come after this.
        m_eZoneType = (ETimeZone)ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.TimeZone);
        m_kServerItem.Owner.SetActive(false);
        // Ten rows serve all areas; RefreshServerList gives them new content instead of making
        // more.
        for (var i = 0; i < Max_Server_EachArea; i++)
        {
            kServerList.Add(UITree.Copy(m_kServerGrid.Owner, m_kServerItem.Owner).Get<UIServerItem>()!);
        }

        // The area equals the current one here, so this only colours the tabs and loads nothing;
        // the next call does the loading.
        OnPlatformTabBtnSelect(m_ePlatformLabelType);
        RefreshServerData();
        this.Listen(MessageName.MN_CC_ServerlistUpdate, OnRefreshServerUI);
    }

    public void RefreshServerData()
    {
        m_kServerPlatformAreaId = Servers.GetServerPlatformAreaId();
        m_kServerState = Servers.GetServerState();
        m_kServerList.Clear();
        var newest = "";
        foreach (var (id, name) in Servers.GetServerName())
        {
            // Taken before the filter, so the last server of the whole list fills the new server's
            // box even if it belongs to another platform area.
            newest = id;
            if (_GetServerPlatformAreaId(id) == (int)m_ePlatformLabelType)
            {
                m_kServerList[id] = name;
            }
        }

        m_kChannelItem = CSVChannelName.Instance().GetItem(Game.Instance()!.GetGameId());
        // If the channel has no entry, the name found earlier stays.
        strChannelName = m_kChannelItem?.sName ?? strChannelName;
        PlaceBottomBoxes();
        // The number of buttons comes from m_kServerList, so it must be filled by now. The new
        // buttons are blank until RefreshServerUI gives them their data.
        MakeAreas();
        kServerIdList.Clear();
        kServerIdList.AddRange(m_kServerList.Keys);

        m_kObjNewServer.SetActive(newest.Length > 0);
        if (newest.Length > 0)
        {
            m_kNewServerItem.SetServerInfo(
                strChannelName, Servers.GetServerName().GetValueOrDefault(newest, ""), _GetServerState(newest),
                newest, GetPlatformAreaSuffix(m_ePlatformLabelType), UIServerItem.NewServer);
        }
    }

    /// <summary>Shows an area, counted from 1; 0 stands for the last one, which also scrolls into view.</summary>
    public void RefreshServerUI(int nAreaID)
    {
        ShowTimeZone();
        // Without servers this stays 0, and RefreshServerList then finds nothing and hides each
        // row.
        m_nAreaId = nAreaID == 0 ? kAreaItemList.Count : nAreaID;
        for (var i = 0; i < kAreaItemList.Count; i++)
        {
            kAreaItemList[i].SetData("", i + 1, m_kServerList.Count);
            kAreaItemList[i].SetSelected(i + 1 == m_nAreaId);
        }

        m_kAreaGrid.Reposition();
        if (nAreaID == 0)
        {
            // With 9 areas, 2 lie beyond the 7 visible ones, so the panel moves by two cells plus
            // the margin of 10; with 7 or fewer it returns to 0.
            var beyond = kAreaItemList.Count - VisibleAreas;
            m_kSpring.target = new Vector3(0, beyond > 0 ? (m_kAreaGrid.cellHeight * beyond) + ScrollMargin : 0, 0);
            m_kSpring.Enabled = true;
        }

        RefreshServerList(m_nAreaId);
    }

    public void RefreshServerList(int nId)
    {
        m_kServerBase.SetActive(true);
        m_kRecentLoginBase.SetActive(false);
        for (var row = 0; row < kServerList.Count; row++)
        {
            var item = kServerList[row];
            // Area 3, row 4 reads index 10 * 2 + 4 = 24. An index past the end, or a negative one
            // from area 0, gives null and hides the row.
            if (kServerIdList.ElementAtOrDefault((Max_Server_EachArea * (nId - 1)) + row) is not { } id)
            {
                item.Owner.SetActive(false);
                continue;
            }

            // A character wins over newness. The last id here is the last one after the platform
            // filter, which can differ from the one in the new server's box.
            var flag = m_charInfo.ContainsKey(id) ? UIServerItem.HasCharacter
                : id == kServerIdList[^1] ? UIServerItem.NewServer
                : 0;
            item.OnPressGo(false);
            item.SetServerInfo(strChannelName, m_kServerList.GetValueOrDefault(id, ""), _GetServerState(id), id,
                GetPlatformAreaSuffix(m_ePlatformLabelType), flag);
        }

        m_kServerGrid.Reposition();
    }

    public void OnRefreshServerUI()
    {
        RefreshServerData();
        RefreshServerUI(0);
    }

    public void OnTabBtnSelect(SceneObject go)
    {
        // The selected tab does nothing when clicked again, which also spares the move and the
        // redraw below.
        if (go == m_kSelectedBtnTab)
        {
            return;
        }

        // Nothing is selected the first time, and MoveTab accepts null for that case.
        MoveTab(m_kSelectedBtnTab, TabX);
        MoveTab(go, SelectedTabX);
        m_kSelectedBtnTab = go;
        var isServers = go == m_kBtnServer;
        m_kLabelServer.color = isServers ? Color.Yellow : Color.White;
        m_kLabelAccount.color = isServers ? Color.White : Color.Yellow;
        m_kRecentLoginBase.SetActive(!isServers);
        m_kServerBase.SetActive(isServers);
        m_kAreaBase.SetActive(isServers);
        m_kBtnPlatformTabBase.SetActive(false);
        if (isServers)
        {
            // Returning from the account tab shows the area seen before; only the very first call
            // passes 0.
            RefreshServerUI(m_nAreaId);
        }
        else
        {
            RefreshLoginServerUI();
        }
    }

    public void SelectServer(string strServerID)
    {
        m_kLogin.SetSelectItem(strServerID);
        CloseUI();
    }

    public void CloseUI()
    {
        Owner.SetActive(false);
        m_kLogin.ShowBtnServer(true);
    }

    public void OnClose(SceneObject go) => CloseUI();

    public void OnShowServerList(SceneObject go) => Owner.SetActive(true);

    public void InitCharInfo(Dictionary<string, string> info) => m_charInfo = info;

    /// <summary>
    /// 0 before any states are loaded, -1 for an id without one; UIServerItem shows a theme for
    /// neither.
    /// </summary>
    public int _GetServerState(string id) => m_kServerState is null ? 0 : m_kServerState.GetValueOrDefault(id, -1);

    private static void MoveTab(SceneObject? tab, float x)
    {
        if (tab != null)
        {
            tab.Transform.LocalPosition = tab.Transform.LocalPosition with { X = x };
            // Comparing floats exactly works because callers pass the constants TabX and
            // SelectedTabX themselves, not computed positions.
            tab.Get<UISprite>()?.Sprite = x == SelectedTabX ? "bg_RowOn_Tex" : "bg_Row_Tex";
        }
    }

    private void MakeAreas()
    {
        // Rounds up, so a partly filled area gets its button: 21 servers give 30 / 10 = 3, 20 give
        // 2 and none give 0.
        m_nMaxAreaCount = (m_kServerList.Count + Max_Server_EachArea - 1) / Max_Server_EachArea;
        m_kAreaItem.Owner.SetActive(false);
        // The number of areas can change with each refresh, so the old buttons go before new ones
        // are copied; otherwise the grid would hold both sets.
        foreach (var old in kAreaItemList)
        {
            Scenes.DestroyNow(old.Owner);
        }

        kAreaItemList.Clear();
        for (var i = 0; i < m_nMaxAreaCount; i++)
        {
            kAreaItemList.Add(UITree.Copy(m_kAreaGrid.Owner, m_kAreaItem.Owner).Get<UIServerAreaItem>()!);
        }
    }
}
