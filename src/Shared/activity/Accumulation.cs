namespace Shared;

/// <summary>What an activity that counts owes for an amount. The game shows it, and the server pays by it.</summary>
public static class Accumulation
{
    /// <summary>Every whole multiple of the amount is rewarded.</summary>
    public const int Repeated = 0;

    public const int Once = 1;

    /// <summary>A ladder, each step of it once.</summary>
    public const int Steps = 2;

    public const int Independent = 3;

    private const int FirstThreshold = 4;

    /// <summary>The amount that a step needs, counted from 0.</summary>
    public static int Threshold(CSVActivity.Item? row, int step) =>
        step < 0 || row is null ? 0 : row.Number(FirstThreshold + step);

    /// <summary>How many rewards of a repeated or single kind wait to be taken.</summary>
    public static int RewardsDue(CSVActivity.Item row, int amount, int taken)
    {
        var size = row.nParam4;
        var earned = size == 0 ? 0 : row.nParam1 switch
        {
            Repeated => amount / size,
            Once => Math.Min(1, amount / size),
            _ => 0,
        };
        return Math.Max(0, earned - taken);
    }

    public static EActivityrRewardState State(CSVActivity.Item row, int step, int amount, int taken, int takenSteps)
    {
        var isDue = RewardsDue(row, amount, taken) > 0;
        return row.nParam1 switch
        {
            Repeated or Once when isDue => EActivityrRewardState.EABT_Enable,
            Once when taken > 0 => EActivityrRewardState.EABT_Finish,
            Steps or Independent when amount >= Threshold(row, step) =>
                IsTaken(takenSteps, step) ? EActivityrRewardState.EABT_Finish : EActivityrRewardState.EABT_Enable,
            _ => EActivityrRewardState.EABT_Disable,
        };
    }

    /// <summary>An activity with goods in the other table has one step, and each of its rows there is one of the goods.</summary>
    public static bool IsSpecial(int activity) => CSVAccumulationActivityRewardsSpecial.Instance().OfActivity(activity).Any();

    public static int StepCount(int activity) =>
        IsSpecial(activity) ? 1 : CSVAccumulationActivityRewards.Instance().OfActivity(activity).Count();

    /// <summary>What a step gives, as reward texts; nothing beyond the last.</summary>
    public static string[] Goods(int activity, int step) => IsSpecial(activity)
        ? [.. CSVAccumulationActivityRewardsSpecial.Instance().OfActivity(activity)
            .Select(static row => RewardText.Slot(row.nGood1Type, row.sGood1Param, row.nGood1Count))]
        : Step(activity, step)?.Goods() ?? [];

    /// <summary>The player takes some of the goods, not all.</summary>
    public static bool IsChoice(int activity, int step) =>
        (CSVAccumulationActivityRewardsSpecial.Instance().OfActivity(activity).FirstOrDefault()?.iRewardType
            ?? Step(activity, step)?.iRewardType) == 0;

    /// <summary>How many of them.</summary>
    public static int ToChoose(int activity, int step) => Step(activity, step)?.nMaxRewardCount ?? 0;

    public static bool IsTaken(int takenSteps, int step) => step is >= 0 and < 32 && ((takenSteps >> step) & 1) != 0;

    private static CSVAccumulationActivityRewards.Item? Step(int activity, int step) =>
        CSVAccumulationActivityRewards.Instance().OfActivity(activity).ElementAtOrDefault(step);
}
