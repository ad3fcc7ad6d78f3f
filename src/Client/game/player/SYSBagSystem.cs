using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Takes the server's bag messages and hands the runes to the screens that show them.</summary>
public class SYSBagSystem : Singleton<SYSBagSystem>
{
    private const int RuneBag = 1;

    public void Init()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_ITEM_ASSET, OnSync);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_ITEM_ADD, OnAdd);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_ITEM_DELETE, OnDecompose);
    }

    public SCItemAssets? parseResp(Stream kStream) =>
        NetReciever.Serializer.Deserialize(kStream, null, typeof(SCItemAssets)) as SCItemAssets;

    public void OnSync(int iMsgType, Stream kStream)
    {
        if (parseResp(kStream) is not { } items)
        {
            return;
        }

        foreach (var bag in RuneBags(items))
        {
            MessageHelper.Broadcast(MessageName.MN_RuneBag_Sync, bag);
        }

        // An empty list doesn't travel: without the last plan none come.
        if (items.kSuits is not null || items.iOpType == (int)ITEM_OP_TTYPE.EITEM_SUIT_DELETE)
        {
            SYSRunePlan.Instance().OnSyncSuits(items.kSuits ?? []);
        }
    }

    public void OnAdd(int iMsgType, Stream kStream)
    {
        if (parseResp(kStream) is { } items)
        {
            foreach (var bag in RuneBags(items))
            {
                MessageHelper.Broadcast(MessageName.MN_RuneBag_Add, bag, items.iOpType, items.bSpecialEffect);
            }
        }
    }

    public void OnDecompose(int iMsgType, Stream kStream)
    {
        if (parseResp(kStream) is { } items)
        {
            foreach (var bag in RuneBags(items))
            {
                MessageHelper.Broadcast(MessageName.MN_RuneBag_Decompose, bag, items.iOpType);
            }
        }
    }

    private static IEnumerable<ItemBag> RuneBags(SCItemAssets items) => (items.kBags ?? []).Where(bag => bag.iBagType == RuneBag);
}
