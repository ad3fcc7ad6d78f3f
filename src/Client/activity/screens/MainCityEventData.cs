using velmorprotocol;

namespace Client;

/// <summary>The player's part in a celebration, as the server last told it.</summary>
public class MainCityEventData
{
    public int m_nActivityID;

    /// <summary>Which request is answered.</summary>
    public int m_nSubType;
    public int m_nEventType;
    public int m_nSendBlessingCount;
    public int m_nReceiveBlessingCount;
    public int m_nFreeRefreshCount;
    public int m_nRecoverStartTime;
    public List<MainEventBlessingData> m_kListBlessing = [];

    /// <summary>Null before the server has sent anything about the activity.</summary>
    public static MainCityEventData? Of(int nActivityID)
    {
        if (PlayerData.Instance().m_kDataMainCityEvent.GetValueOrDefault(nActivityID)
            is not { int64param: { Count: >= 7 } numbers } reply)
        {
            return null;
        }

        return new MainCityEventData
        {
            m_nActivityID = (int)numbers[0],
            m_nSubType = (int)numbers[1],
            m_nEventType = (int)numbers[2],
            m_nSendBlessingCount = (int)numbers[3],
            m_nReceiveBlessingCount = (int)numbers[4],
            m_nFreeRefreshCount = (int)numbers[5],
            m_nRecoverStartTime = (int)numbers[6],
            m_kListBlessing = [.. (reply.items ?? []).Where(static item => item.intparam is { Count: >= 4 })
                .Select(static item => new MainEventBlessingData(item))],
        };
    }
}

/// <summary>A blessing that is offered.</summary>
public class MainEventBlessingData(GameEvent item)
{
    /// <summary>The sender; 0 for a line out of the book.</summary>
    public int m_nPid = item.intparam![0];
    public int m_nSubEventType = item.intparam[1];
    public int m_nSendIndex = item.intparam[2];

    /// <summary>Accepted already.</summary>
    public bool m_bDirtyFlag = item.intparam[3] == 1;
    public string m_strName = item.strparam?.ElementAtOrDefault(0) ?? "";
    public string m_strContent = item.strparam?.ElementAtOrDefault(1) ?? "";
}
