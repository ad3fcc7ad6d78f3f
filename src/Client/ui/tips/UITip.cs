using System.Numerics;
using Engine;

namespace Client;

/// <summary>The tip that explains an item, a weapon or a text.</summary>
public class UITip : Component
{
    public void SetItem(int nType, int nSubType) => Unfinished.Request();
    public void SetCommonText(TipTextData? data, bool showTwo) => Unfinished.Request();
    public void SetCommonTextForLua(int nSkillId, int nGuid, string strUnlock) => Unfinished.Request();
    public void SetCommonTip(ResData? data) => Unfinished.Request();
    public void SetCommonTipPos(Vector2 vec) => Unfinished.Request();
    public void SetWeapon(MagicWeapon? kWeapon) => Unfinished.Request();
    public void SetRewardsTip(TipRewardsData? data) => Unfinished.Request();
    public static void CloseTip(SceneObject? go) => Unfinished.Request();
    public void SetTextReTip(string text, Transform? trans, Vector3 offset) => Unfinished.Request();

    public void SetBuyGoodsTip(ResData? data, Action? callback, int nMarketID) => Unfinished.Request();
}
