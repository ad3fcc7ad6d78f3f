using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>The servers, ten on a page, to say where a player lives.</summary>
public class UIFriendServerList : Component
{
    public const int Max_ServerCount_In_Page = 10;

    [Layout] public UIGridBox m_kGridArea;
    [Layout] public UIFriendServerListAreaItem m_kItemArea;
    [Layout] public UIGridBox m_kGridServer;
    [Layout] public UIFriendServerListItem m_kItemServer;

    public Dictionary<string, string> m_kServerList = [];
    public int m_nMaxAreaCount;
    public readonly List<UIFriendServerListAreaItem> m_kListArea = [];
    public readonly List<string> m_kListServerId = [];
    public readonly List<UIFriendServerListItem> m_kListServerItem = [];
    public UIFriendServerListAreaItem? m_kObjSelectArea;

    public void RefreshUI()
    {
        RefreshArea();
        RefreshServer();
    }

    public void RefreshArea()
    {
        m_kServerList = SYSServerSystem.Instance().GetServerName();
        m_nMaxAreaCount = (m_kServerList.Count + Max_ServerCount_In_Page - 1) / Max_ServerCount_In_Page;
        UIRows.Fill(m_kListArea, m_kItemArea, m_kGridArea.Owner, m_nMaxAreaCount, (row, place) =>
        {
            m_kObjSelectArea = m_kObjSelectArea.OrNull() ?? row;
            row.SetData(place, m_kServerList.Count);
            row.SetSelect(row == m_kObjSelectArea);
        });
        m_kGridArea.Reposition();
    }

    public void RefreshServer()
    {
        if (m_kListServerId.Count == 0)
        {
            m_kListServerId.AddRange(m_kServerList.Keys);
        }

        var first = (m_kObjSelectArea.OrNull()?.GetAreaIndex() ?? 0) * Max_ServerCount_In_Page;
        UIRows.Fill(m_kListServerItem, m_kItemServer, m_kGridServer.Owner, Max_ServerCount_In_Page, (row, place) =>
        {
            if (m_kListServerId.ElementAtOrDefault(first + place) is not { } key)
            {
                row.Owner.SetActive(false);
                return;
            }

            _ = int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id);
            row.SetData(id, SYSServerSystem.Instance().GetServerNameByID(id));
        });
        m_kGridServer.Reposition();
    }

    public void OnSelectArea(UIFriendServerListAreaItem kArea)
    {
        m_kObjSelectArea = kArea;
        RefreshUI();
    }

    public void OnClose() => Owner.SetActive(false);

    protected override void OnSwitchedOn() => RefreshUI();
}
