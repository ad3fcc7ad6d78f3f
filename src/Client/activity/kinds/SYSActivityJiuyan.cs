using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The banquet: its hours, and the red packet that floats over the city while one can be opened.</summary>
public class SYSActivityJiuyan : SYSAcivityBase
{
    private const int Broadcast = 75001;
    private const string RedPacket = "Prefab/UI_Red_Packet";

    private SceneObject? m_kRedPocket;
    private RedPacketData m_kRedPacketData = new();

    /// <summary>Red packets can be opened now.</summary>
    private bool m_bRedPacketTime;
    private uint m_nRedPacketStart;

    /// <summary>The start of the time whose packet was opened: no scene shows another before the next.</summary>
    private uint _opened;

    private OpeningHours _hours;
    private int m_nDuration;

    /// <summary>In seconds of the server's clock, like the times that it sends.</summary>
    internal static uint Now => unchecked((uint)UT_TimeSystem.Instance().GetServerTime());

    private static GameEvent? Reply =>
        PlayerData.Instance().m_kDataJiuyan is { intparam.Count: >= 6, uintparam.Count: >= 2 } reply ? reply : null;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        SYSBroadcastSystem.Instance().RegisterParseFunc(Broadcast, JiuyanBroadcastParse);
        Wire.Listen<GameEvent>(ProtocolType.SC_BANQUET, _ => OnReply());
        if (CSVBanquet.Instance().GetItem(kItem.nParam1) is { } table)
        {
            (_hours, m_nDuration) = (OpeningHours.Read(table.nActivityTime), table.nDuration);
        }

        return true;
    }

    /// <summary>Makes the red packet when it can be opened, and takes it away afterwards.</summary>
    public override void Update()
    {
        // The systems live on after a logout, until the next boot. Without a connection no packet can be opened.
        var isHere = Game.Instance()?.GetCurScene() is not (ELevel.LVL_Start or ELevel.LVL_Disconnection);
        m_bRedPacketTime = isHere && IsJiuyanOpen() && Now >= m_nRedPacketStart && Now < m_nRedPacketStart + (long)m_nDuration;
        if (!m_bRedPacketTime || m_kRedPacketData.m_nRedPacketGetCount >= m_kRedPacketData.m_nRedPacketMostGetCount)
        {
            m_kRedPocket.OrNull()?.SetActive(false);
            Scenes.Destroy(m_kRedPocket.OrNull());
            m_kRedPocket = null;
            return;
        }

        if (m_kRedPocket == null)
        {
            m_kRedPocket = ResourceMgr.SyncLoadResource(RedPacket, true, false);
            Button.OrNull()?.SetData(m_kRedPacketData, m_iAcivityID);
            if (_opened == m_nRedPacketStart)
            {
                Button.OrNull()?.SetRedPacketState(ERedPacketStateAfterClicked.ERPSAC_Successed);
            }
        }

        m_kRedPocket.OrNull()?.SetActive(Button.OrNull()?.m_eState == ERedPacketStateAfterClicked.ERPSAC_None
            && Game.Instance() is { } game && !game.IsLoadingScene());
    }

    public bool IsJiuyanOpen() => _hours.Has(UT_TimeSystem.ServerTimeToDate().Hour);

    /// <summary>The server's last answer; null before the first.</summary>
    public JiuyanData? GetJiuyanData() => Reply is not { } reply ? null : new JiuyanData
    {
        m_nActivity = reply.intparam![0],
        m_eSubType = (ECSBanquetSubType)reply.eventtype,
        m_nJiuyanLeftCount = reply.intparam[1],
        m_nRedPacketLeftCount = reply.intparam[2],
        m_nJiuyanValueSum = reply.uintparam![0],
        m_nCountDown = reply.intparam[3],
        m_nRedPacketPicked = reply.intparam[4],
        m_nRedPacketStateAfterClick = (ERedPacketStateAfterClicked)reply.intparam[5],
    };

    public RedPacketData? GetRedPacketData()
    {
        if (Reply is not { } reply || SYSActivitySystem.Instance().GetJiuyanActivity() is not { } activity
            || CSVBanquet.Instance().GetItem(activity.nParam1) is not { } table)
        {
            return null;
        }

        m_nRedPacketStart = reply.uintparam![1];
        var earned = table.nRedPacketNums * (table.nCount - reply.intparam![1]);
        return new RedPacketData
        {
            m_nRedPacketGetCount = earned - reply.intparam[2],
            m_nRedPacketLeftCount = reply.intparam[2],
            m_nRedPacketLimitCount = earned,
            m_nRedPacketMostGetCount = table.nCount * table.nRedPacketNums,
        };
    }

    public static bool JiuyanBroadcastParse(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = strParam is [var format, var value, ..] ? StringHelper.SafeStringFormat(format, value) : "";
        return strOutput.Length > 0;
    }

    private UIRedPacket? Button => m_kRedPocket.OrNull()?.Get<UIRedPacket>();

    private void OnReply()
    {
        var data = GetJiuyanData();
        MessageHelper.Broadcast(MessageName.MN_JiuyanData, data);
        if (data is null || GetRedPacketData() is not { } packets)
        {
            return;
        }

        m_kRedPacketData = packets;
        switch (data.m_eSubType)
        {
            case ECSBanquetSubType.ECSBT_RED:
                OnOpened(data.m_nRedPacketStateAfterClick);
                break;
            case ECSBanquetSubType.ECSBT_BANQUET:
                Button.OrNull()?.SetData(packets, m_iAcivityID);
                break;
        }
    }

    private void OnOpened(ERedPacketStateAfterClicked state)
    {
        _opened = m_nRedPacketStart;
        if (Button.OrNull() is not { } button)
        {
            return;
        }

        button.SetRedPacketState(state);
        if (state == ERedPacketStateAfterClicked.ERPSAC_Failed2)
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Red_Pack_Time_Is_Over");
        }
        else if (state == ERedPacketStateAfterClicked.ERPSAC_Failed1)
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Red_Pack_Is_Empty");
        }
    }
}
