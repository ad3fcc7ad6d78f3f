using Shared;

namespace Server;

/// <summary>What a draft offers.</summary>
internal static class KungfuDraft
{
    /// <summary>Generals of the theme's pool: each a person whom the player doesn't have yet.</summary>
    public static List<int> Cards(Turn turn, KungfuRun run)
    {
        var pool = CSVKungfuTheme.Instance().GetItem(run.theme)?.iPool ?? 0;
        var groups = CSVKungfuWarriorCard.Instance().m_kItems.Values.Where(row => row.iPool == pool).ToList();
        var taken = run.cards.SelectMany(Persons).ToHashSet();
        List<int> offered = [];
        while (offered.Count < KungfuRuns.Settings.iNormalChoose
            && turn.Random.Pick(groups.Where(group => Free(group).Length > 0), static group => group.iProb) is { } group)
        {
            offered.Add(turn.Random.One(Free(group)));
            taken.UnionWith(Persons(offered[^1]));
        }

        return offered;

        int[] Free(CSVKungfuWarriorCard.Item group) =>
            [.. CellNumbers.All(group.strCards).Where(card => !Persons(card).Any(taken.Contains))];
    }

    public static List<int> Weapons(Turn turn, KungfuRun run)
    {
        int[] free = [.. CSVKungfuWeaponCard.Instance().m_kItems.Keys.Except(run.weapons)];
        turn.Random.Shuffle(free);
        return [.. free.Take(KungfuRuns.Settings.iNormalChoose)];
    }

    private static IEnumerable<int> Persons(int card) =>
        CSVCard.Instance().GetItem(card)?.arrTroopID.Where(static id => id != 0) ?? [];
}
