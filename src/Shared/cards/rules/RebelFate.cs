using velmorprotocol;

namespace Shared;

/// <summary>What the talents that a general has learned against his fate come to.</summary>
/// <param name="Skill">Takes the place of his own; 0 for none.</param>
/// <param name="IsFinished">His last talent stands at its top.</param>
public sealed record RebelFate(Abilities Bonus, int Skill, List<int> PassiveSkills, bool IsFinished)
{
    /// <summary>Of each kind of passive skill only the highest counts.</summary>
    public int Power => PassiveSkills.Select(CSVPassiveSkill.Instance().GetItem).OfType<CSVPassiveSkill.Item>()
        .GroupBy(static skill => skill.nType).Sum(static levels => levels.MaxBy(static skill => skill.nLevel)!.nAddZhanli);

    /// <summary>None for a general of whose talents nothing is recorded.</summary>
    public static RebelFate? Of(OneCard card)
    {
        if (card.rebelFateTalent?.values is null)
        {
            return null;
        }

        var (bonus, skill, skillTalent, passives) = (default(Abilities), 0, 0, new List<int>());
        var talents = Talents(card);
        foreach (var row in talents)
        {
            if (Learned(card, row.nTalentID) is not { } level)
            {
                continue;
            }

            if (row.nTalentID > skillTalent && AtLevel(row.strSkill, level) is { } active)
            {
                (skill, skillTalent) = (active, row.nTalentID);
            }

            if (AtLevel(row.strPassiveSkill, level) is { } passive)
            {
                passives.Add(passive);
            }

            bonus += new Abilities(row.nIncreaseWu, row.nIncreaseZhi, row.nIncreaseBing).Times(level);
        }

        var fate = FateOf(card);
        var last = talents.Where(row => row.nCardID == fate && row.nTalentID > 0).MaxBy(static row => row.nTalentID);
        return new(bonus, skill, passives, last is not null && Learned(card, last.nTalentID) == last.nMaxSkillLv);
    }

    /// <summary>In table order. A general of the highest quality keeps those of the form that he came from.</summary>
    public static IReadOnlyList<CSVRebelFate.Item> Talents(OneCard card) => CSVRebelFate.Instance().Of(card.cardID, FateOf(card));

    /// <summary>The level of a talent; none for one that isn't learned.</summary>
    public static int? Learned(OneCard card, int talent) =>
        card.rebelFateTalent?.values?.FindLast(pair => pair.key == talent)?.value;

    /// <summary>One of the talent's conditions is enough.</summary>
    public static bool IsOpen(OneCard card, CSVRebelFate.Item row) =>
        Learned(card, row.nTalentID) is not null || row.strTalentLimit.Length == 0
            || Entries(row.strTalentLimit)
            .Any(needed => needed is [var talent, var level] && (talent == 0 || Learned(card, talent) >= level));

    /// <summary>Of one more level.</summary>
    public static List<Reward> Price(CSVRebelFate.Item row) =>
        [.. Entries(row.strUpgradeRes).Select(static entry => new Reward((ERewardType)entry.At(0), entry.At(1), entry.At(2)))];

    private static int FateOf(OneCard card) =>
        card.Row() is { nQuality: (int)ECardQuality.CQ_ShiningStar } row ? row.nParentID : card.cardID;

    private static IEnumerable<int[]> Entries(string cell) =>
        cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static entry => CellNumbers.All(entry, ' '));

    private static int? AtLevel(string cell, int level) =>
        cell.Length > 0 && level >= 1 && CellNumbers.All(cell) is var ids && level <= ids.Length
            ? ids[level - 1]
            : null;
}

public sealed partial class CSVRebelFate
{
    private readonly Dictionary<(int, int), Item[]> _chains = [];

    /// <summary>The rows of either card, in table order.</summary>
    public IReadOnlyList<Item> Of(int cardId, int otherId)
    {
        if (!_chains.TryGetValue((cardId, otherId), out var rows))
        {
            _chains[(cardId, otherId)] = rows =
                [.. m_kItems.Values.Where(row => row.nCardID == cardId || row.nCardID == otherId)];
        }

        return rows;
    }
}
