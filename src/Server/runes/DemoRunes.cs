using Shared;

namespace Server;

/// <summary>The demo account has the best runes, and soldiers of a middle level.</summary>
internal static class DemoRunes
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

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
