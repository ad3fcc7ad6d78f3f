using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Which activities run. The game is told whenever one opens or closes.</summary>
internal static class Activities
{
    // They count or sell what costs real money.
    private static readonly HashSet<EActivityType> _forMoney =
    [
        EActivityType.EAT_FirstRechargeBack, EActivityType.EAT_NormalRechargeBack, EActivityType.EAT_FirstRecharge,
        EActivityType.EAT_LunaCard, EActivityType.EAT_RechargeMarathon, EActivityType.EAT_GiftBag,
    ];

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQUEST_ACTIVITY_INFO, SendOpen);
        routes.AtLogin(LoginStep.Clock, ActivityRuns.End);
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.AtLogin(LoginStep.InCity, turn => routes.ActivityStates.ForEach(send => send(turn)));
        routes.AtOpening(ELimitIndex.LI_Manor, SendOpen);
        routes.EachDay(ActivityRuns.End);
        routes.TellsEachDay(SendAll);
        routes.Split<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT,
            request => CSVActivity.Instance().GetItem(request.Number(0))?.nType ?? 0);
        routes.AtStart(WatchEdges);
    }

    /// <summary>The activities of a type that run now, and that the player is strong enough for.</summary>
    public static IEnumerable<CSVActivity.Item> Open(Turn turn, EActivityType type) =>
        CSVActivity.Instance().m_kItems.Values.Where(row => row.nType == (int)type && IsOpen(turn, row));

    /// <summary>The activity that a request names first, or a refusal unless the player can take part in it now.</summary>
    public static CSVActivity.Item Asked(Turn turn, GameEvent request) =>
        CSVActivity.Instance().GetItem(request.Number(0)) is { } row && IsOpen(turn, row)
            ? row
            : throw new Refusal(Refusal.NotOpen);

    /// <summary>The player's state in the present run of an activity: new with every run.</summary>
    public static T Part<T>(Turn turn, CSVActivity.Item activity)
        where T : class, new() => ActivityRuns.Part<T>(turn, activity);

    /// <summary>Like <see cref="Part"/>, but only for reading: nothing is kept where there is nothing yet.</summary>
    public static T Look<T>(Turn turn, CSVActivity.Item activity)
        where T : class, new() => ActivityRuns.Look<T>(turn, activity);

    /// <summary>As <see cref="Routes.KeepsTimes{T}"/>, for such a state.</summary>
    public static void KeepsTimes<T>(Routes routes, Action<T, SavedTimes> mend)
        where T : class, new() => ActivityRuns.KeepsTimes(routes, mend);

    public static bool Runs(World world, CSVActivity.Item row) =>
        PeriodOf(world, row) is var (opens, closes) && opens <= world.Now && world.Now < closes
        && (!IsForMoney(row) || CashBags.AreSold(world));

    /// <summary>Sends everybody the list again after something other than the time has changed it.</summary>
    public static void Refresh(Turn turn) => ServerClock.ToAll(turn, own => own.World.Next(_ => SendChange(own)));

    /// <summary>Tells a player who has grown past the limit of an activity how he stands in it.</summary>
    /// <param name="before">His power until now.</param>
    public static void OpenTo(Turn turn, int before)
    {
        if (CSVActivity.Instance().m_kItems.Values.Any(row => row.nZhanLiLimited > before && IsOpen(turn, row)))
        {
            turn.World.Routes.ActivityStates.ForEach(send => send(turn));
        }
    }

    /// <summary>
    /// "1_n" opens n days after the world's birth. "2_n" starts again every n days, and closes after iHoldTime days if it has
    /// that; "2_n_k" shifts this so that one of the starts is on the world's k-th day. Gives the run that is on, or else the next
    /// one.
    /// </summary>
    internal static (long Opens, long Closes) PeriodOf(World world, CSVActivity.Item row)
    {
        if (CellNumbers.All(row.strOpenTime, '_') is [2, var each, .. var rest])
        {
            var (calendar, today) = (ServerClock.Days(world), ServerClock.Day(world));
            var lasts = row.iHoldTime > 0 ? Math.Min(row.iHoldTime, each) : each;
            var first = today - ((today + each - rest.At(0)) % each);
            first += today - first < lasts ? 0 : each;
            return (calendar.StartOf(first), Math.Min(calendar.StartOf(first + lasts), ServerClock.Read(world, row.strCloseTime)));
        }

        var opens = row.strOpenTime.Split('_') is ["1", var days, ..]
            && int.TryParse(days, CultureInfo.InvariantCulture, out var day)
            ? ServerClock.Days(world).StartOf(day)
            : ServerClock.Read(world, row.strOpenTime);
        var closes = ServerClock.Read(world, row.strCloseTime);
        return (opens, row.iHoldTime > 0 ? Math.Min(closes, opens + ((long)row.iHoldTime * ServerClock.SecondsADay)) : closes);
    }

    /// <summary>Tells the game, now and after each login, how far the player is in an activity.</summary>
    public static void Show(Turn turn, CSVActivity.Item activity, List<int> numbers)
    {
        var shown = turn.Player.Part<ActivityAsset>().kActivityAsset ??= [];
        var entry = shown.Find(entry => entry.iID == activity.id);
        if (entry is null)
        {
            shown.Add(entry = new ActivityPlayerData { iID = activity.id });
        }

        entry.iParam = numbers;
        turn.Send(ProtocolType.SC_PLAYER_ACTIVITY_ASSET, turn.Player.Part<ActivityAsset>());
    }

    private static bool IsOpen(Turn turn, CSVActivity.Item row) =>
        Runs(turn.World, row) && Power.Of(turn.Player) >= row.nZhanLiLimited && IsOffered(turn, row);

    // The harvest leads to the estates: a player without any would find them shut.
    private static bool IsOffered(Turn turn, CSVActivity.Item row) => Jigsaws.IsOffered(turn, row)
        && (row.nType != (int)EActivityType.EAT_ResProduce || Limits.Has(turn.Player, ELimitIndex.LI_Manor));

    private static bool IsForMoney(CSVActivity.Item row) => _forMoney.Contains((EActivityType)row.nType)
        || row is { nType: (int)EActivityType.EAT_Accumulation, nParam2: (int)CONCERNTYPE.CONCERN_TYPE_RECHARGE };

    private static void SendAll(Turn turn)
    {
        SendOpen(turn);
        turn.Send(ProtocolType.SC_PLAYER_ACTIVITY_ASSET, turn.Player.Part<ActivityAsset>());
        Accumulations.Send(turn);
    }

    private static void SendOpen(Turn turn) => turn.Send(ProtocolType.SC_ACTIVITY_INFO, new ActivityInfo
    {
        kActivityInfo = [.. CSVActivity.Instance().m_kItems.Values
            .Where(row => Runs(turn.World, row) && IsOffered(turn, row))
            .Select(row => Describe(turn.World, row))],
    });

    // The game lists an activity with a later opening only on the day of that opening, so one that runs names none.
    private static ActivityInfoData Describe(World world, CSVActivity.Item row)
    {
        var (opens, closes) = PeriodOf(world, row);
        return new ActivityInfoData
        {
            iID = row.id,
            iType = row.nType,
            iStartTime = opens,
            iCloseTime = closes,
            inextclosetime = closes,
        };
    }

    private static void SendChange(Turn turn)
    {
        ActivityRuns.End(turn);
        SendAll(turn);
        turn.World.Routes.ActivityStates.ForEach(send => send(turn));
    }

    private static void WatchEdges(Turn start)
    {
        var (since, until) = Edges(start.World);
        start.World.EverySecond(turn =>
        {
            if (turn.Now < since || turn.Now >= until)
            {
                (since, until) = Edges(turn.World);
                Refresh(turn);
            }
        });
    }

    /// <summary>Between these times nothing opens and nothing closes.</summary>
    private static (long Since, long Until) Edges(World world)
    {
        List<long> edges = [.. CSVActivity.Instance().m_kItems.Values.Select(row => PeriodOf(world, row))
            .SelectMany(static run => new[] { run.Opens, run.Closes })];
        return (edges.Where(edge => edge <= world.Now).DefaultIfEmpty(long.MinValue).Max(),
            edges.Where(edge => edge > world.Now).DefaultIfEmpty(long.MaxValue).Min());
    }
}
