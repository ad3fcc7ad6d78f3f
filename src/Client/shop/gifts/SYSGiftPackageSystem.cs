using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Bundles of rewards for diamonds. The server says which are offered; the common reward window shows them.</summary>
public partial class SYSGiftPackageSystem : GameSystem<SYSGiftPackageSystem>
{
    private const int PromptDepth = 10;

    /// <summary>When bags for real money, which must be earned first, are gone again.</summary>
    public readonly Dictionary<uint, uint> expireCashGiftDic = [];

    private readonly Dictionary<int, GiftPackage> m_kGiftPackages = [];
    private SCGiftPackgeAsset? m_kGiftAsset;

    /// <summary>The player waits for the window.</summary>
    private bool m_bWaitForUI;

    public override void Init()
    {
        m_kGiftPackages.Clear();
        foreach (var id in CSVGiftPackage.Instance().m_kItems.Keys)
        {
            m_kGiftPackages.Add(id, new GiftPackage(id));
        }

        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_GIFT_PACKAGE, OnRecGiftList);
        dispatcher.RegeditMsgFunc((int)ProtocolType.CS_GIFT_PACKAGE_RSP, onBuySuccess);
        dispatcher.RegeditMsgFunc((int)ProtocolType.CS_CASH_GIFT_BAG_TIME_LIMIT_INFO, OnRecieveExpireCashGift);
    }

    public void OnReqGiftList()
    {
        QueryGiftPackageInfo();
        m_bWaitForUI = true;
    }

    public void QueryGiftPackageInfo() => Send(new GameEvent(), ProtocolType.CS_GIFT_PACKAGE_QUERY);

    public SCGiftPackgeAsset? GetGiftAsset() => m_kGiftAsset;

    public GiftPackage GetGiftPackage(int nID) => m_kGiftPackages[nID];

    public SCGiftPackageItem? GetGiftItemById(int nId) => m_kGiftAsset?.giftItems?.FindLast(offer => offer.nPackageID == nId);

    public bool AnyGiftPackageDisplay(int nTypeID) =>
        m_kGiftPackages.Values.Any(package => package.GetUITypeID() == nTypeID && !package.ShouldHide());

    public bool ShouldShowOneGiftPrompt(int nUITypeID) => CSVGiftPackageUIType.Instance().GetItem(nUITypeID) is { showPrompt: 1 };

    public bool ShouldShowMainGiftPrompt() => m_kGiftPackages.Values.Any(package =>
        package.BoughtCount() < package.BuyCountLimit() && !package.ShouldHide()
        && ShouldShowOneGiftPrompt(package.GetUITypeID()));

    public void ShowBuyPrompt(SceneObject go, int nUITypeID)
    {
        var isLeft = m_kGiftPackages.Values.Any(package =>
            package.GetUITypeID() == nUITypeID && package.BoughtCount() < package.BuyCountLimit());
        UIPromptManager.BindPrompt(go, isLeft && ShouldShowOneGiftPrompt(nUITypeID), false, 0, 0, 1);
        if (UIPromptManager.PromptOf(go) is { } dot)
        {
            dot.Transform.LocalPosition = new System.Numerics.Vector3(38, 40, 0);
            UIManager.Instance().SetDepth(dot, PromptDepth);
        }
    }

    public void RefreshAllGiftState()
    {
        foreach (var package in m_kGiftPackages.Values)
        {
            package.RefreshDataState();
        }
    }

    public void OnBuyGiftConfirm(int nParam1, int nParam2, List<int> nParam3) => OnReqBuyGift(nParam1);

    public void OnReqBuyGift(int nId) => Send(new GiftPackageReq { nPackageID = nId }, ProtocolType.SC_GIFT_PACKAGE_REQ);

    public void OnRecGiftList(int iMsgType, Stream kStream)
    {
        m_kGiftAsset = Wire.Read<SCGiftPackgeAsset>(kStream);
        MessageHelper.Broadcast(MessageName.MN_Gift_Refresh, GetGiftComRewardPanelData());
        if (!m_bWaitForUI)
        {
            return;
        }

        m_bWaitForUI = false;
        if (m_kGiftAsset?.giftItems is { Count: > 0 })
        {
            UIManager.Instance().ShowCommonRewardUI(
                GetGiftComRewardPanelData(), ConstString.Lan("UI_System_Title04"), 0, MessageName.MN_Gift_Refresh,
                ECommonWindowSize.EWS_Big_Three);
        }
        else
        {
            SYSInfoSystem.ToastKey("UT_Gift_Notice01");
        }
    }

    /// <summary>What was bought is counted with the next list.</summary>
    public void onBuySuccess(int iMsgType, Stream kStream)
    {
        UIManager.Instance().ShowMessageUI(ConstString.Lan("BuySuccess"), MessageBoxType.Normal);
        MessageHelper.Broadcast(MessageName.MN_Gift_Refresh, GetGiftComRewardPanelData());
    }

    public void OnRecieveExpireCashGift(int iMsgType, Stream kStream)
    {
        foreach (var pair in (Wire.Read<GameEvent>(kStream)?.uintparam ?? []).Chunk(2).Where(static pair => pair.Length == 2))
        {
            expireCashGiftDic[pair[0]] = pair[1];
        }
    }
}
