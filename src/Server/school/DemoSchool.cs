using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has a grown school, books, and estates of every level.</summary>
internal static class DemoSchool
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        School.Of(player).iLevel = 3;
        School.Books(player).kTrainingBookInfo = [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Select(row => new TrainingBookData { iBookID = row.id, iCount = 1 + (row.id % 3) })];
        foreach (var (index, unit) in School.Estates(player).arrUnit!.Index())
        {
            unit.iLevel = Math.Max(0, 5 - index);
            (unit.bValid, unit.harvesttime) = unit.iLevel == 0 ? (0, 0) : (1, turn.Now - (unit.iLevel * 3600));
        }
    }
}
