using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Shows one gift bag at the first login of a day, and leads to the store.</summary>
public class UICashGiftBagReminder : UIScriptBase
{
    private static readonly Color _festivalInk = new(113 / 255f, 22 / 255f, 1 / 255f);

    [Layout] public SceneObject m_kBtnGotoCashGiftBagShop;
    [Layout] public UIPicture m_kTexBackground;
    [Layout] public UIPicture m_kTexGiftBackground;
    [Layout] public UIPicture m_kGiftPicture;
    [Layout] public UIPicture m_kRedminderName;
    [Layout] public UILabel m_kLabGiftName;
    [Layout] public UILabel m_kLabExplain;
    [Layout] public UILabel m_kLabText;

    private CSVCashGiftBag.Item? ItemDataFromCSV;
    private ECashGiftBagType m_eType;

    private static SYSShopSystem Shop => SYSShopSystem.Instance();

    public void RefreshUI()
    {
        Load(m_kTexBackground, ItemDataFromCSV?.sReminderPic);
        Load(m_kTexGiftBackground, ItemDataFromCSV?.sTexGiftBackground);
        Load(m_kRedminderName, ItemDataFromCSV?.sReminderName);
    }

    public void OnConfirm(SceneObject? go)
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_CashGiftBag_Reminder);
        var tab = m_eType == ECashGiftBagType.ECGBT_GroupBuying ? EStoreType.EST_GroupGift : EStoreType.EST_CashGiftBag;
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, (int)tab, 0);
    }

    protected override void OnCreated() => Shop.SetIsDayFirstLogin(false);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnGotoCashGiftBagShop).onClick += OnConfirm;
        ItemDataFromCSV = Shop.GetFirstLoginCashGiftBagItem();
        if (ItemDataFromCSV is not { } row)
        {
            return;
        }

        m_kLabText.text = ConstString.Lan("UI_Go_To_Shop");
        m_eType = row.Kind;
        var isFestival = m_eType == ECashGiftBagType.ECGBT_Festival;
        m_kLabText.color = isFestival ? _festivalInk : Color.White;
        m_kLabText.effectStyle = isFestival ? UILabel.Effect.Shadow : UILabel.Effect.None;
        m_kLabText.effectColor = Color.White;
        if (!isFestival)
        {
            UIStoreItem.StyleBagName(m_kLabGiftName, row);
        }

        if (!isFestival && m_eType != ECashGiftBagType.ECGBT_Return && UIStoreItem.IsPicture(row.sTexGiftPicture))
        {
            Load(m_kGiftPicture, row.sTexGiftPicture);
            UIStoreItem.SizeBagPicture(m_kGiftPicture, row);
        }

        m_kLabExplain.text = row.sReminderInfo;
        RefreshUI();
    }

    protected override void OnEveryFrame() => ItemDataFromCSV ??= Shop.GetFirstLoginCashGiftBagItem();

    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CashGiftBag_Reminder);

    private static void Load(UIPicture picture, string? path)
    {
        RenderUtility.LoadUITextureColoredORDefult(picture, path, "UI/Bg/Transparent", true);
        picture.TakeOwnSize();
    }
}
