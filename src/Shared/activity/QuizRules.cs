using System.Globalization;

namespace Shared;

/// <summary>What both ends read of a quiz's settings.</summary>
public static class QuizRules
{
    /// <summary>What the game answers when nobody has.</summary>
    public const int NoAnswer = 5;

    /// <summary>The first ranking of a quiz; the activity counts on from it.</summary>
    public const int FirstRanking = 3101;

    /// <summary>The hour that opens the quiz and the one that ends it, as "10 22".</summary>
    public static (int Start, int End) Hours(CSVChoiceQuest.Item settings) =>
        settings.iDailyTimes.Split(' ') is [var start, var end] ? (Number(start), Number(end)) : (0, 0);

    /// <summary>The price of one attempt; a text that names none gives nothing.</summary>
    public static Reward Price(CSVChoiceQuest.Item settings) =>
        settings.iBuyCost.Split('|') is [var kind, var thing, var count, ..]
            ? new Reward((ERewardType)Number(kind), Number(thing), Number(count))
            : default;

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
