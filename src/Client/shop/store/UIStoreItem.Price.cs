using System.Globalization;
using System.Numerics;
using Shared;
using Widgets;

namespace Client;

/// <summary>The price, as text or in drawn digits: each language has its way.</summary>
public partial class UIStoreItem
{
    private const float PriceGap = -0.3f;
    internal const int IconBesideDigits = 30;
    private const int CentreShift = 12;
    private const int AboveFoot = 44;

    private void Finish(Look look)
    {
        m_kObjPrice.Transform.LocalPosition = new Vector3(0, AboveFoot - (m_kTexBg.height / 2), 0);
        m_kBoxcollider.Transform.LocalPosition = m_kTexBg.Transform.LocalPosition;
        m_kBoxcollider.Size = new Vector3(m_kTexBg.width, m_kTexBg.height, 0);
        m_kTexCenter.Owner.SetActive(IsPicture(look.Centre));
        Load(m_kTexPriceIcon, look.Icon);
        m_kTextureNumberTitle.SetNumber(look.Amount, TitleGap);
        m_kTextureNumberTitle.Owner.SetActive(true);
        Centre(m_kTextureNumberTitle, m_kTexTitle);
        var isMoney = m_eStoreType != EStoreType.EST_Resource;
        switch (Game.Instance()?.Language)
        {
            case ELanguage.zh_CN:
            case ELanguage.zh_TW or ELanguage.ko when !isMoney:
                ShowDigits(look.Price);
                break;
            case ELanguage.zh_TW or ELanguage.ko:
                ShowText(look.ActualPrice.ToString(CultureInfo.InvariantCulture));
                break;
            case ELanguage.ja:
                ShowText(look.Japanese);
                break;
            default:
                ShowText(look.Price.ToString(CultureInfo.InvariantCulture));
                break;
        }
    }

    private void ShowText(string price)
    {
        m_kLabPrice.text = price;
        m_kLabPrice.Owner.SetActive(true);
        m_kTextureNumPrice.Owner.SetActive(false);
        PlaceLeftOf(m_kTexPriceIcon, m_kLabPrice);
        m_kTexPriceIcon.Owner.SetActive(!m_bVieSpFlag);
    }

    internal static void PlaceLeftOf(UIPicture icon, UILabel price)
    {
        price.UpdateWKitText();
        var x = price.Transform.LocalPosition.X - (price.Transform.LocalScale.X * price.width / 2) - (icon.width / 2);
        icon.Transform.LocalPosition = icon.Transform.LocalPosition with { X = x };
    }

    private void ShowDigits(int price)
    {
        m_kLabPrice.Owner.SetActive(false);
        m_kTextureNumPrice.SetNumber(price, PriceGap);
        m_kTextureNumPrice.Owner.SetActive(true);
        Centre(m_kTextureNumPrice, m_kTexPriceIcon);
        m_kTexPriceIcon.Owner.SetActive(true);
    }

    /// <summary>The number with its icon stands in the middle, whatever its length.</summary>
    private static void Centre(UITextureNumber number, UIPicture icon)
    {
        var digits = number.Owner.GetAllBelow<UISprite>().Select(static digit => digit.Transform.LocalPosition.X)
            .DefaultIfEmpty().ToList();
        var x = ((digits.Min() - digits.Max()) / 2) + CentreShift;
        number.Transform.LocalPosition = number.Transform.LocalPosition with { X = x };
        icon.Transform.LocalPosition = icon.Transform.LocalPosition with { X = x - IconBesideDigits };
    }

    /// <param name="Amount">What the goods give.</param>
    /// <param name="Japanese">The price as Japanese players see it.</param>
    /// <param name="Centre">The picture in the middle.</param>
    private sealed record Look(
        int Amount = 0, int Price = 0, float ActualPrice = 0, string Japanese = "", string Icon = "", string Centre = "");
}
