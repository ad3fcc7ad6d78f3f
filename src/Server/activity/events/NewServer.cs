using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A new server's first weeks: on certain days the most powerful players get a letter.</summary>
internal static class NewServer
{
    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_NEW_SERVER_ACTI_INFO, Send);
        routes.AtLogin(LoginStep.InCity, Send);
        routes.AtOpening(ELimitIndex.LI_NewSerActi, Send);
        routes.EachDay(PayPlace);
        routes.TellsEachDay(Send);
        routes.KeepsTimes<SettledRankings>(static (paid, times) => times.Day(ref paid.day, first: 1));
    }

    private static int Day(World world) => ServerClock.Day(world) + 1;

    private static void Send(Turn turn)
    {
        var day = Day(turn.World);
        var isOpen = day <= OpenServer.Days && Limits.Has(turn.Player, ELimitIndex.LI_NewSerActi);
        turn.Send(ProtocolType.SC_NEW_SERVER_ACTI_INFO, new NewPlayerActiMsg
        {
            progressItems = isOpen ? [.. Quests.Of(EWelcomeTask.NewServer)
                .Select(ranking => new PlayerReturnItem { csvID = ranking.id, count = SettledOn(turn.World, day) })] : [],
            curDay = day,
            isOpen = isOpen ? 1 : 0,
        });
    }

    private static int SettledOn(World world, int day) =>
        CSVNewSerTopListReward.Instance().m_kItems.Values.FirstOrDefault(row => row.nDay > day) is { } next
            ? (int)ServerClock.Days(world).StartOf(next.nDay - 1)
            : 0;

    // Each player is paid on the first day on which he comes after a ranking was settled. Rankings from before
    // his first day bring him nothing.
    private static void PayPlace(Turn turn)
    {
        var (day, paid) = (Day(turn.World), turn.Player.Part<SettledRankings>());
        foreach (var row in CSVNewSerTopListReward.Instance().m_kItems.Values
            .Where(row => paid.day > 0 && row.nDay > paid.day && row.nDay <= day))
        {
            // His place on that morning: the others grow by the hour.
            var place = 0;
            turn.World.Clock.At(ServerClock.Days(turn.World).StartOf(row.nDay - 1),
                () => place = Power.Place(turn.World, turn.Player) - 1);
            if (Power.Of(turn.Player) > 0 && row.arrRewardMails.ElementAtOrDefault(place) is > 0 and var letter)
            {
                RankLetters.Send(turn, ERankType.ERT_Zhanli, letter);
            }
        }

        paid.day = Math.Max(paid.day, day);
    }

    private sealed class SettledRankings
    {
        /// <summary>The last day that was looked at; 0 before the player's first.</summary>
        public int day;
    }
}
