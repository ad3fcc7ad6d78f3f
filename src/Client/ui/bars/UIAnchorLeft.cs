using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The column of tabs at the left edge. Its tabs have a key each, or stand in groups.</summary>
public class UIAnchorLeft : Component
{
    private const float TextTab = 54.7f;
    private const float IconTab = 110;
    private const int TabsInView = 8;

    [Layout] public SceneObject m_kTabItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kLeftTitleWord;
    [Layout] public UIPicture m_kTexTitleName;
    [Layout] public SceneObject m_kObjNpc;

    private readonly List<UIAnchorLeftItem> m_kListItems = [];
    private readonly List<UIAnchorLeftItem> m_kListBigItems = [];
    private int m_nDefaultIndex;
    private (int Group, int Index) _defaultPair;
    private Dictionary<int, TabData> m_kData = [];
    private Dictionary<TabData, List<TabData>> m_kDataType2 = [];

    public delegate void OnClickItem(int nIndex);
    public delegate void OnClickItemType2(int nBigIndex, int nIndex);

    public event OnClickItem? m_eventOnConfirm;
    public event OnClickItemType2? m_eventOnConfirmType2;

    /// <summary>Tabs by their keys.</summary>
    public void SetLeftTabData(Dictionary<int, TabData> data, OnClickItem? kFunClick, int nDefaultIndex)
    {
        (m_kData, m_eventOnConfirm, m_nDefaultIndex) = (data, kFunClick, nDefaultIndex);
        InitBtnTypeItems();
    }

    /// <summary>Big tabs, each with its group of small ones.</summary>
    public void SetLeftTabData(
        Dictionary<TabData, List<TabData>> data, OnClickItemType2? kFunClick, int nBigIndex, int nSmallIndex)
    {
        (m_kDataType2, m_eventOnConfirmType2, _defaultPair) = (data, kFunClick, (nBigIndex, nSmallIndex));
        InitGroups();
    }

    public void SetLeftTabDataForLua(List<string> kTabName, OnClickItem? kFunClick, int nDefaultIndex, string strTitleTex) =>
        SetLeftTabData(Enumerable.Range(0, kTabName.Count).ToDictionary(i => i,
            i => UIManager.Instance().GetTabData(kTabName[i], false, true, -1, null)), kFunClick, nDefaultIndex);

    /// <summary>Rebuilds the tabs, also when a window has changed its table.</summary>
    public void InitBtnTypeItems()
    {
        m_kTabItem.SetActive(false);
        while (m_kListItems.Count < m_kData.Count)
        {
            m_kListItems.Add(NewTab());
        }

        m_kListItems.ForEach(static tab => tab.Owner.SetActive(false));
        var place = 0;
        foreach (var (key, data) in m_kData)
        {
            var tab = m_kListItems[place++];
            tab.SetItemData(key, data);
            UIEventListener.Get(tab.Owner).onClick = _ => Tap(tab);
        }

        // Windows name and mark their tabs when one is chosen, so all have to stand.
        if (m_kListItems.Take(place).FirstOrDefault(tab => tab.GetKey() == m_nDefaultIndex) is { } first)
        {
            Tap(first);
        }

        var hasIcons = m_kData.TryGetValue(0, out var top) && top.strBaseIcon.Length > 0;
        m_kGrid.cellHeight = hasIcons ? IconTab : TextTab;
        m_kGrid.Transform.LocalPosition = new Vector3(4, hasIcons ? 162 : 189, 0);
        m_kGrid.Reposition();

        // A link from another screen may have chosen a tab further down.
        if (m_kData.Keys.ToList().IndexOf(m_nDefaultIndex) is >= TabsInView and var chosen)
        {
            m_kGrid.Owner.GetAbove<UIScrollArea>()?.SetDragAmount(0, chosen / (m_kData.Count - 1f));
        }
    }

    /// <summary>Marks a tab without telling anybody.</summary>
    public void SelectItemType2(int bigType, int smallType) =>
        Select(tab => tab.GetTabData() is { } data && data.m_nBigIndex == bigType && data.m_nIndex == smallType);

    /// <summary>As a tap on the tab at that place.</summary>
    public void ShowBtnTypeFormIndex(int index) => Tap(m_kListItems[index]);

    /// <summary>For a tab whose dot no script draws.</summary>
    public void SetDot(int index, bool show) =>
        m_kListItems.FindAll(tab => tab.GetKey() == index).ForEach(tab => tab.m_kRedPoint.SetActive(show));

    public void SetExtraTipActive(int index, bool show) =>
        m_kListItems.FindAll(tab => tab.GetKey() == index).ForEach(tab => tab.ShowExtra(show));

    public void SetItemLeftTime(int index, string strtext) => m_kListItems[index].SetTabTex(strtext);

    public void SetTitleName(string? strName)
    {
        if (!string.IsNullOrEmpty(strName))
        {
            if (RenderUtility.LoadUITextureColored(m_kTexTitleName, strName, true))
            {
                m_kTexTitleName.TakeOwnSize();
            }

            m_kLeftTitleWord.SetActive(true);
        }
    }

    /// <summary>To be run by the caller.</summary>
    public IEnumerator ShowNpc()
    {
        yield return new WaitSeconds(1);
        m_kObjNpc.SetActive(true);
        yield return new WaitSeconds(4);
        m_kObjNpc.SetActive(false);
    }

    private UIAnchorLeftItem NewTab() => UITree.Copy(m_kGrid.Owner, m_kTabItem).Get<UIAnchorLeftItem>()!;

    private void InitGroups()
    {
        m_kTabItem.SetActive(false);
        foreach (var tab in m_kListItems.Concat(m_kListBigItems))
        {
            tab.Owner.SetActive(false);
            Scenes.Destroy(tab.Owner);
        }

        m_kListItems.Clear();
        m_kListBigItems.Clear();
        foreach (var (big, group) in m_kDataType2)
        {
            AddToGroup(m_kListBigItems, big.m_nBigIndex, big);
            group.ForEach(small => AddToGroup(m_kListItems, small.m_nIndex, small));
        }

        m_kGrid.cellHeight = TextTab;
        m_kGrid.Enabled = true;
        m_kGrid.Reposition();
    }

    private void AddToGroup(List<UIAnchorLeftItem> tabs, int key, TabData data)
    {
        var tab = NewTab();
        tab.SetItemData(key, data);
        tabs.Add(tab);
        UIEventListener.Get(tab.Owner).onClick = _ => TapInGroup(tab);
        if ((data.m_nBigIndex, data.m_nIndex) == _defaultPair)
        {
            TapInGroup(tab);
        }
    }

    private void Tap(UIAnchorLeftItem tapped)
    {
        if (IsShut(tapped))
        {
            return;
        }

        Select(tab => tab == tapped);
        if (tapped.GetKey() >= 0)
        {
            m_eventOnConfirm?.Invoke(tapped.GetKey());
        }

        PlaySound();
    }

    private void TapInGroup(UIAnchorLeftItem tapped)
    {
        if (IsShut(tapped))
        {
            return;
        }

        Select(tab => tab == tapped);
        m_eventOnConfirmType2?.Invoke(tapped.GetTabData()!.m_nBigIndex, tapped.GetTabData()!.m_nIndex);
        PlaySound();
    }

    private static bool IsShut(UIAnchorLeftItem tab)
    {
        if (tab.GetTabData() is not { m_bOpen: false })
        {
            return false;
        }

        SYSInfoSystem.ToastKey("UT_ResProduce6");
        return true;
    }

    private static void PlaySound() => AudioPlayer.Play(AUDIO_TYPE.AT_OPEN_UI, "Audio/charCreateScene/cardFlyIn", false, 1, "");

    private void Select(Predicate<UIAnchorLeftItem> isSelected)
    {
        m_kListItems.ForEach(tab => tab.SelectBtn(isSelected(tab)));
        m_kListBigItems.ForEach(tab => tab.SelectBtn(isSelected(tab)));
    }
}
