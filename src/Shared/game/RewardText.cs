using System.Globalization;

namespace Shared;

/// <summary>Rewards and prices as the tables write them: "type|parameters|count", the parameters separated by blanks.</summary>
public static class RewardText
{
    /// <summary>Kinds whose parameters say which thing it is. The others are plain numbers.</summary>
    public static bool IsThing(ERewardType kind) => kind
        is ERewardType.RT_None or ERewardType.RT_Card or ERewardType.RT_ChallengeItems or ERewardType.RT_Weapon
            or ERewardType.RT_WeaponItem or ERewardType.RT_TrainingBook or (>= ERewardType.RT_JiFen and <= ERewardType.RG_Spirit)
        or >= ERewardType.RG_NORMAL;

    /// <summary>
    /// Plain numbers get the parameters 1 and 0, and may stand in the parameter's place: "5|2000|1" is 2000 money.
    /// A text without a kind is of kind none; a parameter or count that is no number is an error.
    /// </summary>
    public static (ERewardType Kind, List<int> Parameters, int Count) Read(string text)
    {
        var fields = text.Split('|');
        var hasKind = int.TryParse(fields[0], CultureInfo.InvariantCulture, out var number);
        var kind = (ERewardType)number;
        List<int> parameters = hasKind ? [] : [0, 0];
        if (fields.Length < 3)
        {
            return (kind, parameters, 0);
        }

        var count = int.Parse(fields[2], CultureInfo.InvariantCulture);
        var given = fields[1].Split(' ');
        if (!IsThing(kind))
        {
            return (kind, [1, 0], PlainCount(int.Parse(given[0], CultureInfo.InvariantCulture), count));
        }

        parameters.AddRange(given.Select(parameter => int.Parse(parameter, CultureInfo.InvariantCulture)));
        if (given.Length == 1)
        {
            parameters.Add(0);
        }

        return (kind, parameters, count);
    }

    public static string Write(ERewardType kind, IEnumerable<int> parameters, int count) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)kind}|{string.Join(' ', parameters)}|{count}");

    /// <summary>From the three cells of a slot, whose parameters may also be separated by bars.</summary>
    public static string Slot(int kind, string parameters, int count) =>
        string.Create(CultureInfo.InvariantCulture, $"{kind}|{parameters.Replace('|', ' ')}|{count}");

    internal static int PlainCount(int parameter, int count) => count == 1 && parameter != 0 ? parameter : count;
}
