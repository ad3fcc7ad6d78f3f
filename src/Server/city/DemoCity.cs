using Shared;

namespace Server;

/// <summary>The demo account stands in the capital, and owns most portraits.</summary>
internal static class DemoCity
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

    private static void Fill(Turn turn)
    {
        Streets.Of(turn.Player).iMapID = Streets.Capital;
        foreach (var row in CSVAvatar.Instance().m_kItems.Values.Where(row => row.nDurationTime == 0 && row.id % 4 != 0))
        {
            Avatars.Add(turn, row.id);
        }
    }
}
