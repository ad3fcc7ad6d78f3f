using velmorprotocol;
using static Shared.EAttrSkillRange;

namespace Shared;

/// <summary>A rune as far as it counts: its set, and its values by the rows of their attributes.</summary>
public sealed record WornRune(int Set, IReadOnlyList<(int Attribute, int Value)> Values)
{
    public static WornRune? Of(Item rune) => CSVRune.Instance().GetItem(rune.iCsvId) is { } row
        ? new(row.nSet,
            [.. ValuesOf(rune, ITEM_ATTR_GROUP.EITEM_MAIN_ATTR), .. ValuesOf(rune, ITEM_ATTR_GROUP.EITEM_SECOND_ATTR)])
        : null;

    private static IEnumerable<(int, int)> ValuesOf(Item rune, ITEM_ATTR_GROUP group) =>
        rune.kAttr?.FindLast(entry => entry.groupID == (int)group)
            ?.valueGroup?.values?.Select(static pair => (pair.key, pair.value))
            ?? [];
}

/// <summary>What the runes of a troop plan give each of its commanders.</summary>
public static class RuneAbilities
{
    public const int SmallSet = 2;
    public const int LargeSet = 4;
    public const int NoEffect = 0;

    private const int Styles = 4;

    /// <summary>The passive skills of the sets that are complete enough; those of a large set come last.</summary>
    public static List<int> SetEffects(IEnumerable<int> setOfEachRune)
    {
        var effects = new List<int>();
        CSVRuneSet.Item? large = null;
        foreach (var (set, count) in setOfEachRune.CountBy(static set => set))
        {
            if (count >= SmallSet && CSVRuneSet.Instance().GetItem(set) is { } row)
            {
                if (count >= LargeSet)
                {
                    large = row;
                }
                else
                {
                    effects.Add(row.nTwoEffect);
                }
            }
        }

        effects.AddRange(large is null ? [] : [large.nTwoEffect, large.nFourEffect]);
        return [.. effects.Distinct()];
    }

    /// <summary>The values of all attributes and set effects, summed by their passive skills.</summary>
    public static OrderedDictionary<int, int> Passives(IReadOnlyList<WornRune> runes)
    {
        var sums = new OrderedDictionary<int, int>();
        foreach (var (attribute, value) in runes.SelectMany(static rune => rune.Values))
        {
            if (CSVRuneAttr.Instance().GetItem(attribute) is { } row)
            {
                sums[row.nPassive] = sums.GetValueOrDefault(row.nPassive) + value;
            }
        }

        foreach (var effect in SetEffects(runes.Select(static rune => rune.Set)))
        {
            if (effect != NoEffect && CSVPassiveSkill.Instance().GetItem(effect) is { } skill)
            {
                sums[effect] = sums.GetValueOrDefault(effect) + CellNumbers.First(skill.strParams);
            }
        }

        return sums;
    }

    public static Abilities Bonus(OneCard card, Abilities basis, IReadOnlyList<WornRune> runes)
    {
        var passives = Passives(runes);
        return Abilities.By(index => Rounded(Sum(card, index, basis[index], passives)));
    }

    public static int Rounded(double sum) => (int)(sum + 0.5);

    /// <summary>What the passive skills add to the ability of this index.</summary>
    public static double Sum(OneCard card, int index, int basis, IEnumerable<KeyValuePair<int, int>> passives)
    {
        var sum = 0d;
        foreach (var (id, value) in passives)
        {
            if (CSVPassiveSkill.Instance().GetItem(id) is { } skill && Reaches(card, (EAttrSkillRange)skill.nRange)
                && skill.nType % PassiveTypes.Whole is var plain
                && (plain == PassiveTypes.Force + index || plain == PassiveTypes.AllThree))
            {
                sum += PassiveTypes.IsShare(skill.nType) ? (double)basis * value / PassiveTypes.Whole : value;
            }
        }

        return sum;
    }

    public static bool Reaches(OneCard card, EAttrSkillRange range)
    {
        var row = card.Row();
        return range switch
        {
            EASR_ALL => true,
            >= EASR_QUEXING and <= EASR_REBEL_FATE => range == EASR_QUEXING + (row?.nSubQuality ?? 0) - 1,
            >= EASR_YONGJIAN and <= EASR_CESHI => range == EASR_YONGJIAN + ((card.Style() - 1) % Styles),
            >= EASR_QIANGBIN and <= EASR_QIBING => range == EASR_QIANGBIN + (row?.nMiliType ?? 1),
            >= EASR_WEI and <= EASR_QUN => range == EASR_WEI + (row?.nCountry ?? 1) - 1,
            EASR_MALE or EASR_FEMALE => range == EASR_MALE + (row?.nGender ?? 0) - 1,
            _ => false,
        };
    }
}
