using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Lucky bags: which are on sale, and how many of each the player may still buy.</summary>
public class SYSLuckyBag : Singleton<SYSLuckyBag>
{
    private const int Broadcast = 7511;
    private const float SecondsBetweenBuys = 1;
    private const float WaitShowsAfter = 0.2f;

    private readonly Dictionary<int, LuckyBagInfo> m_kDicLuckyBagInfo = [];
    private readonly Dictionary<int, LuckyBagCsvCache> m_kDicLuckyBagCsvCache = [];
    private float m_nRecordTime;

    private (ProtocolType Id, MessageDispatcher.GameMsgFunc Handle)[] Messages =>
    [
        (ProtocolType.SC_OPEN_STATUS_PUSH, OnRecLuckyBagStatus), (ProtocolType.SC_FRESH_STATUS_PUSH, OnRecLuckyBagRefresh),
        (ProtocolType.SC_REMAIN_TIMES_PUSH, OnRecLuckyBagCount), (ProtocolType.SC_LUCKBAG_COST_RE, OnRecLuckyBagCostRet),
    ];

    public void Init()
    {
        SYSBroadcastSystem.Instance().RegisterParseFunc(Broadcast, LuckyBagBroadcastParse);
        Array.ForEach(Messages, static message => MessageDispatcher.Instance().RegeditMsgFunc((int)message.Id, message.Handle));
    }

    /// <summary>Does nothing: bags change only when the server says so.</summary>
    public void Update()
    {
    }

    public void Exit() =>
        Array.ForEach(Messages, static message => MessageDispatcher.Instance().UnRegeditMsgFunc((int)message.Id, message.Handle));

    public bool IsAnyLuckyBagOpen() => m_kDicLuckyBagInfo.Values.Any(static bag => bag.isOpen);

    public Dictionary<int, LuckyBagInfo> GetDicLuckyBagInfo() => m_kDicLuckyBagInfo;

    public int GetLeftBuyCount(int nId) => m_kDicLuckyBagInfo.GetValueOrDefault(nId)?.m_nCount ?? -1;

    public int GetUpperLimitCount(int nId) => Known(nId).m_nUpperLimitCount;

    public string GetLuckyBagName(int nId) => Known(nId).m_strName;

    public List<int> GetLuckyBagDropBags(int nId) => Known(nId).m_kListDropBags;

    public void OnBuyLuckyBagById(int nId)
    {
        if (FrameTime.Now < m_nRecordTime + SecondsBetweenBuys)
        {
            SYSInfoSystem.ToastKey("UI_Lucky_Bag_Can_Not_Click_Fast");
            return;
        }

        m_nRecordTime = FrameTime.Now;
        Send(Wire.Numbers(nId), ProtocolType.CS_LUCKBAG_COST);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_LUCKBAG_COST_RE, WaitShowsAfter,
            SYSLotteryCard.WaitEndsAfter);
    }

    /// <summary>The server sends the sentence itself, and a name for it.</summary>
    public bool LuckyBagBroadcastParse(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = StringHelper.SafeStringFormat(strParam.FirstOrDefault(""), strParam.ElementAtOrDefault(1) ?? "");
        return true;
    }

    public void OnRecLuckyBagStatus(int iMsgType, Stream kStream)
    {
        if (Wire.Read<GameEvents>(kStream) is not { } status)
        {
            DebugEx.LogError("OnRecLuckyBagStatus, luckyBagStatus is null");
            return;
        }

        foreach (var item in status.items ?? [])
        {
            var bag = Entry(item);
            (bag.isOpen, bag.m_nOpenTime) = (item.uintparam is [1, ..], item.uint64param?.FirstOrDefault() ?? 0);
        }

        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_CardShopRefreshFlag);
    }

    public void OnRecLuckyBagCount(int iMsgType, Stream kStream)
    {
        if (Wire.Read<GameEvents>(kStream)?.items is not { } items)
        {
            DebugEx.LogError("OnRecLuckyBagCount, luckyBag or luckyBag.items is null");
            return;
        }

        items.ForEach(item => Entry(item).m_nCount = (int)(item.uintparam?.FirstOrDefault() ?? 0));
    }

    public void OnRecLuckyBagRefresh(int iMsgType, Stream kStream)
    {
        if (Wire.Read<GameEvent>(kStream)?.intparam is not { } bags)
        {
            DebugEx.LogError("OnRecLuckyBagRefresh, luckyBag or luckyBag.intparam is null");
            return;
        }

        bags.ForEach(id => SetLeft(id, GetUpperLimitCount(id)));
    }

    public void OnRecLuckyBagCostRet(int iMsgType, Stream kStream)
    {
        if (Wire.Read<GameEvent>(kStream)?.intparam is not [var id, ..])
        {
            DebugEx.LogError("OnRecLuckyBagCostRet, luckyBag is null");
            return;
        }

        SetLeft(id, GetLeftBuyCount(id) - 1);
    }

    /// <summary>Read from the table once.</summary>
    private LuckyBagCsvCache Known(int id)
    {
        if (!m_kDicLuckyBagCsvCache.TryGetValue(id, out var bag))
        {
            var row = CSVLuckyBag.Instance().GetItem(id);
            m_kDicLuckyBagCsvCache[id] = bag = new LuckyBagCsvCache
            {
                m_nId = id,
                m_strName = row?.strLuckyBagName ?? "",
                m_nUpperLimitCount = row?.iCountUpperLimit ?? 0,
                m_kListDropBags = [.. (row?.iRewardId ?? []).Where(static drops => drops != 0)],
            };
        }

        return bag;
    }

    private void SetLeft(int id, int count)
    {
        m_kDicLuckyBagInfo[id].m_nCount = count;
        MessageHelper.Broadcast(MessageName.MN_LuckyBagLeftCountChange, id);
    }

    private LuckyBagInfo Entry(GameEvent item)
    {
        var id = item.intparam?.FirstOrDefault() ?? 0;
        m_kDicLuckyBagInfo.TryAdd(id, new LuckyBagInfo { m_nId = id });
        return m_kDicLuckyBagInfo[id];
    }

    public class LuckyBagInfo
    {
        public int m_nId;
        public bool isOpen;

        /// <summary>Buys left.</summary>
        public int m_nCount;
        public ulong m_nOpenTime;
    }

    /// <summary>What the table says of a bag.</summary>
    public class LuckyBagCsvCache
    {
        public int m_nId;
        public string m_strName = "";
        public int m_nUpperLimitCount;
        public List<int> m_kListDropBags = [];
    }
}
