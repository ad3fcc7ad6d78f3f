using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The three forms of the goods.</summary>
public partial class UIStoreItem
{
    internal const float TitleGap = -0.24f;
    private const float ExtraGap = -0.15f;
    private const int ExtraDigits = 5, ExtraStep = 14;
    private const int SecondsPerDay = 86400;
    private const int CentreSize = 207, ChallengeSize = 180;
    private const int NoEnd = -1;

    private static readonly Vector3 _iconAt = new(0, 33, 0);
    private static readonly Color _returnInk = new(75 / 255f, 53 / 255f, 39 / 255f);

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static string MoneyIcon => Hub.GetResourceTextureName(ERewardType.RT_Money, 0, -1, 0);

    /// <summary>A picture of its own beside the price's; the names "null" and "NULL" stand for none.</summary>
    internal static bool IsPicture(string path) => path is not ("" or "null" or "NULL");

    private static void Load(UIPicture picture, string path) =>
        RenderUtility.LoadUITextureColoredORDefult(picture, path, "UI/Bg/Transparent", true);

    /// <summary>Writes the name of a gift bag in its style.</summary>
    internal static void StyleBagName(UILabel name, CSVCashGiftBag.Item row)
    {
        var isReturn = row.Kind == ECashGiftBagType.ECGBT_Return;
        name.text = row.sUIGiftName;
        name.fontSize = isReturn ? 27 : 26;
        name.effectStyle = isReturn ? UILabel.Effect.Outline : UILabel.Effect.Shadow;
        name.effectColor = isReturn ? _returnInk : Color.Black;
    }

    private Look? ShowMoneyGoods()
    {
        if (CSVShopMoney.Instance().GetItem(m_nIndex) is not { } row)
        {
            DebugEx.LogError($"Error Index : {m_nIndex}");
            return null;
        }

        Load(m_kTexTitle, MoneyIcon);
        SetEnable(true);
        m_kTexExtra.SetActive(row.nExtraMoney != 0);
        if (row.nExtraMoney != 0)
        {
            m_kTextureNumExtra.SetNumber(row.nExtraMoney, ExtraGap);
            var digits = row.nExtraMoney.ToString(CultureInfo.InvariantCulture).Length;
            m_kTexExtra.Transform.LocalPosition =
                m_kTexExtra.Transform.LocalPosition with { X = (ExtraDigits - digits) * ExtraStep };
        }

        var background = "UI/Bg/bg_Shop2_Tex";
        if (row.IsMonthCard)
        {
            background = ShowMonthCard(row) ?? background;
        }
        else
        {
            _refreshRechargeBack();
        }

        if (IsPicture(row.sCenterIcon))
        {
            Load(m_kTexCenter, row.sCenterIcon);
            m_kTexCenter.SetSize(CentreSize, CentreSize);
        }

        ShowBackground(background);
        ShowGroup(m_kObjMoney, m_kObjResource);
        return new Look(
            row.nMoneyValue - row.nExtraMoney, (int)row.fActualPrice, row.fActualPrice, row.sPriceIcon, Shop.GetRealMoneyTex(),
            row.sCenterIcon);
    }

    /// <summary>Answers the card's own background.</summary>
    private string? ShowMonthCard(CSVShopMoney.Item row)
    {
        m_bIsLunaCard = true;
        m_nLunaActivityID = SYSActivitySystem.Instance().GetLunaCardActivityID(row.id);
        var activity = CSVActivity.Instance().GetItem(m_nLunaActivityID);
        if (activity is null && !SYSPlayerReturn.Instance().isReturnLunaOpen(row))
        {
            Owner.SetActive(false);
            return null;
        }

        m_kObjTitle.SetActive(false);
        m_kObjLunaCard.SetActive(true);
        m_kLabLunaName.text = row.sGoodsName;
        var rewards = activity is null ? [] : Hub.FillMailAttachment(activity.nParam2);
        UIRows.Fill(m_kListIconLuna, () => UIIcons.Make(m_kGridLuna.Owner, 0.6f), rewards.Count,
            (icon, i) => icon.SetResData(rewards[i]));
        m_kGridLuna.Reposition();
        if (MonthCardOf(m_nLunaActivityID) is { } card)
        {
            var days = (int)(card.iCDEndTime - (long)UT_TimeSystem.Instance().GetServerTime()) / SecondsPerDay;
            m_kLabLunaCardNotice.text = card.bPaid ? ConstString.LanFormat("UI_ActivityNotice03", days) : "";
            m_kObjPrice.SetActive(!card.bPaid);
        }

        return activity?.strGBBasePic;
    }

    private Look? ShowBag()
    {
        if (CSVCashGiftBag.Instance().GetItem(m_nIndex) is not { } row)
        {
            DebugEx.LogError($"Error Index : {m_nIndex}");
            return null;
        }

        SetEnable(true);
        m_kTexLight.SetActive(row.nLight == 1);
        m_kObjTitle.SetActive(false);
        m_kTexExtra.SetActive(false);
        m_kObjCashGiftBag.SetActive(true);
        ShowGroup(m_kObjMoney, m_kObjResource);
        StyleBagName(m_kLabGiftName, row);
        ShowEnd(row);
        var bought = Shop.GetGiftBagItemByIndex(row.id)?.buyCount ?? 0;
        m_kLabPurchaseLimitation.text = LimitText(row.nRefreshType, bought, row.nLimitedGiftBuyCount);
        SetEnable(IsLeft(row));
        if (CSVShopMoney.Instance().GetItem(Shop.GetCashGiftBagIdToShopMoneyIdMap().GetValueOrDefault(row.id, -1))
            is not { } price)
        {
            Hub.ShowDebugInfo($"m_nIndex {m_nIndex}not exist!!");
            return null;
        }

        m_kLabOriginalPrice.text = OriginalPrice(row);
        m_kTipCashGiftBagData.strTitle = row.sGiftName;
        m_kTipCashGiftBagData.kListData = Shop.GetGiftRewardList(row);
        ShowBackground(row.sTexGiftBackground);
        if (IsPicture(row.sTexGiftPicture))
        {
            Load(m_kTexCenter, row.sTexGiftPicture);
            SizeBagPicture(m_kTexCenter, row);
        }

        return new Look(0, price.nRMBValue, price.fActualPrice, "", Shop.GetRealMoneyTex(), row.sTexGiftPicture);
    }

    internal static void SizeBagPicture(UIPicture picture, CSVCashGiftBag.Item row)
    {
        if (row.Kind == ECashGiftBagType.ECGBT_TiaoZhan)
        {
            picture.SetSize(ChallengeSize, ChallengeSize);
        }
        else
        {
            picture.TakeOwnSize();
        }
    }

    internal static string OriginalPrice(CSVCashGiftBag.Item row) =>
        string.Create(CultureInfo.InvariantCulture,
            $"{ConstString.Lan("UI_Original_Price")}{ConstString.Lan("UI_Currency")}{row.fOriginalPrice}");

    /// <summary>Empty for goods whose limit is neither daily nor permanent.</summary>
    internal static string LimitText(int nKind, int nBought, int nLimit) => nKind switch
    {
        CSVShop.Daily => ConstString.LanFormat("UI_Title_Store05", nBought, nLimit),
        CSVShop.Forever => ConstString.LanFormat("UI_Title_Store06", nBought, nLimit),
        _ => "",
    };

    /// <summary>A bag that must be earned says how, until it is there and its time runs.</summary>
    private void ShowEnd(CSVCashGiftBag.Item row)
    {
        var isEarned = row.strGetWay.Length > 0;
        var finish = Shop.GetGiftBagItemByIndex(row.id)?.finishTime ?? NoEnd;
        EndTime = isEarned ? SYSGiftPackageSystem.Instance().expireCashGiftDic.GetValueOrDefault((uint)row.id)
            : finish == NoEnd ? 0 : (ulong)finish;
        m_kLabCountdown.Owner.SetActive(isEarned || finish != NoEnd);
        m_kTexLabelBg.SetActive(isEarned || finish != NoEnd);
        m_kTimeLeft.SetActive(EndTime != 0);
        if (isEarned && EndTime == 0)
        {
            m_kLabCountdown.text = row.strGetWay;
        }
    }

    private Look? ShowResource()
    {
        m_kTexExtra.SetActive(false);
        if (Shop.GetCSVShopItemByIndex(m_nResIndex) is not { } row)
        {
            return null;
        }

        m_kResData = Hub.SetNewResData((ERewardType)row.nType, row.nSubType, 0, row.nCount);
        UIIcons.Show(ref m_kResIcon, m_kObjResource, m_kResData)?.Transform.LocalPosition = _iconAt;
        m_kLabResName.text = m_kResData.resIconData?.strName ?? "";
        ShowBackground("UI/Bg/bg_Shop1_Tex");
        var isLeft = Shop.GetGoodsStateByType(m_nResIndex);
        if (row.nDaily is CSVShop.Unlimited or CSVShop.Daily or CSVShop.Forever)
        {
            SetEnable(row.nDaily == CSVShop.Unlimited || isLeft);
            m_kSoldOut.SetActive(!m_bEnable);
        }

        var notice = row.nDaily == CSVShop.Unlimited ? ConstString.Lan("UI_Store_Notice02")
            : LimitText(row.nDaily, Shop.GetCurCSVShopItemByIndex(m_nResIndex), Shop.GetCSVShopItemCountByIndex(m_nResIndex));
        m_kLabResNotice.text = row.nDaily == CSVShop.Unlimited || isLeft ? $"[fedc6f]{notice}[-]" : notice;
        ShowGroup(m_kObjResource, m_kObjMoney);
        return new Look(row.nCount, row.nPrice, row.nPrice, row.nPrice.ToString(CultureInfo.InvariantCulture), MoneyIcon, "");
    }

    private void ShowBackground(string path)
    {
        Load(m_kTexBg, path);
        m_kTexBg.Transform.LocalPosition = default;
        m_kTexBg.TakeOwnSize();
    }

    private static void ShowGroup(SceneObject shown, SceneObject hidden)
    {
        shown.SetActive(true);
        hidden.SetActive(false);
    }
}
