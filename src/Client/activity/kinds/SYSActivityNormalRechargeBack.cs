using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Gives back a part of what was paid, once for each tier of the store.</summary>
public class SYSActivityNormalRechargeBack : SYSAcivityBase
{
    public const int MAX_FLAG_NUM = 8;

    public readonly int[] m_indexFromdangweiID = new int[MAX_FLAG_NUM];
    public int m_nGoodIDCount;

    public override bool InitEx(CSVActivity.Item? kItem)
    {
        if (kItem is null)
        {
            return false;
        }

        var tiers = kItem.strParam1.Split('|').Take(MAX_FLAG_NUM).ToList();
        m_nGoodIDCount = tiers.Count;
        for (var i = 0; i < tiers.Count; i++)
        {
            m_indexFromdangweiID[i] = int.TryParse(tiers[i], CultureInfo.InvariantCulture, out var tier) ? tier : 0;
        }

        return true;
    }

    public override bool JoinIn()
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, 0, 0);
        return true;
    }

    public bool CanRechargeBack(int nGoodsID) =>
        PlayerData.Instance().GetDataObject<SCRechargeBackAsset>(DataTypeIndex.DTI_RechargeBackAsset)?.bitFlag is [var flags, ..]
        && _indexFromgoodID(nGoodsID) is >= 0 and < MAX_FLAG_NUM and var tier && ((flags >> tier) & 1) != 0;

    /// <summary>The tier of goods that money buys; -1 for none.</summary>
    public int _indexFromgoodID(int nGoodsID) =>
        CSVShopMoney.Instance().GetItem(nGoodsID) is { } row
            ? Array.IndexOf(m_indexFromdangweiID, row.nOperaterID, 0, m_nGoodIDCount)
            : -1;
}
