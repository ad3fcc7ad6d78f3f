using Shared;

namespace Server;

/// <summary>What players have in activities, kept apart for each run of one: a later run starts with nothing.</summary>
internal static class ActivityRuns
{
    public static T Part<T>(Turn turn, CSVActivity.Item activity)
        where T : class, new()
    {
        var joined = turn.Player.Part<JoinedActivities>().starts;
        if (!joined.TryGetValue(activity.id, out var start))
        {
            joined[activity.id] = start = Activities.PeriodOf(turn.World, activity).Opens;
        }

        var runs = turn.Player.Part<OfActivities<T>>().runs;
        if (!runs.TryGetValue(activity.id, out var run) || run.start != start)
        {
            foreach (var (id, old) in runs.Where(other => joined.GetValueOrDefault(other.Key) != other.Value.start).ToList())
            {
                runs.Remove(id);
            }

            runs[activity.id] = run = new OfActivity<T> { start = start, value = new T() };
        }

        return run.value!;
    }

    public static T Look<T>(Turn turn, CSVActivity.Item activity)
        where T : class, new() =>
        turn.Player.Look<JoinedActivities>().starts.TryGetValue(activity.id, out var start)
        && turn.Player.Look<OfActivities<T>>().runs.TryGetValue(activity.id, out var run) && run.start == start
            ? run.value!
            : new T();

    public static void KeepsTimes<T>(Routes routes, Action<T, SavedTimes> mend)
        where T : class, new() => routes.KeepsTimes<OfActivities<T>>((all, times) =>
    {
        foreach (var run in all.runs.Values)
        {
            mend(run.value!, times);
        }
    });

    /// <summary>Settles the runs that are over, each of them once, also when the player comes only long after.</summary>
    public static void End(Turn turn)
    {
        foreach (var (id, start) in turn.Player.Look<JoinedActivities>().starts.ToList())
        {
            var row = CSVActivity.Instance().GetItem(id);

            // Summer time moves the start of a run by an hour; the next run is at least a day away.
            if (row is not null && Activities.PeriodOf(turn.World, row) is var (opens, closes)
                && Math.Abs(opens - start) < ServerClock.SecondsADay / 2 && turn.Now < closes)
            {
                continue;
            }

            if (row is not null && turn.World.Routes.ActivityEnds.TryGetValue((EActivityType)row.nType, out var settle))
            {
                settle(turn, row);
            }

            turn.Player.Part<JoinedActivities>().starts.Remove(id);
        }
    }

    /// <summary>When the run began in which the player takes part, for each activity.</summary>
    private sealed class JoinedActivities
    {
        public Dictionary<int, long> starts = [];
    }

    private sealed class OfActivities<T>
        where T : class
    {
        public Dictionary<int, OfActivity<T>> runs = [];
    }

    private sealed class OfActivity<T>
        where T : class
    {
        public long start;
        public T? value;
    }
}
