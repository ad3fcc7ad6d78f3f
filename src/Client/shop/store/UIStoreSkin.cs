using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A look with its general and bonus. One that the store sells can be bought here,
/// the others say where they are.
/// </summary>
public class UIStoreSkin : Component
{
    [Layout] public UIPicture m_kTexSkin;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabGeneral;

    /// <summary>Force, intelligence and troops.</summary>
    [Layout] public UILabel[] m_kLabBonus = [];
    [Layout] public UILabel m_kLabGetWay;
    [Layout] public SceneObject m_kBtnBuy;
    [Layout] public UILabel m_kLabPrice;
    [Layout] public SceneObject m_kOwned;

    private CSVCardSkin.Item? m_kSkin;

    public void SetData(CSVCardSkin.Item skin)
    {
        m_kSkin = skin;
        RenderUtility.LoadUITextureColored(m_kTexSkin, skin.strSkinTexPath, true);
        m_kLabName.text = skin.strSkinName;
        m_kLabGeneral.text = skin.strCardRealName;
        foreach (var (place, bonus) in new[] { skin.nWuLi, skin.nZhiLi, skin.nBingLi }.Index())
        {
            m_kLabBonus[place].text = string.Create(CultureInfo.InvariantCulture, $"+{bonus}");
        }

        var goods = SYSShopSystem.Instance().GetShopCSVItemByRewardType(ERewardType.RG_CARD_SKIN, skin.id);
        m_kLabGetWay.text = skin.strGetWayStr;
        m_kLabGetWay.Owner.SetActive(goods is null);
        m_kBtnBuy.SetActive(goods is not null && !IsOwned(skin.id));
        m_kLabPrice.text = $"{goods?.nPrice ?? 0:N0}";
        m_kOwned.SetActive(IsOwned(skin.id));
    }

    public void OnBuy()
    {
        if (SYSShopSystem.Instance().GetShopCSVItemByRewardType(ERewardType.RG_CARD_SKIN, m_kSkin!.id) is { } goods)
        {
            var price = $"{goods.nPrice:N0} {SYSInfoSystem.Instance().GetResourceName(ERewardType.RT_Money, 0, 0, 0)}";
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Store_Comfirm", m_kSkin.strSkinName, price),
                () => SYSShopSystem.Instance().Buy(goods, 1), null);
        }
    }

    /// <summary>A skin that is worn isn't among the player's things.</summary>
    internal static bool IsOwned(int skin) => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_CARD_SKIN, skin) > 0
        || SYSCardSystem.Instance().GetAllCardGuid().Exists(guid =>
            SYSCardSystem.Instance().FindOneCard(guid)?.GetSkinId() == skin);
}
