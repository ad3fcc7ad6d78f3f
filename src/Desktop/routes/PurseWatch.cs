using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Shared;
using Widgets;

namespace Desktop;

/// <summary>
/// Finds payments whose amount didn't stand on the screen just before.
/// A player who agrees to a question pays the price that it names.
/// </summary>
internal sealed partial class PurseWatch
{
    /// <summary>A price may stand on the page from which a question was asked.</summary>
    private const int RememberedScreens = 5;

    private static readonly ERewardType[] _purse =
    [
        ERewardType.RT_Money, ERewardType.RT_CardSoul, ERewardType.RT_GoldCoin, ERewardType.RT_SilverCoin, ERewardType.RT_Jade,
        ERewardType.RT_Blood, ERewardType.RT_LotTicket, ERewardType.RT_GodTicket, ERewardType.RT_Renown, ERewardType.RT_TechPower,
        ERewardType.RT_GuildContribution, ERewardType.RT_GlobalContribution, ERewardType.RT_Zhangong,
    ];

    private readonly Queue<HashSet<long>> _told = [];
    private readonly Dictionary<ERewardType, int> _paid = [];
    private Dictionary<ERewardType, int> _held = [];
    private HashSet<long>? _asked;

    /// <summary>To be called each frame: what comes in during an act would make its price look smaller.</summary>
    public void Count()
    {
        var before = _held;
        _held = Client.Game.Instance() is { IsPlayerEnter: true }
            ? _purse.ToDictionary(static kind => kind, static kind => Client.UICost.Held(new Reward(kind, 0, 1)))
            : [];
        foreach (var (kind, held) in _held)
        {
            if (before.TryGetValue(kind, out var was) && was > held)
            {
                _paid[kind] = _paid.GetValueOrDefault(kind) + was - held;
            }
        }
    }

    /// <summary>To be asked after each act.</summary>
    /// <param name="isPaying">Whether the player has acted, and not the time or a developer's command.</param>
    public List<string> Look(bool isPaying)
    {
        Count();
        var untold = _paid.Where(paid => isPaying
                && !(_asked?.Contains(paid.Value) ?? _told.Any(numbers => numbers.Contains(paid.Value))))
            .Select(paid => $"{paid.Value} of {paid.Key} were paid, and no "
                + (_asked is null ? "text had said so" : "question had asked for them"))
            .ToList();
        _paid.Clear();

        // Even labels that a list hides in part: their button may still be reached.
        UILabel[] labels = [.. Scenes.All<UILabel>().Where(static label => label.Enabled && label.Owner.ActiveInScene)];
        _told.Enqueue([.. labels.SelectMany(static label => Numbers(label.text))]);
        UILabel[] question = [.. labels.Where(static label => label.Owner.GetAbove<Client.UIMessageBoxConfirm>() is not null)];
        _asked = question.Length > 0 ? [.. question.SelectMany(static label => Numbers(label.text))] : null;
        if (_told.Count > RememberedScreens)
        {
            _told.Dequeue();
        }

        return untold;
    }

    private static IEnumerable<long> Numbers(string text) =>
        from Match match in Number().Matches(TextMarks.Remove(text).Replace(",", "", StringComparison.Ordinal))
        let unit = match.Groups[2].Value switch { "k" or "K" => 1_000, "M" => 1_000_000, "万" => 10_000, _ => 1 }
        select (long)Math.Round(double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) * unit);

    [GeneratedRegex(@"(\d{1,12}(?:\.\d+)?)([kKM万]?)")]
    private static partial Regex Number();
}
