using System.Globalization;
using Engine;
using Shared;
using static Client.EStoreType;

namespace Client;

/// <summary>Which tabs the store has.</summary>
public partial class UIStore
{
    private const int SkinCoin = 79;

    public readonly Dictionary<int, TabData> m_kListTitleData = [];

    private static bool IsInReview => UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) != 0;

    /// <summary>A tab that isn't there gives way to the first.</summary>
    public void InitLeftPanel()
    {
        m_kAnchorPanelLeft = m_kAnchorPanelLeft.OrNull() ?? UIManager.Instance().AddAnchorLeftToPanel(m_kRootPanel);
        m_kListTitleData.Clear();
        AddTab(EST_Diamond, "UI_Title_Store01", m_kPanelMain);
        if (HasBags())
        {
            AddTab(EST_CashGiftBag, "UI_Title_Store07", m_kPanelMain, true);
        }

        if (SYSActivitySystem.Instance().GetActivityOpenIDByType((int)EActivityType.EAT_WiseBag) != 0)
        {
            AddTab(EST_WiseBag, "UI_WiseBag_Shop", m_kWiseBag, true);
        }

        AddTab(EST_Resource, "UI_Title_Store02", m_kPanelMain);
        if (Shop.GetGroupBuyingGiftData() is [var shared, ..])
        {
            Add(EST_GroupGift, CSVCashGiftBag.Instance().GetItem(shared.id)!.sGiftName, m_kPanelGroupBuying, true);
        }

        AddTab(EST_Skin, "UI_Skin_Shop", m_kSkinShop);
        if (HasActivityBags())
        {
            AddTab(EST_ActBag, "UI_Activity_Gift_Bag", m_kPanelMain);
        }

        if (ELimitIndex.LI_Key.IsOpen() && !IsInReview)
        {
            AddTab(EST_RedeemKey, "Store_ExchangeCode", m_kPanelRedeemKey);
        }

        if (ELimitIndex.LI_Inherit.IsOpen() && !IsInReview && IsPrivateSDK())
        {
            AddTab(EST_Inherit, "UI_Inherit_Notice01", m_kPanelInherit);
        }

        var first = m_kListTitleData.FirstOrDefault(tab => tab.Value.m_nIndex == m_nParam1).Key;
        m_kAnchorPanelLeft.OrNull()?.SetLeftTabData(m_kListTitleData, OnChangeType, first);
    }

    /// <summary>On this channel, players pay the operator.</summary>
    public bool IsPrivateSDK() => UT_IniConfigSystem.Instance().GetText("Pay", "Private").Split('|')
        .Any(static channel => (int.TryParse(channel, CultureInfo.InvariantCulture, out var number) ? number : 0) == Channel);

    private static bool HasBags()
    {
        if (Game.Instance()?.Language == ELanguage.ja || Shop.GetSCGiftBagList()?.list is not { } bags)
        {
            return false;
        }

        var isShown = false;
        foreach (var bag in bags)
        {
            if (CSVCashGiftBag.Instance().GetItem(bag.id) is not { } row)
            {
                DebugEx.LogWarning($"CSVCashGiftBag 配置缺少 id: {bag.id}");
                continue;
            }

            isShown |= row.nDisplaySwitch == CSVCashGiftBag.Advertised;
        }

        return isShown;
    }

    private static bool HasActivityBags() =>
        int.TryParse(CSVMiscConfig.Instance().GetItem("ActivityGiftBagID".ToFNV1a32S())?.strConfig, CultureInfo.InvariantCulture,
            out var activity)
        && SYSActivitySystem.Instance().IsActivtiyOpen(activity);

    private void AddTab(EStoreType type, string key, SceneObject panel, bool isMarked = false) =>
        Add(type, ConstString.Lan(key), panel, isMarked);

    private void Add(EStoreType type, string name, SceneObject panel, bool isMarked) =>
        m_kListTitleData[m_kListTitleData.Count] = UIManager.Instance().GetTabData(name, isMarked, true, (int)type, panel);
}
