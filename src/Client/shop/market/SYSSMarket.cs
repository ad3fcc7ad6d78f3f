using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The secret markets. Of all of them the system holds the one that the server described last.</summary>
public class SYSSMarket : Singleton<SYSSMarket>
{
    public const int SMARKET_ITEM_MAX = 60;

    private const float SecondsBetweenLooks = 60;
    private const int AnswerLength = 5;
    private const int NeedsCard = 1;

    /// <summary>The bookshop still asks before it sells everything, and before a refresh.</summary>
    public bool m_bTbookStoreBuyNotice = true, m_bTbookStoreRefreshNotice = true;

    private SCSMarketInfo? m_kSmarketInfo;
    private float m_fLastUpdateTime;

    public void Init()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_SMARKET_INFO, OnRecSmarketInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_SMARKET_BUY, OnBuySMarket);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_SMARKET_LOCK_ITEM, OnBuySMarket);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_SMARKET_BUY_ALL, OnBuyAllSMarket);
    }

    public void QuerySMarket(int iMarketID) =>
        Ask(Wire.Numbers(iMarketID), ProtocolType.CS_SMARKET_INFO, ProtocolType.SC_SMARKET_INFO);

    /// <param name="iMoneyIndex">Which of the market's two ways to pay.</param>
    public int RefreshSMarket(int iMarketID, int iMoneyIndex)
    {
        Ask(Wire.Numbers(iMarketID, iMoneyIndex), ProtocolType.CS_SMARKET_REFRESH, ProtocolType.SC_SMARKET_INFO);
        return 1;
    }

    public int BuyItem(int iMarketID, int iItemPosition) => Request(ProtocolType.CS_SMARKET_BUY, iMarketID, iItemPosition);

    public int LockItem(int iMarketID, int iItemIndex, int iLock) =>
        Request(ProtocolType.CS_SMARKET_LOCK_ITEM, iMarketID, iItemIndex, iLock);

    public int BuyAllItems(int iMarketID) => Request(ProtocolType.CS_SMARKET_BUY_ALL, iMarketID);

    /// <summary>Asks which markets are open, once a minute at most.</summary>
    public void ReqNewSmaketInfo()
    {
        if (m_fLastUpdateTime != 0 && FrameTime.Now - m_fLastUpdateTime < SecondsBetweenLooks)
        {
            return;
        }

        Request(ProtocolType.CS_SMARKET_INFO, 0);
        m_fLastUpdateTime = FrameTime.Now;
    }

    public int GetSMarketID() => m_kSmarketInfo?.market?.iMarketCsvId ?? 0;

    public SCSMarketInfo? GetSMarket() => m_kSmarketInfo;

    public List<int> GetSmarketList() => m_kSmarketInfo?.iOpenSmarketIds ?? [];

    /// <summary>Despite its name: whether the goods are held back from the player.</summary>
    public bool IsSMarketItemUnLocked(int nLimitType, int nParam) =>
        nLimitType == NeedsCard && !SYSCardSystem.Instance().Collected(nParam);

    public GameEvent generateEvent() => Wire.Numbers();

    public GameEvent? parseResp(Stream kStream) => Wire.Read<GameEvent>(kStream);

    public void OnRecSmarketInfo(int iMsgType, Stream kStream)
    {
        m_kSmarketInfo = Wire.Read<SCSMarketInfo>(kStream);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_SMarket);
    }

    /// <summary>Also the answer to a lock.</summary>
    public void OnBuySMarket(int iMsgType, Stream kStream)
    {
        if (parseResp(kStream)?.intparam is { Count: >= AnswerLength } answer
            && m_kSmarketInfo?.market?.items?.ElementAtOrDefault(answer[0]) is { } item)
        {
            item.iBuyCount = answer[1];
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_SMarket);
            MessageHelper.Broadcast(MessageName.MN_SmarketBuy);
        }
    }

    /// <summary>What was bought comes with the market's next message.</summary>
    public void OnBuyAllSMarket(int iMsgType, Stream kStream)
    {
    }

    private int Request(ProtocolType id, params int[] numbers)
    {
        var request = generateEvent();
        request.intparam!.AddRange(numbers);
        Send(request, id);
        return 1;
    }
}
