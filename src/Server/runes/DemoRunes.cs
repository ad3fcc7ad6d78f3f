using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has the best runes, and soldiers of a middle level.</summary>
internal static class DemoRunes
{
    public static void Register(Routes routes)
    {
        routes.ForDemo(DemoStep.Things, Fill);
        routes.ForDemo(DemoStep.Progress, Wear);
    }

    // Four of one set and one of another; the last position is left for the player.
    private static void Wear(Turn turn)
    {
        var sets = Runes.Bag(turn.Player).kBags![0].kItems!
            .Select(rune => (rune.iGuid, Row: CSVRune.Instance().GetItem(rune.iCsvId)!)).GroupBy(rune => rune.Row.nSet).ToList();
        var worn = Troops.Of(turn.Player).InUse.rune!;
        for (var slot = 0; slot < worn.Count - 1; slot++)
        {
            worn[slot] = sets[slot < RuneAbilities.LargeSet ? 0 : 1].First(rune => rune.Row.nPos == slot + 1).iGuid;
        }

        // The first plan is the one that is worn; two more hold a whole set each.
        var names = turn.World.Texts.All("runeplan");
        RunePlans.Of(turn.Player)
            .Add(new RuneSuit { strName = names[0], iGuid = [.. worn], iTroopID = Troops.Of(turn.Player).InUse.planindex });
        foreach (var (name, set) in names[1..].Zip(sets[2..]))
        {
            RunePlans.Of(turn.Player).Add(new RuneSuit
            {
                strName = name,
                iGuid = [.. Enumerable.Range(1, Troops.Runes)
                    .Select(place => set.FirstOrDefault(rune => rune.Row.nPos == place).iGuid)],
                iTroopID = -1,
            });
        }

        RuneDungeon.Reach(turn, RuneType.Hundred, 12, 27);
        RuneDungeon.Reach(turn, RuneType.FierceBattle, 4, 9);
        RuneDungeon.Reach(turn, RuneType.Kyushu, 2, 6);
    }

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        foreach (var row in CSVRune.Instance().m_kItems.Values.OrderByDescending(row => row.nQuality).Take(80))
        {
            Runes.Put(player, row.id, turn.Random);
        }

        foreach (var soldiers in Runes.Tech(player).soldires!)
        {
            (soldiers.level, soldiers.itemsLevel) = (3, [3, 2, 2, 1]);
        }
    }
}
