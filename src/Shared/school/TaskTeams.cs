using velmorprotocol;
using static Shared.EResTaskConditionType;

namespace Shared;

/// <summary>
/// Which conditions of an errand its generals meet. A general meets one with each of his properties, and a condition
/// that is met is taken. A map has a bit for each condition, from bit 1 on.
/// </summary>
public static class TaskTeams
{
    public const int Most = 5;
    public const int AtOnce = 3;

    /// <summary>How many errands wait for a team.</summary>
    public const int Offered = 3;

    public const int MostConditions = (int)EResTaskCommonDef.RPT_MAX_COND_NUM;

    /// <summary>Where the first condition stands in a map.</summary>
    public const int FirstCondition = (int)EResTaskCommonDef.RPT_MIN_COND_NUM;

    /// <summary>The map of twenty met conditions.</summary>
    public const int Everything = 0x1FFFFE;

    /// <summary>What a general can meet conditions with, in the order in which it counts.</summary>
    public static List<TaskCondition> Offers(int guid, OneCard card, ArmyPower army)
    {
        if (card.Row() is not { } row)
        {
            return [];
        }

        var talents = new[] { row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3 }.Where(static id => id != -1)
            .Select(static id => new TaskCondition(ERTCT_Passive, CSVPassiveSkill.Instance().GetItem(id)?.nType ?? 0));
        return
        [
            new(ERTCT_Id, row.id), new(ERTCT_Zhanli, army.Power(guid, card, ArmyPower.Alone)), new(ERTCT_Gender, row.nGender),
            new(ERTCT_Quality, row.nQuality), new(ERTCT_Nation, row.nCountry), new(ERTCT_Militype, row.nMiliType),
            .. talents, new(ERTCT_SpecialCard, CSVCardSpecial.Instance().Marks(row.id) ? 1 : 0),
        ];
    }

    /// <summary>Takes the condition that the value meets best, if one is left.</summary>
    public static bool Meet(int task, EResTaskConditionType type, int value, ref int map)
    {
        var (best, place) = (0, 0);
        foreach (var (index, id) in CSVResProductTask.Instance().ConditionsOf(task).Index())
        {
            if ((map & (1 << (index + FirstCondition))) != 0
                || CSVResProductTaskCondition.Instance().GetItem(id) is not { } condition || condition.nType != (int)type)
            {
                continue;
            }

            var wanted = CellNumbers.All(condition.strValue);
            if (type is ERTCT_Zhanli or ERTCT_Quality)
            {
                (best, place) = value >= wanted.At(0) && wanted.At(0) > best
                    ? (wanted[0], index + FirstCondition)
                    : (best, place);
            }
            else if (wanted.Contains(value))
            {
                map |= 1 << (index + FirstCondition);
                return true;
            }
        }

        map |= place == 0 ? 0 : 1 << place;
        return place != 0;
    }

    /// <summary>How many further conditions a general meets.</summary>
    public static int Meet(int task, IEnumerable<TaskCondition> offers, ref int map)
    {
        var count = 0;
        foreach (var (type, value) in offers)
        {
            count += Meet(task, type, value, ref map) ? 1 : 0;
        }

        return count;
    }
}

/// <summary>A property of a general with which he can meet a condition.</summary>
public readonly record struct TaskCondition(EResTaskConditionType type, int value);
