using Shared;

namespace Server;

/// <summary>The demo account has come two thirds of the way, with stars here and there.</summary>
internal static class DemoCampaign
{
    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Progress, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        Campaign.WinFirst(player, Campaign.Of(player).normalopen!.Count * 2 / 3, level => (level % 3) + 1);
        Story.Of(player).finishedtaskid = CSVStory.Instance().m_kItems.Values.Where(row => row.nSaveAnchor == 1).Select(row => row.id).SkipLast(1).DefaultIfEmpty(0).Max();
        Story.GuidesOf(player).nGuideData = -1;
    }
}
