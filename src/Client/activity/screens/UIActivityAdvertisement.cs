using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Activities on large pages that are turned one by one, with a dot for each.</summary>
public class UIActivityAdvertisement : UIScriptBase
{
    private const int PageWidth = 900;
    private const int DotSize = 30;
    private const float SpringStrength = 13;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGridBox m_kGridActivity;
    [Layout] public UISprite m_kItemSprite;
    [Layout] public UIActivityAdvertisementItem m_kItemActivity;
    [Layout] public UIDrawPanel m_kSpring;

    public readonly List<UISprite> m_kListPoint = [];
    public readonly List<UIActivityAdvertisementItem> m_kListActivityItem = [];

    private List<int> m_kListId = [];
    private int m_nIndex;
    private CSVActivity.Item? m_kActivityItem;

    /// <param name="kList">Is sorted here.</param>
    public void SetData(List<int> kList)
    {
        (m_kListId, m_nIndex) = (kList, 0);
        if (kList.Count == 0)
        {
            OnClose(null);
        }
        else
        {
            RefreshUI();
        }
    }

    public void RefreshUI()
    {
        SpringPanel.Start(m_kSpring.Owner, m_kSpring.Transform.LocalPosition with { X = -PageWidth * m_nIndex }, SpringStrength);
        m_kActivityItem = CSVActivity.Instance().GetItem(m_kListId[m_nIndex]);
        if (m_kActivityItem is null)
        {
            return;
        }

        m_kBtnLeft.SetActive(m_kListId.Count > 1);
        m_kBtnRight.SetActive(m_kListId.Count > 1);
        List<int> sorted = [.. m_kListId.OrderByDescending(static id => CSVActivity.Instance().GetItem(id)?.nSortID ?? 0)];
        m_kListId.Clear();
        m_kListId.AddRange(sorted);
        UIRows.Fill(m_kListActivityItem, m_kItemActivity, m_kGridActivity.Owner, m_kListId.Count,
            (page, i) => page.SetData(m_kListId[i]));
        m_kGridActivity.Reposition();

        UIRows.Fill(m_kListPoint, m_kItemSprite, m_kGrid.Owner, m_kListId.Count, (dot, i) =>
        {
            dot.SetSize(DotSize, DotSize);
            dot.Sprite = i == m_nIndex ? "friend_btm_01" : "friend_btm_02";
            dot.Owner.SetActive(true);
        });
        m_kGrid.Transform.LocalPosition = new Vector3((DotSize / 2) - (DotSize / 2 * m_kListPoint.Count), -250, 0);
        m_kGrid.Reposition();
    }

    public void OnChangePage(SceneObject? go)
    {
        m_nIndex = (m_nIndex + (go == m_kBtnLeft ? -1 : 1) + m_kListId.Count) % m_kListId.Count;
        RefreshUI();
    }

    public void OnClose(SceneObject? go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Activity_Advertisement);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        UIEventListener.Get(m_kBtnLeft).onClick = OnChangePage;
        UIEventListener.Get(m_kBtnRight).onClick = OnChangePage;
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(null);
}
