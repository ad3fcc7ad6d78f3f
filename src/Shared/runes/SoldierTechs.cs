using velmorprotocol;

namespace Shared;

/// <summary>What the soldiers of an arm learn: five ranks, each with four techs of four levels.</summary>
public static class SoldierTechs
{
    public const int Arms = 3;
    public const int Ranks = 5;
    public const int TechsOfARank = 4;
    public const int LevelsOfATech = 4;

    /// <summary>What it costs to forget everything, in diamonds or in card souls.</summary>
    public const int ResetMoney = 100;
    public const int ResetSouls = 100_000;

    /// <summary>By arm: the kind of its special attack.</summary>
    public static readonly int[] SpecialAttacks = [3, 5, 1];

    /// <summary>An arm that has learned everything up to the end of a rank.</summary>
    public static SCDataSoldiresTech.OneSoldireTech Complete(int rank) =>
        new() { level = rank, itemsLevel = [.. Enumerable.Repeat(LevelsOfATech, TechsOfARank)] };

    public static CSVSoldier.Item? Soldier(int arm, int rank) => CSVTechConfig.Instance().GetItem(arm) is { } row
        && Pick(rank - 1, row.SldLevel1, row.SldLevel2, row.SldLevel3, row.SldLevel4, row.SldLevel5) is { } id
        ? CSVSoldier.Instance().GetItem(id)
        : null;

    public static CSVTech.Item? Tech(CSVSoldier.Item? soldier, int index) =>
        soldier is not null && Pick(index, soldier.nTech1ID, soldier.nTech2ID, soldier.nTech3ID, soldier.nTech4ID) is { } id
            ? CSVTech.Instance().GetItem(id)
            : null;

    public static CSVTechLevel.Item? Level(CSVTech.Item? tech, int level) =>
        tech is not null && Pick(level - 1, tech.nLevel1ID, tech.nLevel2ID, tech.nLevel3ID, tech.nLevel4ID) is { } id
            ? CSVTechLevel.Instance().GetItem(id)
            : null;

    /// <summary>The level that a tech of the present rank can take next; none at its last.</summary>
    public static CSVTechLevel.Item? NextLevel(int arm, SCDataSoldiresTech.OneSoldireTech learned, int index) =>
        Level(Tech(Soldier(arm, learned.level), index), learned.itemsLevel.At(index) + 1);

    /// <summary>The present rank has nothing more to learn, so that the next one can follow.</summary>
    public static bool HasAllTechs(SCDataSoldiresTech.OneSoldireTech learned) =>
        Enumerable.Range(0, TechsOfARank).All(index => learned.itemsLevel.At(index) >= LevelsOfATech);

    /// <summary>The tech points that have gone into an arm.</summary>
    public static int Spent(int arm, SCDataSoldiresTech.OneSoldireTech learned) =>
        Soldiers(arm, learned.level).Sum(static row => row.nNeedStar) + Steps(arm, learned).Sum(static row => row.nStar);

    /// <summary>The ranks up to this one. A broken link in the tables is passed over.</summary>
    public static IEnumerable<CSVSoldier.Item> Soldiers(int arm, int lastRank)
    {
        for (var rank = 1; rank <= Math.Min(lastRank, Ranks); rank++)
        {
            if (Soldier(arm, rank) is { } soldier)
            {
                yield return soldier;
            }
        }
    }

    /// <summary>All tech levels that are learned; the ranks left behind are complete.</summary>
    public static IEnumerable<CSVTechLevel.Item> Steps(int arm, SCDataSoldiresTech.OneSoldireTech learned, int firstRank = 1)
    {
        for (var rank = firstRank; rank <= Math.Min(learned.level, Ranks); rank++)
        {
            var soldier = Soldier(arm, rank);
            for (var index = 0; index < TechsOfARank; index++)
            {
                var tech = Tech(soldier, index);
                var last = rank < learned.level ? LevelsOfATech : Math.Min(learned.itemsLevel.At(index), LevelsOfATech);
                for (var level = 1; level <= last; level++)
                {
                    if (Level(tech, level) is { } step)
                    {
                        yield return step;
                    }
                }
            }
        }
    }

    /// <summary>The shares of their base that all generals of the arm gain.</summary>
    public static (double Force, double Intelligence, double Troops) Shares(int arm, SCDataSoldiresTech.OneSoldireTech? learned)
    {
        var (force, intelligence, troops) = (0d, 0d, 0d);
        if (learned is null)
        {
            return default;
        }

        foreach (var row in Soldiers(arm, learned.level))
        {
            (force, intelligence, troops) = (force + row.fWuliBonus, intelligence + row.fZhiliBonus, troops + row.fBingliBonus);
        }

        foreach (var row in Steps(arm, learned))
        {
            (force, intelligence, troops) = (force + row.fWuliBonus, intelligence + row.fZhiliBonus, troops + row.fBingliBonus);
        }

        return (force, intelligence, troops);
    }

    public static Abilities Bonus(int arm, SCDataSoldiresTech.OneSoldireTech? learned, Abilities basis)
    {
        var (force, intelligence, troops) = Shares(arm, learned);
        return basis.Times(force, intelligence, troops);
    }

    /// <summary>The share by which the arm's special attack hits harder.</summary>
    public static double SpecialAttackShare(int arm, SCDataSoldiresTech.OneSoldireTech learned) =>
        Soldiers(arm, learned.level).Where(row => row.nSpAtkType == SpecialAttacks.At(arm))
            .Sum(static row => (double)row.fSpAtkBonus)
        + Steps(arm, learned).Where(row => row.nSpAtkType == SpecialAttacks.At(arm)).Sum(static row => row.fSpAtkBonus);

    private static int? Pick(int index, params ReadOnlySpan<int> ids) => index >= 0 && index < ids.Length ? ids[index] : null;
}
