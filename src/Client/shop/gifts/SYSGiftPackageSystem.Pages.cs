using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The pages of the gift window.</summary>
public partial class SYSGiftPackageSystem
{
    /// <summary>A package that can be bought more often counts as endless.</summary>
    private const int MostCounted = 90000;

    private const int ByPower = 2;

    /// <summary>The kinds of package on offer, in the order in which the server names them.</summary>
    public List<int> GetGiftBannerTypeList() =>
    [
        .. (m_kGiftAsset?.giftItems ?? [])
            .Where(static offer =>
                offer.checkConditionOK || CSVGiftPackage.Instance().GetItem(offer.nPackageID) is { bHide: not 1 })
            .Select(static offer => CSVGiftPackage.Instance().GetItem(offer.nPackageID)).OfType<CSVGiftPackage.Item>()
            .Select(static row => row.nUIType).Distinct(),
    ];

    public List<CSVGiftPackage.Item> GetGiftByType(int nType) =>
        [.. CSVGiftPackage.Instance().m_kItems.Values.Where(row => row.nUIType == nType)];

    public List<ComRewardPanelData> GetGiftComRewardPanelData() => [.. GetGiftBannerTypeList().Select(PageOf)];

    public string GetGiftUITitle(CSVGiftPackage.Item? kItem) => kItem is null ? ""
        : kItem.nDisplayBuyCount == 1 ? kItem.strUITitle.Replace("[max_buy_count]", Text(kItem.nBuyCountLimit),
            StringComparison.Ordinal)
        : GetGiftTitle(kItem);

    /// <summary>A package that needs power says so in place of its name.</summary>
    public string GetGiftTitle(CSVGiftPackage.Item kItem) => PowerOf(kItem) ?? kItem.strUITitle;

    public List<string> GetGiftRewardList(int nId)
    {
        var row = CSVGiftPackage.Instance().GetItem(nId)!;
        return
        [
            .. new[]
            {
                row.strRewardType1, row.strRewardType2, row.strRewardType3,
                row.strRewardType4, row.strRewardType5, row.strRewardType6,
            }
                .Where(static reward => reward != "null"),
        ];
    }

    public bool CheckGiftCondition(CSVGiftPackage.Item kItem) => kItem.nConditionID1 <= 0
        || (CSVGiftPackageCondition.Instance().GetItem(kItem.nConditionID1) is { } condition
            && (condition.nType != ByPower || SYSInfoSystem.Instance().GetMaxZhanli() >= condition.nParam1));

    /// <summary>"Highest power: 3,840/4,500", for a package that needs any.</summary>
    private static string? PowerOf(CSVGiftPackage.Item row)
    {
        if (row.nConditionID1 <= 0
            || CSVGiftPackageCondition.Instance().GetItem(row.nConditionID1) is not { nType: ByPower } condition)
        {
            return null;
        }

        var power = SYSInfoSystem.Instance().GetMaxZhanli();
        var color = power < condition.nParam1 ? ETextColor.ETC_Red : ETextColor.ETC_Green;
        return ConstString.LanFormat("UT_Gift_Notice07", SYSInfoSystem.Instance().SetColor($"{power:N0}", color), condition.nParam1);
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Empty when the offer has ended.</summary>
    private static string BannerText(string text, uint end)
    {
        var now = unchecked((uint)UT_TimeSystem.Instance().GetServerTime());
        return end == 0 ? text
            : end < now ? ""
            : text.Replace("[countdown]", UT_TimeSystem.Instance().FormatCountdown((int)(end - now), false),
                StringComparison.Ordinal);
    }

    private ComRewardPanelData PageOf(int type, int place)
    {
        var look = CSVGiftPackageUIType.Instance().GetItem(type)!;
        var page = new ComRewardPanelData
        {
            strBannerName = look.name,
            strTexBanner = look.bigImg,
            ePanelType = (ComRewardPanelType)look.nItemType,
        };
        page.kListStringParams.Add(SYSInfoSystem.Instance().GetResourceName(ERewardType.RT_Money, 0, 0, 0)
            + ConstString.Pair("UI_Left", $"[fed655]{SYSInfoSystem.Instance().GetMoney():N0}[-]"));
        foreach (var row in GetGiftByType(type))
        {
            if (GetGiftItemById(row.id) is { } offer)
            {
                page.strBannerContent = BannerText(look.strCountdownDesc, offer.endTime);
                page.kListReward.Add(RowOf(row, offer, place));
            }
        }

        page.bShowPormpt = page.kListReward.Exists(static row =>
            row is { nPriceNum: 0, eState: EActivityrRewardState.EABT_Enable });
        return page;
    }

    private ComRewardData RowOf(CSVGiftPackage.Item row, SCGiftPackageItem offer, int place)
    {
        var title = GetGiftUITitle(row);
        List<ResData> rewards = [.. GetGiftRewardList(row.id).Select(SYSInfoSystem.Instance().FillResData)];
        var hasRoom = !rewards.Exists(static reward => reward.eType == ERewardType.RT_Card)
            || SYSCardSystem.Instance().GetAllCardGuid().Count < SYSCardSystem.MAX_CARD_COUNT;
        var isMet = CheckGiftCondition(row);
        if (row.nDisplayBuyCount == 1)
        {
            title = title.Replace("[buy_count]", Text(offer.BoughtCount), StringComparison.Ordinal);
        }

        return new ComRewardData
        {
            strTitle = title,
            strWhyNot = !isMet ? PowerOf(row) ?? ConstString.Lan("NotOpen") : hasRoom ? "" : ConstString.Lan("CardCopiesFull"),
            ePriceType = ERewardType.RT_Money,
            nPriceNum = row.nPrice,
            kListData = rewards,
            eState = offer.BoughtCount >= row.nBuyCountLimit ? EActivityrRewardState.EABT_Finish
                : isMet && hasRoom && SYSInfoSystem.Instance().GetMoney() >= row.nPrice ? EActivityrRewardState.EABT_Enable
                : EActivityrRewardState.EABT_Disable,
            eCanChoose = row.nBuyCountLimit <= MostCounted ? EGetRewardType.ERT_Single : EGetRewardType.ERT_Circulation,
            kListIntParams = [row.id, place, 0],
            m_kEventClickButton = OnBuyGiftConfirm,
        };
    }
}
