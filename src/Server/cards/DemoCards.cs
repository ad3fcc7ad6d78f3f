using Shared;

namespace Server;

/// <summary>The demo account has every general, best first, some grown further than others.</summary>
internal static class DemoCards
{
    private const int Level = 60;

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        var generals = CSVCard.Instance().m_kItems.Values.OrderBy(row => row.nUncommon).ThenByDescending(row => row.nQuality).ToList();
        foreach (var (index, row) in generals.Index())
        {
            var card = Cards.Put(player, row.id, Math.Max(1, Level - (index / 2)), row.nQuality < 5 ? index % 3 : 0);
            card.locked = index % 10 == 0;
        }
    }
}
