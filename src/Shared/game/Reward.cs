using System.Globalization;

namespace Shared;

/// <summary>A reward or a price: an amount of one thing. Tables write it as "type|parameters|count".</summary>
public readonly record struct Reward(ERewardType Kind, int Parameter, int Count)
{
    /// <summary>Reads the text form; a text that is none gives false.</summary>
    public static bool TryParse(string text, out Reward reward)
    {
        reward = default;
        if (text.Split('|') is not [var kind, var parameters, var count, ..]
            || !Number(kind, out var type) || !Number(parameters.Split(' ')[0], out var parameter)
            || !Number(count, out var amount))
        {
            return false;
        }

        var thing = (ERewardType)type;
        reward = new Reward(thing, parameter, RewardText.IsThing(thing) ? amount : RewardText.PlainCount(parameter, amount));
        return true;
    }

    private static bool Number(string text, out int number) => int.TryParse(text, CultureInfo.InvariantCulture, out number);
}
