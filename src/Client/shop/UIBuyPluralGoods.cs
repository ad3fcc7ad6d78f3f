using Shared;

namespace Client;

/// <summary>The window for buying several pieces at once.</summary>
public class UIBuyPluralGoods : UIScriptBase
{
    public void SetData(ERewardType eGoodsType, int nParam1, int nParam2, int nParam3, int nPrice, ERewardType ePirceType, int nBuyCount, int tenstep) => Unfinished.Request();
}
