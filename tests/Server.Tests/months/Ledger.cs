using Shared;

namespace Server.Tests.months;

/// <summary>
/// What a player has, by kind of reward and parameter. Things are counted by their kind alone, the best generals also by quality.
/// </summary>
internal static class Holdings
{
    private static readonly ERewardType[] _fields =
    [
        ERewardType.RT_CardSoul, ERewardType.RT_Junling, ERewardType.RT_Money, ERewardType.RT_LotCardCount,
        ERewardType.RT_GodValue, ERewardType.RT_TechPower, ERewardType.RT_DragonStone, ERewardType.RT_TigerStone,
        ERewardType.RT_Rosefinch, ERewardType.RT_Redtortoise, ERewardType.RT_SmritiReel, ERewardType.RT_LotTicket,
        ERewardType.RT_LuckPoint, ERewardType.RT_GoldCoin, ERewardType.RT_SilverCoin, ERewardType.RT_Jade, ERewardType.RT_Blood,
        ERewardType.RT_SilverKey, ERewardType.RT_GoldKey, ERewardType.RT_Zhangong, ERewardType.RT_Yupai, ERewardType.RT_BaodiQuan,
        ERewardType.RT_GodTicket,
    ];

    public static Dictionary<(int Kind, int Parameter), long> Of(Player player)
    {
        var held = _fields.ToDictionary(static kind => ((int)kind, 0), kind => (long)Assets.Held(player, kind));
        foreach (var group in Assets.Of(player).resources ?? [])
        {
            group.valueGroup!.values!.ForEach(pair => held[(group.groupID, pair.key)] = pair.value);
        }

        var materials = Weapons.Materials(player);
        Put(ERewardType.RT_Equip_Ticket, materials.Ticket);
        Put(ERewardType.RT_Equip_Stone, materials.Stone);
        Put(ERewardType.RT_Equip_Stone_Mid, materials.StoneMid);
        Put(ERewardType.RT_Equip_Stone_Super, materials.StoneSuper);
        Put(ERewardType.RT_Equip_Wood, materials.Wood);
        Put(ERewardType.RT_Equip_Wood_Mid, materials.WoodMid);
        Put(ERewardType.RT_Equip_Wood_Super, materials.WoodSuper);
        Put(ERewardType.RT_ChallengeItems, Challenges.Of(player).ChallengeItems!.Sum(static node => node.iValue));
        Put(ERewardType.RT_Card, Cards.Of(player).cards!.Count);
        foreach (var quality in new[] { ECardQuality.CQ_Diamond, ECardQuality.CQ_ShiningStar })
        {
            held[((int)ERewardType.RT_Card, (int)quality)] =
                Cards.Of(player).cards!.Count(card => card.Quality() == quality);
        }

        Put(ERewardType.RT_Weapon, Weapons.Of(player).weapons!.Count);
        Put(ERewardType.RT_Rune, Runes.All(player).Count);
        Put(ERewardType.RT_TrainingBook, School.Books(player).kTrainingBookInfo!.Sum(static pile => pile.iCount));
        return held;

        void Put(ERewardType kind, long count) => held[((int)kind, 0)] = count;
    }
}

/// <summary>Where everything came from and went to.</summary>
internal sealed class Ledger
{
    private const int Shown = 20;

    private readonly Dictionary<(int Kind, int Parameter), SortedDictionary<string, (long In, long Out)>> _entries = [];

    public void Note(
        string cause, Dictionary<(int Kind, int Parameter), long> before, Dictionary<(int Kind, int Parameter), long> after)
    {
        foreach (var (thing, count) in after)
        {
            var change = count - before.GetValueOrDefault(thing);
            if (change != 0)
            {
                var causes = _entries.TryGetValue(thing, out var known) ? known : _entries[thing] = [];
                var (come, gone) = causes.GetValueOrDefault(cause);
                causes[cause] = change > 0 ? (come + change, gone) : (come, gone - change);
            }
        }
    }

    /// <summary>All that came, by its causes, and all that went.</summary>
    public (long In, long Out) Total(ERewardType kind, int parameter = 0) =>
        _entries.TryGetValue(((int)kind, parameter), out var causes)
            ? (causes.Values.Sum(static cause => cause.In), causes.Values.Sum(static cause => cause.Out))
            : default;

    /// <summary>How much of all that came was brought by these causes.</summary>
    public double Share(ERewardType kind, params string[] causes) =>
        causes.Sum(cause => _entries[((int)kind, 0)].GetValueOrDefault(cause).In) / (double)Total(kind).In;

    /// <summary>What these causes have brought, less what they took.</summary>
    public long Balance(ERewardType kind, params string[] causes) =>
        causes.Select(_entries[((int)kind, 0)].GetValueOrDefault).Sum(static cause => cause.In - cause.Out);

    /// <summary>Whether something came by a cause.</summary>
    public bool Gave(string cause) => _entries.Values.Any(causes => causes.GetValueOrDefault(cause).In > 0);

    /// <summary>A line for each thing, with its largest sources and uses.</summary>
    public IEnumerable<string> Lines(Func<(int Kind, int Parameter), string> nameOf) =>
        from entry in _entries.OrderBy(static entry => entry.Key)
        let causes = entry.Value
        select $"{nameOf(entry.Key),-24} +{Largest(causes, static cause => cause.In)}  -{Largest(causes, static cause => cause.Out)}";

    private static string Largest(SortedDictionary<string, (long In, long Out)> causes, Func<(long In, long Out), long> side)
    {
        var parts = causes.Select(cause => (cause.Key, Count: side(cause.Value))).Where(static part => part.Count > 0)
            .OrderByDescending(static part => part.Count).ToList();
        return $"{parts.Sum(static part => part.Count):N0} ({string.Join(", ", parts.Take(Shown).Select(static part => $"{part.Key} {part.Count:N0}"))})";
    }
}
