using Shared;

namespace Client;

/// <summary>The player's banquets as the server tells them.</summary>
public class JiuyanData
{
    public int m_nActivity;
    public ECSBanquetSubType m_eSubType;
    public int m_nJiuyanLeftCount;
    public int m_nRedPacketLeftCount;

    /// <summary>Towards the next full gauge.</summary>
    public uint m_nJiuyanValueSum;

    /// <summary>When the next banquet can be held.</summary>
    public int m_nCountDown;
    public int m_nRedPacketPicked;
    public ERedPacketStateAfterClicked m_nRedPacketStateAfterClick;
}
