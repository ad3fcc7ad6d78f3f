using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The stone dial: spins for tickets, or for a full bar of luck.</summary>
public class SYSActivityLotteryStone : SYSAcivityBase
{
    public const int DALIY_LOT_TIMES = 500;
    public const int HALFPRICE_LOT_COUNT = 20;
    public const int MAX_LOT_PARAMS = 6;

    private const int UnshownResult = 2;
    private const int BuyButtons = 1000;

    public int m_nRewardIndex;
    public int m_nPanelNum;
    public int[] m_iLotTimes = [];
    public int[] m_iConsumeTicket = [];
    public int[] m_iConsumeMoney = [];
    public bool m_bHarmonized;

    private int m_nMaxLuckPoint;
    private ResData m_kRecordData = new();

    public override bool InitEx(CSVActivity.Item kItem)
    {
        m_nMaxLuckPoint = kItem.nParam1;
        (m_iLotTimes, m_iConsumeMoney) = (Costs(static row => row.nNum), Costs(static row => row.nParam1));
        m_iConsumeTicket = Costs(static row => row.nParam3);
        m_bHarmonized = SYSInfoSystem.Instance().IsOpened(BuyButtons, false);
        return true;
    }

    /// <param name="refused">Called when the server refuses the spin.</param>
    public void SendLotRequest(int msgType, int multi, Action? refused = null)
    {
        Wire.Send(Wire.Numbers(m_iAcivityID, msgType, multi), ProtocolType.CS_ACTIVITY_EVENT, refused);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent((int)EGameEvent.GE_Activity, 0, SYSLotteryCard.WaitEndsAfter, 1, 1);
    }

    public override void OnAcivityEvent(GameEvent kEvent)
    {
        if (kEvent.intparam is not [_, var kind, var panel, var index, var type, var count, ..])
        {
            DebugEx.LogError("Activity LotStone GameEvent param not enough. server error");
        }
        else if (kind != UnshownResult)
        {
            (m_nPanelNum, m_nRewardIndex) = (panel, index);
            MessageHelper.Broadcast(MessageName.MN_LotStoneResult, panel, index);
            m_kRecordData = new ResData { eType = (ERewardType)type, nCount = count };
        }
    }

    public ResData GetRecordResData() => m_kRecordData;

    public int GetMaxLuckPoint() => m_nMaxLuckPoint;

    private static int[] Costs(Func<CSVActivityLotStoneConsume.Item, int> column) =>
        [.. Enumerable.Range(0, MAX_LOT_PARAMS)
            .Select(id => CSVActivityLotStoneConsume.Instance().GetItem(id) is { } row ? column(row) : 0)];
}
