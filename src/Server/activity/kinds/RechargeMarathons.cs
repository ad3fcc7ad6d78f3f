using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Rewards for buying enough diamonds on many days: one for each such day, and one more for all of them together.
/// </summary>
internal static class RechargeMarathons
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_RechargeMarathon, Claim, SendAll);
        routes.WithActivities(SendAll);
        routes.EachDay(SendAll);
        routes.OnDeed(Count);
        routes.EndsActivity(EActivityType.EAT_RechargeMarathon, MailTheRest);
        Activities.KeepsTimes<Marathon>(routes, static (run, times) =>
        {
            times.Past(ref run.changed);
            times.Past(ref run.surprised);
        });
    }

    private static void SendAll(Turn turn)
    {
        foreach (var row in Activities.Open(turn, EActivityType.EAT_RechargeMarathon))
        {
            var run = Today(turn, row);
            turn.Send(ProtocolType.SC_RECHARGE_MARATHON, new GameEvent
            {
                intparam = [row.id, run.taken, run.done, run.recharged],
                uintparam = [(uint)run.surprised, (uint)run.changed, run.hasFinal ? 1u : 0],
            });
        }
    }

    private static void Count(Turn turn, Deed deed)
    {
        if (deed.Kind != DeedKind.Recharged)
        {
            return;
        }

        foreach (var row in Activities.Open(turn, EActivityType.EAT_RechargeMarathon))
        {
            var run = Today(turn, row);
            run.recharged += CSVShopMoney.Instance().GetItem(deed.What)?.nMoneyValue ?? 0;
            run.changed = turn.Now;
        }

        SendAll(turn);
    }

    /// <summary>
    /// A day on which enough was bought is done when the next one begins; otherwise the same day of the marathon starts again.
    /// </summary>
    private static Marathon Today(Turn turn, CSVActivity.Item row)
    {
        var run = Activities.Part<Marathon>(turn, row);
        if (ServerClock.Day(turn.World, run.changed) < ServerClock.Day(turn.World))
        {
            run.done += IsEnough(row, run) ? 1 : 0;
            run.recharged = 0;
        }

        return run;
    }

    private static bool IsEnough(CSVActivity.Item row, Marathon run) =>
        CellNumbers.All(row.strParam1) is var needed && run.done < needed.Length && run.recharged >= needed[run.done];

    private static int DaysDone(CSVActivity.Item row, Marathon run) => run.done + (IsEnough(row, run) ? 1 : 0);

    private static void Claim(Turn turn, GameEvent request)
    {
        var (row, day) = (Activities.Asked(turn, request), request.Number(1));
        var run = Today(turn, row);
        switch ((EMarathonReward)request.eventtype)
        {
            case EMarathonReward.Day:
                Refusal.Unless(day >= 0 && day < DaysDone(row, run), Refusal.NotEarned);
                Refusal.Unless(!Accumulation.IsTaken(run.taken, day), Refusal.AlreadyDone);
                run.taken |= 1 << day;
                Grant(turn, CellNumbers.All(row.strParam2).At(day));
                break;
            case EMarathonReward.DailySurprise:
                Refusal.Unless(ServerClock.Day(turn.World, run.surprised) < ServerClock.Day(turn.World), Refusal.AlreadyDone);
                run.surprised = turn.Now;
                Grant(turn, row.nParam1);
                break;
            case EMarathonReward.FinalSurprise:
                Refusal.Unless(DaysDone(row, run) >= CellNumbers.All(row.strParam1).Length, Refusal.NotEarned);
                Refusal.Unless(!run.hasFinal, Refusal.AlreadyDone);
                run.hasFinal = true;
                Grant(turn, row.nParam2);
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }

    private static void Grant(Turn turn, int letter)
    {
        var rewards = Mails.Attachments(letter);
        Rewards.RequireRoom(turn, rewards);
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_ACTIVITYTEST);
    }

    private static void MailTheRest(Turn turn, CSVActivity.Item row)
    {
        var run = Activities.Look<Marathon>(turn, row);
        var days = DaysDone(row, run);
        foreach (var day in Enumerable.Range(0, days).Where(day => !Accumulation.IsTaken(run.taken, day)))
        {
            Mails.Send(turn, CellNumbers.All(row.strParam2).At(day));
        }

        if (days >= CellNumbers.All(row.strParam1).Length && !run.hasFinal)
        {
            Mails.Send(turn, row.nParam2);
        }
    }

    private sealed class Marathon
    {
        /// <summary>A bit for each day whose reward was taken.</summary>
        public int taken;

        public int done;

        /// <summary>Diamonds bought on the day that is being run.</summary>
        public int recharged;

        public long changed;
        public long surprised;
        public bool hasFinal;
    }
}
