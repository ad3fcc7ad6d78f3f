namespace Server;

/// <summary>
/// What a player has by the day. Only a later day starts it over, so a clock set back gives nothing twice; what was done on a day
/// that is still to come counts for today.
/// </summary>
internal static class Daily
{
    public static void Register(Routes routes)
    {
        routes.KeepsTimes<Visits>(static (visits, times) => times.Day(ref visits.last));
        routes.EndsDay<DailyCounts>(static (turn, last) =>
            turn.World.Routes.Attempts.ForEach(attempts => attempts.Keep(turn.Player, last.counts)));
    }

    /// <summary>A part of the player that is new every day.</summary>
    public static T Part<T>(Turn turn)
        where T : class, new()
    {
        var kept = turn.Player.Part<OfADay<T>>();
        var today = ServerClock.Day(turn.World);
        kept.day = Math.Min(kept.day, today);
        if (kept.value is null || kept.day < today)
        {
            if (kept.value is { } last && turn.World.Routes.DayEnds.TryGetValue(typeof(T), out var settle))
            {
                settle(turn, last);
            }

            (kept.day, kept.value) = (today, new T());
        }

        return kept.value;
    }

    /// <summary>How often the player has done something today; the name is any of the feature's choice.</summary>
    public static int Count(Turn turn, string name) => Part<DailyCounts>(turn).counts.GetValueOrDefault(name);

    public static void Add(Turn turn, string name, int count = 1) =>
        Part<DailyCounts>(turn).counts[name] = Count(turn, name) + count;

    /// <summary>Counts, or refuses the request when that would pass the day's limit.</summary>
    public static void Use(Turn turn, string name, int limit, int count = 1, string reason = Refusal.NoneLeftToday)
    {
        Refusal.Unless(count >= 0 && count <= limit - Count(turn, name), reason);
        Add(turn, name, count);
    }

    /// <summary>Lets the features begin the player's day, unless they have.</summary>
    public static void Begin(Turn turn)
    {
        var today = ServerClock.Day(turn.World);
        if (turn.Player.Look<Visits>() is { days: > 0 } before && before.last >= today)
        {
            return;
        }

        var visits = turn.Player.Part<Visits>();
        (visits.days, visits.last) = (visits.days + 1, today);
        turn.World.Routes.NewDay.ForEach(run => turn.World.Apart(turn, run));
        turn.World.Apart(turn, static own => own.Did(DeedKind.Came));
    }

    /// <summary>On how many days the player has come.</summary>
    public static int DaysHere(Player player) => player.Look<Visits>().days;

    private sealed class OfADay<T>
        where T : class
    {
        public int day;
        public T? value;
    }

    private sealed class DailyCounts
    {
        public Dictionary<string, int> counts = [];
    }

    private sealed class Visits
    {
        public int days;
        public int last;
    }
}
