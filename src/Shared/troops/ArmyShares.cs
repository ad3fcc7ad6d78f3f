namespace Shared;

/// <summary>What the battle array and a plan's battle formation give every commander.</summary>
public static class ArmyShares
{
    /// <summary>Its number among the plain resources.</summary>
    public const int BattleArrayExperience = 65;

    /// <summary>
    /// In ten-thousandths of the base, and soldiers. A place in the ranking replaces the level's values; none
    /// below level 1.
    /// </summary>
    public static (int Share, int Soldiers)? BattleArray(int level, int rank) => level < 1 ? null
        : rank < 1 ? CSVBattleArrayLevel.Instance().GetItem(level) is { } own ? (own.nAttr, own.nBingli) : null
        : CSVBattleArrayTopList.Instance().GetItem(rank) is { } ranked ? (ranked.nAttr, ranked.nBingli) : null;

    public static int Of(int basis, int share) => (int)((long)basis * share / PassiveTypes.Whole);

    /// <summary>The formation's own values, and a share of those of the one that is bound to it.</summary>
    public static Abilities Formation(int id, int level, int bound, int boundLevel)
    {
        if (Levels(id, level).LastOrDefault() is not { } main)
        {
            return default;
        }

        var (ratio, lent) =
            (CSVBattleFormation.Instance().GetItem(bound)?.fTransRatio ?? 0, ValuesOf(Levels(bound, boundLevel).LastOrDefault()));
        return ValuesOf(main) + Abilities.By(index => (int)MathF.Floor(ratio * lent[index]));
    }

    /// <summary>The passive skill of a seat, counted from 1; 0 for none.</summary>
    public static int SeatSkill(int id, int level, int seat) => Levels(id, level).FirstOrDefault() is { } row
        ? new[] { row.nSkillID1, row.nSkillID2, row.nSkillID3, row.nSkillID4, row.nSkillID5 }.At(seat - 1)
        : 0;

    private static IEnumerable<CSVBattleFormationLevel.Item> Levels(int id, int level) =>
        CSVBattleFormationLevel.Instance().m_kItems.Values.Where(row => row.nFormationID == id && row.nLevel == level);

    private static Abilities ValuesOf(CSVBattleFormationLevel.Item? row) =>
        row is null ? default : new(row.nWuli, row.nZhili, row.nBingli);
}
