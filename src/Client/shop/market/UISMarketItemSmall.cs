using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One of a market's goods. A tap offers it.</summary>
public class UISMarketItemSmall : UIDragBaseItem
{
    private static readonly Color _grey = new(0.7f, 0.7f, 0.7f);

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabPrice;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kIconAt;
    [Layout] public SceneObject m_kLock;
    [Layout] public SceneObject m_kCount;
    [Layout] public UILabel m_kLabRemain;

    private UIResIcon? m_kResIcon;
    private UISMarketItemBig.MarketItemData m_kData = new();
    private ResData m_kResData = new();

    /// <summary>Despite its name: whether the goods are held back from the player.</summary>
    private bool m_bUnLocked;
    private bool m_bSoldOut;
    private int m_nCanBuyCount;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private CSVSMarketItem.Item? Row => CSVSMarketItem.Instance().GetItem(m_kData.iCsvID);

    private Reward? Price => Row is { } row
        ? new Reward((ERewardType)row.nPriceClass, row.nPriceType, (int)(m_kData.fDiscount * row.nPriceCount))
        : null;

    /// <summary>What comes in place of a portrait that the player has.</summary>
    private string AvatarWorth =>
        Hub.GetResourceNumDesc(CSVAvatar.Instance().GetItem(m_kResData.kParam.FirstOrDefault())?.strDecomposeReward ?? "");

    private bool IsOwnedSkin =>
        m_kResData.eType == ERewardType.RG_CARD_SKIN && UIStoreSkin.IsOwned(m_kResData.kParam.FirstOrDefault());

    private bool IsListOnly => m_kData.panelType == UISMarketItemBig.EPanelType.EPT_SHOW_LIST;

    public void SetData(UISMarketItemBig.MarketItemData data)
    {
        m_kData = data;
        if (Row is not { } row)
        {
            Owner.SetActive(false);
            return;
        }

        m_kResData = Hub.FormatReward(row.nItemClass, row.nItemType, row.nItemCount);
        if (m_kResIcon == null)
        {
            m_kResIcon = UIIcons.Make(m_kIconAt, 0.75f);
        }

        m_kResIcon.OrNull()?.ResetTex();
        m_kResIcon.OrNull()?.SetResData(m_kResData);
        var cardLevel = m_kResData is { eType: ERewardType.RT_Card, kParam.Count: 3 } ? m_kResData.kParam[2] : 0;
        m_kLabName.text = Hub.GetResourceName(m_kResData.eType, m_kResData.kParam.FirstOrDefault(), cardLevel, 0);
        if (IsListOnly)
        {
            // A row that has stood in a market still has that price.
            m_kTexIcon.Owner.SetActive(false);
            m_kLabPrice.text = "";
            SetNeedZhanli(row);
        }
        else
        {
            SetPrice(row.nPriceClass, row.nPriceType, (int)(float)(data.fDiscount * row.nPriceCount));
        }

        RefreshLock(row.nLimitType, row.nLimitParam);
        RefreshRemainCount();
        RefreshEnableState();
        Owner.SetActive(true);
    }

    public void SetPrice(int moneyClass, int moneyType, int moneyValue)
    {
        var icon = Hub.GetResourceTextureName((ERewardType)moneyClass, SYSInfoSystem.IconTexture, moneyType, 0);
        m_kTexIcon.Owner.SetActive(icon.Length > 0);
        if (icon.Length > 0)
        {
            RenderUtility.LoadUITextureColoredORDefult(m_kTexIcon, icon, "UI/Bg/Transparent", true);
            m_kLabPrice.text = StringHelper.NumberShorthand(moneyValue);
        }
        else
        {
            var name = Hub.GetResourceName((ERewardType)moneyClass, moneyType, 0, 0);
            m_kLabPrice.text = $"{name}{ConstString.Lan("Colon")}{moneyValue:N0}";
        }
    }

    /// <summary>Does nothing: the list of possible goods shows no prices, nor the power that each asks for.</summary>
    public void SetNeedZhanli(CSVSMarketItem.Item row)
    {
    }

    public void RefreshLock(int nLimitType, int nParam)
    {
        m_bUnLocked = SYSSMarket.Instance().IsSMarketItemUnLocked(nLimitType, nParam);
        m_kLock.SetActive(m_bUnLocked);
    }

    public void RefreshRemainCount()
    {
        m_nCanBuyCount = m_kData.nPurchaseLimit - m_kData.iBuyCount;
        var isLimited = m_kData.nPurchaseLimit != 0;
        m_bSoldOut = isLimited && m_nCanBuyCount < 1;
        m_kCount.SetActive(isLimited);
        if (isLimited && m_nCanBuyCount < 0)
        {
            DebugEx.LogError($"error RemainCount: {m_nCanBuyCount}");
        }

        m_kLabRemain.text = IsOwnedSkin ? ConstString.Lan("Store_Owned") : ConstString.LanFormat("UI_Smarket_Tip002", m_nCanBuyCount);
    }

    public void RefreshEnableState()
    {
        var isOffered = IsListOnly || !(m_bUnLocked || m_bSoldOut || IsOwnedSkin);
        m_kSpriteBg.color = m_kTexIcon.color = isOffered ? Color.White : _grey;
        m_kResIcon.OrNull()?.SetEnable(isOffered);
    }

    public void OnBuyGoods()
    {
        if (IsListOnly)
        {
            SYSInfoSystem.ToastKey("Market_ListOnly");
        }
        else if (m_bSoldOut)
        {
            SYSInfoSystem.ToastKey("UI_Store_Notice03");
        }
        else if (collectedAvatar())
        {
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.LanFormat("UI_Player_Avatar_Tip08", AvatarWorth), Price.GetValueOrDefault()),
                OnBuyItem, OnCloseAskUI);
        }
        else
        {
            OnBuyItem();
        }
    }

    public void OnBuyItem()
    {
        if (canBuyItem() is { } refusal)
        {
            SYSInfoSystem.Toast(refusal);
        }
        else if (UICost.CanPay(Price.GetValueOrDefault()))
        {
            SYSSMarket.Instance().BuyItem(m_kData.iMarketID, m_kData.iPos);
        }
    }

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    /// <summary>What keeps the player from buying the goods, apart from the price; null for nothing.</summary>
    public string? canBuyItem()
    {
        if (Row is not { } row)
        {
            return "Invalid item";
        }

        var thing = m_kResData.kParam.FirstOrDefault();
        if (m_kResData.eType == ERewardType.RT_Card && !SYSCardSystem.IsResCard(thing)
            && SYSCardSystem.Instance().GetAllCardGuid().Count + m_kResData.nCount > SYSCardSystem.MAX_CARD_COUNT)
        {
            return ConstString.Lan("CardCopiesFull");
        }

        if (IsOwnedSkin)
        {
            return ConstString.Lan("Store_OwnedAlready");
        }

        var weapons = SYSMagicWeapon.Instance();
        return m_kResData.eType == ERewardType.RT_Weapon && weapons.GetMagicWeaponList().Count >= weapons.MAX_WEAPON_COUNT
            ? ConstString.Lan("WeaponFull")
            : null;
    }

    /// <summary>The goods are a portrait that the player has.</summary>
    public bool collectedAvatar() => m_kResData.eType == ERewardType.RT_Avatar
        && Hub.GetResourceNum(ERewardType.RT_Avatar, m_kResData.kParam.FirstOrDefault()) == 1;

    protected internal void OnClick()
    {
        if (m_bUnLocked)
        {
            SYSInfoSystem.ToastKey("UI_Smarket_Tip003");
        }
        else if (m_bSoldOut)
        {
            SYSInfoSystem.ToastKey("UI_Store_Notice03");
        }
        else if (IsOwnedSkin && !IsListOnly)
        {
            SYSInfoSystem.ToastKey("Store_OwnedAlready");
        }
        else
        {
            UIManager.Instance().ShowTip(false, false)?.Get<UITip>()?
                .SetBuyGoodsTip(m_kResData, OnBuyGoods, m_kData.iCsvID, Price);
        }
    }
}
