using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The blessings of others.</summary>
public partial class UIMainCityEvent
{
    /// <summary>What the counter says, whatever the celebration allows.</summary>
    private const int LooksShown = 3;

    [Layout] public UIGridBox m_kGridBlessing;
    [Layout] public UIMainCityEventAcceptBlessingItem m_kItemBlessing;
    [Layout] public SceneObject m_kBtnRefresh;
    [Layout] public UILabel m_kLabFreeCount;
    [Layout] public UILabel m_kLabFreeTime;
    [Layout] public UIPicture m_kTexRefreshCost;
    [Layout] public UILabel m_kLabRefreshCost;

    public readonly List<UIMainCityEventAcceptBlessingItem> m_kListBlessing = [];

    /// <summary>Of the last opening or refresh; null before.</summary>
    private List<MainEventBlessingData>? _offered;
    private ResData m_kRefreshCost = new();
    private int m_nFreeRefreshCount;

    /// <summary>Since when the next free look comes back; 0 while none does.</summary>
    private long m_nRecoverStartTime;
    private long _recovered;

    private void TakeFreeLooks(MainCityEventData reply) =>
        (m_nFreeRefreshCount, m_nRecoverStartTime) = (reply.m_nFreeRefreshCount, reply.m_nRecoverStartTime);

    private void ShowRefreshCost()
    {
        m_kRefreshCost = Hub.FillResData(m_kInfo?.strRefreshCost);
        UIMainCityEventEntranceItem.ShowCost(m_kRefreshCost, m_kTexRefreshCost, m_kLabRefreshCost);
        m_kTexRefreshCost.Owner.SetActive(false);
        m_kLabRefreshCost.Owner.SetActive(false);
    }

    private void ShowBlessings(MainCityEventData reply)
    {
        TakeFreeLooks(reply);
        if (_offered is not { } offered)
        {
            return;
        }

        WriteFromBook(offered);
        UIRows.Fill(m_kListBlessing, m_kItemBlessing, m_kGridBlessing.Owner, offered.Count, (row, place) =>
        {
            row.SetData(place, offered[place]);
            row.Owner.SetActive(offered[place].m_strContent.Length > 0);
        });
        m_kGridBlessing.Reposition();
    }

    /// <summary>Blessings without a sender take their lines from the book. None is repeated while there are enough.</summary>
    private static void WriteFromBook(List<MainEventBlessingData> offered)
    {
        var used = new HashSet<int>();
        foreach (var blessing in offered.Where(static blessing => blessing.m_nPid == 0))
        {
            List<CSVBlessings.Item> lines =
                [.. CSVBlessings.Instance().m_kItems.Values.Where(row => row.nMainCityEventSubType == blessing.m_nSubEventType)];
            if (lines.Count == 0)
            {
                continue;
            }

            var line = blessing.m_nSendIndex % lines.Count;
            for (var tries = 0; used.Contains(lines[line].id) && tries < offered.Count; tries++)
            {
                line = (line + 1) % lines.Count;
            }

            used.Add(lines[line].id);
            (blessing.m_strName, blessing.m_strContent) = (lines[line].strName, lines[line].strBlessings);
        }
    }

    private void OnRefresh()
    {
        if (m_nFreeRefreshCount > 0
            || Hub.GetResourceNum(m_kRefreshCost.eType, m_kRefreshCost.kParam.FirstOrDefault()) >= m_kRefreshCost.nCount)
        {
            RequestRefresh();
        }
        else
        {
            SayTooDear(m_kRefreshCost);
        }
    }

    /// <summary>Runs ahead of the server, which counts in the same way.</summary>
    private void ShowFreeLooks()
    {
        var (now, most, time) = ((long)UT_TimeSystem.Instance().GetServerTime(), m_kInfo?.nMaxAutoRefreshCount ?? 0, "");
        _recovered = m_nRecoverStartTime > 0 ? m_nRecoverStartTime + BlessingRules.SecondsToRecover : _recovered;
        if (m_nFreeRefreshCount < most && _recovered >= 1)
        {
            if (now < _recovered)
            {
                time = UT_TimeSystem.GetFormatTimeByMin((ulong)(_recovered - now));
            }
            else
            {
                m_nFreeRefreshCount++;
                m_nRecoverStartTime += BlessingRules.SecondsToRecover;
            }
        }

        m_kLabFreeCount.text = ConstString.LanFormat("UI_Main_City_Event_Free_Refresh_Count", m_nFreeRefreshCount, LooksShown);
        m_kLabFreeTime.text = ConstString.LanFormat("UI_Main_City_Event_Free_Refresh_Time", time);
        m_kLabFreeTime.Owner.SetActive(m_nFreeRefreshCount < most);
        m_kTexRefreshCost.Owner.SetActive(m_nFreeRefreshCount < 1);
        m_kLabRefreshCost.Owner.SetActive(m_nFreeRefreshCount < 1);
    }
}
