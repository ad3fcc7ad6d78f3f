using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A month card brings a letter on each of thirty days, also after its activity has closed.</summary>
internal static class MonthCards
{
    private const int Days = 30;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Progress, Send);
        routes.WithActivities(Send);
        routes.OnDeed(Buy);
        routes.EachDay(Bring);
        routes.KeepsTimes<BoughtCards>(static (own, times) => times.Day(ref own.day, first: 1));
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_LUNACARD_ASSET, new SCLunaCardAsset
    {
        kLunaCardDatas =
        [
            .. Activities.Open(turn, EActivityType.EAT_LunaCard).Select(row => new SCLunaCardData
            {
                iActivityID = row.id,
                bPaid = EndOf(turn, row.id) > turn.Now,
                iBuyEndTime = Activities.PeriodOf(turn.World, row).Closes,
                iCDEndTime = EndOf(turn, row.id),
            }),
        ],
    });

    private static long EndOf(Turn turn, int activity) => turn.Player.Look<BoughtCards>().ends.GetValueOrDefault(activity);

    private static void Buy(Turn turn, Deed deed)
    {
        if (deed.Kind == DeedKind.Recharged
            && Activities.Open(turn, EActivityType.EAT_LunaCard)
                .FirstOrDefault(row => CellNumbers.All(row.strParam1).Contains(deed.What)) is { } card)
        {
            // To the end of its last day, so that it brings the same number of letters at whatever hour it was bought.
            var start = Math.Max(ServerClock.Midnight(turn.World), EndOf(turn, card.id));
            var isFirst = EndOf(turn, card.id) <= turn.Now;
            var own = turn.Player.Part<BoughtCards>();
            own.day = ServerClock.Day(turn.World) + 1;
            own.ends[card.id] = start + (Days * ServerClock.SecondsADay);
            if (isFirst)
            {
                Mails.Send(turn, card.nParam2);
            }

            Send(turn);
        }
    }

    // A player who was away finds what those days brought in one letter.
    private static void Bring(Turn turn)
    {
        if (turn.Player.Look<BoughtCards>().ends.Count > 0)
        {
            var (own, today, days) = (turn.Player.Part<BoughtCards>(), ServerClock.Day(turn.World), ServerClock.Days(turn.World));
            var first = own.day == 0 ? today : own.day;
            foreach (var (activity, end) in own.ends)
            {
                // By their noons: summer time moves midnight by an hour.
                var count = Enumerable.Range(first, Math.Max(0, today - first + 1))
                    .Count(day => days.StartOf(day) + (ServerClock.SecondsADay / 2) < end);
                if (count > 0 && CSVActivity.Instance().GetItem(activity) is { } row)
                {
                    Mails.Send(turn, row.nParam2,
                        Mails.Attachments(row.nParam2).Select(reward => reward with { Count = reward.Count * count }));
                }
            }

            own.day = today + 1;
        }

        Send(turn);
    }

    private sealed class BoughtCards
    {
        /// <summary>Until when each card brings letters, by its activity.</summary>
        public Dictionary<int, long> ends = [];

        /// <summary>The first day for which no letter was written yet; 0 where that was never noted.</summary>
        public int day;
    }
}
