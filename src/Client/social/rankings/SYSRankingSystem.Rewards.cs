using System.Globalization;
using Shared;
using static Shared.ERankType;
using static Shared.ERewardType;

namespace Client;

/// <summary>What a place earns.</summary>
public partial class SYSRankingSystem
{
    /// <summary>Null when the tables have nothing for the place.</summary>
    public List<TopRewardData>? GetTopRewardData(int nType, int nRank)
    {
        switch ((ERankType)nType)
        {
            case ERT_SpeedLevel:
                var region = UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0);
                return CSVMasterLevelConf.Instance().GetItem(region) is { } conf
                    ? GetRewardListByMailIdNew(nRank == 0 ? conf.nChampionMail : conf.nRewardMail) : null;
            case >= ERT_AnniverBandit and <= ERT_AnniverBandit5:
                return GetRewardListByMailIdNew(SYSBanditSystem.Instance().GetAnniverRankAwardMail(nRank));
            case ERT_Bandit:
                return GetRewardListByMailIdNew(
                    CSVBanditRankReward.Instance().m_kItems.Values.FirstOrDefault(tier => tier.nRank >= nRank)?.nRewardMail ?? 0);
        }

        return CSVTopList.Instance().GetItem(nType) is { } kind
            && CSVTopListAward.Instance().Of(kind.nRewardType, nRank) is { } award
            ? GetRewardListByMailId(award.nMailAward) : null;
    }

    public List<TopRewardData>? GetRewardListByMailId(int nRewardMailId) =>
        Attached(nRewardMailId)?.Select(FillRewardInfo).ToList();

    /// <summary>With the parameters as the table has them, for those who read them themselves.</summary>
    public List<TopRewardData>? GetRewardListByMailIdNew(int nRewardMailId) => Attached(nRewardMailId)?
        .Select(static row => new TopRewardData { nType = row.nGoodsType, nCount = row.nGoodsCount, strParam = row.sParam })
            .ToList();

    /// <summary>For a thing, the parameter says which; for a currency, it multiplies the amount.</summary>
    public TopRewardData FillRewardInfo(CSVMailAttachment.Item kItem)
    {
        var reward = new TopRewardData { nType = kItem.nGoodsType, nCount = kItem.nGoodsCount };
        switch ((ERewardType)kItem.nGoodsType)
        {
            case RT_Card or RG_COMMON_BOX or RG_ACTIVITY_LIMIT:
                reward.nParam1 = Number(kItem.sParam.Split(' ')[0]);
                break;
            case RT_GoldCoin or RT_Avatar or RG_CARD_SKIN:
                reward.nParam1 = Number(kItem.sParam);
                break;
            default:
                reward.nCount *= Number(kItem.sParam);
                break;
        }

        return reward;

        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }

    public TopRewardData FormatResDataToTopRewardData(ResData kData) =>
        new() { nType = (int)kData.eType, nCount = kData.nCount, nParam1 = kData.kParam.FirstOrDefault() };

    /// <summary>Names several rewards as one, for the kinds that show them so.</summary>
    public string GetPluralRewardName(int nRankType, TopListItem kItem) =>
        (ERankType)nRankType is ERT_Plunder or ERT_Consume
            ? ConstString.LanFormat("UI_ItemName01", GetRankName(nRankType), kItem.rank)
            : "";

    public string GetPluralRewardDesc(int nRankType, TopListItem kItem) =>
        string.Join(ConstString.Lan("UI_Tip_And"), (kItem.rewardList ?? []).Select(static reward => ConstString.LanFormat("ResourceNumDesc",
            SYSInfoSystem.Instance().GetResourceName((ERewardType)reward.nType, reward.nParam1, 0, 0), reward.nCount)));

    private static IEnumerable<CSVMailAttachment.Item>? Attached(int mail) => CSVMail.Instance().GetItem(mail) is { } row
        ? CSVMailAttachment.Instance().m_kItems.Values.Where(attachment => attachment.nType == row.nAttachmentType) : null;
}
