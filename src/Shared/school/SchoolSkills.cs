using velmorprotocol;

namespace Shared;

/// <summary>What a commander's school skill gives the generals that it reaches.</summary>
public readonly record struct TeamSkill(OneCard? Commander, int Skill, int Value, ESchoolTeamSkillType Range);

/// <summary>
/// The skills that generals learn at school: one for the team and one of their own,
/// both growing with the school.
/// </summary>
public static class SchoolSkills
{
    /// <summary>Of the sums: force, intelligence, troops, all three, and two that nothing fills.</summary>
    public const int Columns = 6;

    private const int Countries = 4;
    private const int OfAllThree = 3;

    /// <summary>The row lists one skill for each arm, or one for each country.</summary>
    public static ESchoolTeamSkillType Range(CSVSchoolSkillItem.Item row) =>
        (row.nTeamSkillIds.Length - row.nTeamSkillIds.AsSpan().Count(0)) switch
        {
            SoldierTechs.Arms => ESchoolTeamSkillType.ESST_MiliType,
            Countries => ESchoolTeamSkillType.ESST_Country,
            _ => ESchoolTeamSkillType.ESST_None,
        };

    public static int TeamSkillOf(OneCard card, CSVSchoolSkillItem.Item row) =>
        card.Row() is not { } general ? 0 : Range(row) switch
        {
            ESchoolTeamSkillType.ESST_MiliType => row.nTeamSkillIds.At(general.nMiliType),
            ESchoolTeamSkillType.ESST_Country => row.nTeamSkillIds.At(general.nCountry - 1),
            _ => 0,
        };

    public static int TeamValue(CSVSchoolSkillItem.Item row, int schoolLevel) => row.nTeamSkillValue.At(schoolLevel - 1);

    public static int PersonalSkill(CSVSchoolSkillItem.Item row, int schoolLevel) => row.nSelfSkillids.At(schoolLevel - 1);

    public static bool HasSameTeamSkill(CSVSchoolSkillItem.Item one, CSVSchoolSkillItem.Item other) =>
        one.nQuality == other.nQuality && one.nTeamSkillIds.SequenceEqual(other.nTeamSkillIds)
        && one.nTeamSkillValue.SequenceEqual(other.nTeamSkillValue);

    public static bool HasSamePersonalSkill(CSVSchoolSkillItem.Item one, CSVSchoolSkillItem.Item other) =>
        one.nQualitySelf == other.nQualitySelf && one.nSelfSkillids.SequenceEqual(other.nSelfSkillids);

    public static TeamSkill? Of(OneCard commander, int schoolLevel) =>
        CSVSchoolSkillItem.Instance().GetItem(commander.schoolSkillId) is { } row
            ? new TeamSkill(commander, TeamSkillOf(commander, row), TeamValue(row, schoolLevel), Range(row))
            : null;

    public static bool Reaches(OneCard? target, OneCard? commander, ESchoolTeamSkillType range) =>
        target?.Row() is { } one && commander?.Row() is { } other && range switch
        {
            ESchoolTeamSkillType.ESST_MiliType => one.nMiliType == other.nMiliType,
            ESchoolTeamSkillType.ESST_Country => one.nCountry == other.nCountry,
            _ => true,
        };

    /// <summary>Plain values in the first row, shares in the second. A skill that the table doesn't know ends the sum.</summary>
    public static int[,] Sums(OneCard? target, IEnumerable<TeamSkill> skills)
    {
        var sums = new int[2, Columns];
        Buffer.BlockCopy(InARow(target, skills), 0, sums, 0, sums.Length * sizeof(int));
        return sums;
    }

    public static Abilities Bonus(OneCard target, IEnumerable<TeamSkill> skills)
    {
        var (sums, basis) = (InARow(target, skills), CardAbilities.Base(target));
        return Abilities.By(index =>
            (int)(((double)basis[index] * (sums[Columns + index] + sums[Columns + OfAllThree]) / PassiveTypes.Whole) + sums[index]
                + sums[OfAllThree]));
    }

    // Every general's power asks for it, and the runtime takes long to make a table of two dimensions.
    private static int[] InARow(OneCard? target, IEnumerable<TeamSkill> skills)
    {
        var sums = new int[2 * Columns];
        foreach (var (commander, id, value, range) in skills)
        {
            if (CSVPassiveSkill.Instance().GetItem(id) is not { } skill)
            {
                break;
            }

            var plain = PassiveTypes.Plain(skill.nType);
            var column = plain == PassiveTypes.AllThree ? OfAllThree : plain - PassiveTypes.Force;
            if ((plain == PassiveTypes.AllThree || PassiveTypes.Raises(skill.nType, column)) && Reaches(target, commander, range))
            {
                sums[column + (PassiveTypes.IsShare(skill.nType) ? Columns : 0)] += value;
            }
        }

        return sums;
    }
}
