using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.EStoreType;

namespace Client;

/// <summary>One of the store's goods: diamonds or a month card, a gift bag, or a resource for diamonds.</summary>
public partial class UIStoreItem : Component
{
    private static readonly Color _grey = new(0.5f, 0.5f, 0.5f);

    [Layout] public SceneObject m_kObjParent;
    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kTexExtra;
    [Layout] public UITextureNumber m_kTextureNumExtra;
    [Layout] public UITextureNumber m_kTextureNumPrice;
    [Layout] public UIPicture m_kTexCenter;
    [Layout] public UIPicture m_kTexPriceIcon;
    [Layout] public UITextureNumber m_kTextureNumberTitle;
    [Layout] public UILabel m_kLabPrice;
    [Layout] public UIPicture m_kTextureRechargeBackFirst;
    [Layout] public UIPicture m_kTextureRechargeBack;
    [Layout] public UILabel m_kLabLunaCardNotice;
    [Layout] public SceneObject m_kObjTitle;
    [Layout] public SceneObject m_kObjLunaCard;
    [Layout] public UIGridBox m_kGridLuna;
    [Layout] public SceneObject m_kObjPrice;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kObjMoney;
    [Layout] public SceneObject m_kObjResource;
    [Layout] public UILabel m_kLabResName;
    [Layout] public UILabel m_kLabResNotice;
    [Layout] public BoxCollider m_kBoxcollider;
    [Layout] public UILabel m_kLabLunaName;
    [Layout] public SceneObject m_kObjCashGiftBag;
    [Layout] public UILabel m_kLabGiftName;
    [Layout] public UILabel m_kLabOriginalPrice;
    [Layout] public UIWidget m_kTexLine;
    [Layout] public UILabel m_kLabPurchaseLimitation;
    [Layout] public UILabel m_kLabCountdown;
    [Layout] public SceneObject m_kTexLabelBg;
    [Layout] public SceneObject m_kTimeLeft;
    [Layout] public SceneObject m_kTexLight;
    [Layout] public SceneObject m_kPlayerReturn;

    /// <summary>Lies over goods of which none are left.</summary>
    [Layout] public SceneObject m_kSoldOut;

    public ulong EndTime;

    private readonly List<UIResIcon> m_kListIconLuna = [];
    private readonly TipBuyRewardsData m_kTipCashGiftBagData = new();
    private UIResIcon? m_kResIcon;
    private ResData m_kResData = new();
    private int m_nIndex = -1;
    private int m_nResIndex = -1;
    private EStoreType m_eStoreType;
    private bool m_bVieSpFlag;
    private bool m_bIsLunaCard;
    private int m_nLunaActivityID;

    public bool m_bEnable { get; private set; }

    private static SYSShopSystem Shop => SYSShopSystem.Instance();

    private bool IsBag => m_eStoreType is EST_CashGiftBag or EST_ActBag;

    /// <param name="nIndex">The row of the tab's table.</param>
    /// <param name="nItemIndex">What the rows of the same resource share.</param>
    public void SetData(EStoreType eType, int nIndex, int nItemIndex)
    {
        (m_eStoreType, m_nIndex, m_nResIndex, m_bIsLunaCard) = (eType, nIndex, nItemIndex, false);
        HideBadges();
        m_kLabLunaCardNotice.text = "";
        Owner.SetActive(true);
        Array.ForEach([m_kObjTitle, m_kObjPrice], static part => part.SetActive(true));
        Array.ForEach([m_kObjLunaCard, m_kObjCashGiftBag, m_kPlayerReturn, m_kSoldOut], static part => part.SetActive(false));
        var look = eType switch
        {
            EST_Diamond => ShowMoneyGoods(),
            EST_CashGiftBag or EST_ActBag => ShowBag(),
            EST_Resource => ShowResource(),
            _ => new Look(),
        };
        if (look is not null)
        {
            Finish(look);
        }
    }

    public void SetVieSpFlag(bool bFlag) => m_bVieSpFlag = bFlag;

    public void SetEnable(bool bEnable)
    {
        m_bEnable = bEnable;
        foreach (var part in Owner.GetAllBelow<UIWidget>(true).Except(m_kSoldOut.GetAllBelow<UIWidget>(true)))
        {
            part.color = bEnable ? Color.White : _grey;
        }

        m_kTexLine.color = Color.Red;
    }

    /// <summary>What diamonds come back for a purchase.</summary>
    public void _refreshRechargeBack()
    {
        HideBadges();
        if (PlayerData.Instance().GetDataObject<SCRechargeBackAsset>(DataTypeIndex.DTI_RechargeBackAsset) is not { } bonus)
        {
            return;
        }

        var activities = SYSActivitySystem.Instance();
        if (!bonus.bRecharged && activities.IsActivtiyOpen(bonus.iFirstActivityID))
        {
            m_kTextureRechargeBackFirst.Owner.SetActive(true);
        }
        else if (activities.IsActivtiyOpen(bonus.iAcitivityID))
        {
            var isPaidBack =
                (activities.GetAcivity(bonus.iAcitivityID) as SYSActivityNormalRechargeBack)?.CanRechargeBack(m_nIndex) == true;
            m_kTextureRechargeBack.Owner.SetActive(isPaidBack);
        }
    }

    public void UpdateCashGiftBagCountDown()
    {
        if (!IsBag || EndTime == 0)
        {
            return;
        }

        var now = UT_TimeSystem.Instance().GetServerTime();
        var isOffered = now < EndTime && IsLeft(CSVCashGiftBag.Instance().GetItem(m_nIndex));
        if (m_bEnable != isOffered)
        {
            SetEnable(isOffered);
        }

        m_kLabCountdown.text = UT_TimeSystem.Instance().FormatCountdown(now < EndTime ? (int)(EndTime - now) : 0, true);
    }

    /// <summary>The player's month card of an activity.</summary>
    internal static SCLunaCardData? MonthCardOf(int activity) =>
        PlayerData.Instance().GetDataObject<SCLunaCardAsset>(DataTypeIndex.DTI_LunaCardAsset)?.kLunaCardDatas
            ?.Find(card => card.iActivityID == activity);

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTextureRechargeBackFirst, "UI/_Word/icon_Reward02_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTextureRechargeBack, "UI/_Word/icon_Reward01_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexExtra.Transform.FindChild("Tex_Word")?.Owner.Get<UIPicture>(),
            "UI/_Word/icon_Store02_Tex", true);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_RechargeBackAsset), ShowBadges);
    }

    protected override void OnEveryFrame() => UpdateCashGiftBagCountDown();

    private static bool IsLeft(CSVCashGiftBag.Item? row) =>
        row is not null && (Shop.GetGiftBagItemByIndex(row.id)?.buyCount ?? 0) < row.nLimitedGiftBuyCount;

    private void ShowBadges()
    {
        if (m_eStoreType == EST_Diamond && !m_bIsLunaCard)
        {
            _refreshRechargeBack();
        }
        else
        {
            HideBadges();
        }
    }

    private void HideBadges()
    {
        m_kTextureRechargeBackFirst.Owner.SetActive(false);
        m_kTextureRechargeBack.Owner.SetActive(false);
    }
}
