using System.Globalization;
using Shared;

namespace Client;

// The levels of the equipment activity, as the level panel shows them.
public partial class SYSActivitySystem
{
    private const int BattlesLeftInfo = 3;

    public List<int>? GetEquipmentActivityIntParam(CSVActivity.Item? kItem) =>
        kItem is null ? null : [.. new[] { kItem.nParam2, kItem.nParam3, kItem.nParam4 }.Where(static id => id > 0)];

    /// <summary>Null for an activity of another kind. A level without its reward or its power is left out.</summary>
    public List<LevelInfo>? GetActivityEquipmentLevelInfo(int nId)
    {
        if (GetAcivity(nId) is not SYSActivityEquipment activity
            || Row(nId) is not { nType: (int)EActivityType.EAT_Equipment } row)
        {
            return null;
        }

        var (rewards, powers, left) = (row.strParam2.Split('|'), row.strParam4.Split('|'), activity.BattlesLeft);
        var levels = new List<LevelInfo>();
        foreach (var (place, id) in GetEquipmentActivityIntParam(row)!.Index())
        {
            if (rewards.ElementAtOrDefault(place)?.Split(' ') is [var kind, var parameter, var count, ..]
                && int.TryParse(powers.ElementAtOrDefault(place), CultureInfo.InvariantCulture, out var power)
                && CSVLevel.Instance().GetItem(id) is { } level)
            {
                var described = DescribeBattle(id, level.strSectionName, left, power,
                    SYSInfoSystem.Instance().FillResData($"{kind}|{parameter}|{count}"));

                // The factory needs this, too, and it drops only here, now and then.
                if (activity.m_kTicketList.GetList().ElementAtOrDefault(place) is { } ticket)
                {
                    described.m_kListExtraReward =
                        [SYSInfoSystem.Instance().FillResData((ERewardType)ticket.m_iParam1, 0, ticket.m_iParam3)];
                    described.m_nExtraChance = ticket.m_iParam2;
                }

                levels.Add(described);
            }
        }

        return levels;
    }

    /// <summary>One level with the day's battles that are left, and the power that a sweep asks for.</summary>
    internal static LevelInfo DescribeBattle(int level, string name, int left, int power, ResData reward) => new()
    {
        m_nLevelId = level,
        m_strLevelName = name,
        m_strLevelDesc = ConstString.LanFormat("UI_LevelInfo_Notice06", left),
        m_strDropDesc = ConstString.Lan("UI_LevelInfo_Notice05"),
        m_nMaxRewardCount = 1,
        m_kListRewardItem = [reward],
        m_kListConditionInfo =
        [
            new RepeatConditionInfo { m_nRepeatTypeParam1 = (int)ELevelRepeatCondition.ERC_Zhanli, m_nRepeatTypeParam2 = power },
        ],
        m_kListConsumeInfo =
            [new RepeatConsumeInfo { m_nConsumeTypeParam1 = BattlesLeftInfo, m_nConsumeTypeParam2 = left, m_nConsumeNum = 1 }],
    };
}
