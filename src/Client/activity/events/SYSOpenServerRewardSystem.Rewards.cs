using Shared;

namespace Client;

/// <summary>What a goal of the first weeks brings.</summary>
public partial class SYSOpenServerRewardSystem
{
    private const string None = "null";

    /// <summary>From a reward text; null for none.</summary>
    internal static RewardItem? Parse(string? text) =>
        string.IsNullOrEmpty(text) || text == None || text.Split('|') is not [var type, var parameter, var amount, ..]
            ? null
            : new RewardItem
            {
                itemType = CellNumbers.Read(type),
                param1 = CellNumbers.Read(parameter),
                amount = CellNumbers.Read(amount),
            };

    private static List<RewardItem> RewardsOf(CSVTopListFistReward.Item row) =>
        [.. new[]
        {
            row.strReward1, row.strReward2, row.strReward3, row.strReward4, row.strReward5, row.strReward6, row.strReward7,
        }.Select(Parse).OfType<RewardItem>()];

    /// <summary>A goal without rewards of its own has those of the ranking's places.</summary>
    private static List<RewardItem> RewardsOf(int goal, int ranking, int gear)
    {
        if (CSVTopListFistReward.Instance().GetItem(goal) is { } row && RewardsOf(row) is { Count: > 0 } own)
        {
            return own;
        }

        if (!_rankings.Contains(ranking))
        {
            return OfMail(0, static (line, reward) => (reward.param1, reward.iconPath) = (0, line.sParam));
        }

        var kind = CSVTopList.Instance().GetItem(ranking)?.nRewardType;
        return CSVTopListAward.Instance().m_kItems.Values.Where(award => award.nAwardType == kind && award.nRank >= gear)
            .MinBy(static award => award.nRank) is { } place
            ? OfMail(place.nMailAward, static (_, _) => { })
            : [];
    }

    private static List<RewardItem> OfMail(int mail, Action<CSVMailAttachment.Item, RewardItem> change)
    {
        var kind = CSVMail.Instance().GetItem(mail)?.nAttachmentType;
        return CSVMailAttachment.Instance().m_kItems.Values.Where(line => line.nType == kind).Select(line =>
        {
            var reward = new RewardItem
            {
                itemType = line.nGoodsType,
                amount = line.nGoodsCount,
                param1 = CellNumbers.All(line.sParam, ' ').At(0),
            };
            change(line, reward);
            return reward;
        }).ToList();
    }
}
