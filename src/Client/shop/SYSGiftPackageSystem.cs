using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Gift packages.</summary>
public class SYSGiftPackageSystem : GameSystem<SYSGiftPackageSystem>
{
    public Dictionary<uint, uint> expireCashGiftDic = [];
    public SCGiftPackgeAsset? m_kGiftAsset;
    public bool m_bWaitForUI;

    public override void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_GIFT_PACKAGE, OnRecGiftList);

    public void OnReqGiftList()
    {
        Send(new GameEvent(), ProtocolType.CS_GIFT_PACKAGE_QUERY);
        m_bWaitForUI = true;
    }

    public void OnRecGiftList(int iMsgType, Stream kStream)
    {
        m_kGiftAsset = NetReciever.DeserializeResetPosition<SCGiftPackgeAsset>(kStream, true);
        if (m_bWaitForUI)
        {
            // The pages of the gift window are not built yet.
            SYSInfoSystem.ToastKey(m_kGiftAsset?.giftItems is { Count: > 0 } ? "NotOpen" : "UT_Gift_Notice01");
        }

        m_bWaitForUI = false;
    }

    public void OnBuyGiftConfirm(int nParam1, int nParam2, List<int> nParam3) => Unfinished.Request();
    public bool ShouldShowMainGiftPrompt() => false;
}
