/*
 * Fills the account tab with one row for each server that holds a character, whatever platform
 * area is chosen. RefreshLoginServerUI swaps the panels, sorts the ids and reuses the rows kept in
 * m_kCharList. HasCreChar applies the same test, and SetData uses it to decide whether the tab
 * buttons show at all.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>The account tab: the servers with a character, strongest first.</summary>
public partial class UIServerList
{
    [Layout] public SceneObject m_kRecentLoginBase;
    [Layout] public SceneObject m_kDragPanel;
    [Layout] public UIGridBox m_kCharDetailGrid;
    [Layout] public UIServerCharDetailListItem m_kCharDetailSample;
    [Layout] public SceneObject m_kLabInitingInfo;

    private readonly List<UIServerCharDetailListItem> m_kCharList = [];

    public bool HasCreChar() => Servers.GetServerName().Keys.Any(id => Servers.GetServerCharDetailById(id) is not null);

    public void RefreshLoginServerUI()
    {
        m_kServerBase.SetActive(false);
        m_kRecentLoginBase.SetActive(true);
        m_kLabInitingInfo.SetActive(false);
        m_kDragPanel.SetActive(true);
        var ids = Servers.GetServerName().Keys
            .Where(id => Servers.GetServerCharDetailById(id) is not null)
            .OrderByDescending(id => Servers.GetServerCharDetailById(id)!.ZhanLi)
            .ToList();
        DebugEx.LogWarning($"serverIdCount = {ids.Count}");

        m_kCharDetailSample.Owner.SetActive(false);
        // Rows are copied only when there are too few: with 3 rows and 5 ids, 2 are added.
        while (m_kCharList.Count < ids.Count)
        {
            m_kCharList.Add(UITree.Copy(m_kCharDetailGrid.Owner, m_kCharDetailSample.Owner).Get<UIServerCharDetailListItem>()!);
        }

        for (var i = 0; i < m_kCharList.Count; i++)
        {
            // SetData switches its row on again, so rows beyond the last id stay hidden.
            m_kCharList[i].Owner.SetActive(false);
            if (i < ids.Count)
            {
                m_kCharList[i].SetData(ids[i], GetPlatformAreaSuffix(m_ePlatformLabelType));
            }
        }

        m_kCharDetailGrid.Reposition();
    }
}
