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
            // To the end of its last day, so that it brings as many letters at whatever hour it was bought.
            var start = Math.Max(ServerClock.Midnight(turn.World), EndOf(turn, card.id));
            var isFirst = EndOf(turn, card.id) <= turn.Now;
            turn.Player.Part<BoughtCards>().ends[card.id] = start + (Days * ServerClock.SecondsADay);
            if (isFirst)
            {
                Mails.Send(turn, card.nParam2);
            }

            Send(turn);
        }
    }

    private static void Bring(Turn turn)
    {
        foreach (var (activity, _) in turn.Player.Look<BoughtCards>().ends.Where(card => card.Value > turn.Now).ToList())
        {
            if (CSVActivity.Instance().GetItem(activity) is { } row)
            {
                Mails.Send(turn, row.nParam2);
            }
        }

        Send(turn);
    }

    private sealed class BoughtCards
    {
        /// <summary>Until when each card brings letters, by its activity.</summary>
        public Dictionary<int, long> ends = [];
    }
}
