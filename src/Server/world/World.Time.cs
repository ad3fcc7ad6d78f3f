namespace Server;

// What happens without being asked for.
internal sealed partial class World
{
    // So that requests are answered in between where many are overdue.
    private const int TimersPerPass = 64;
    private const int MisstepsPerPass = 64;

    private readonly PriorityQueue<Action<Turn>, (long Time, long Order)> _schedule = new();
    private readonly List<(long Time, Action<Turn> Run)> _planned = [];
    private readonly List<Action<Turn>> _everySecond = [];
    private long _order;
    private long _lastSecond;

    public WorldClock Clock { get; }

    public Missteps Missteps { get; } = new();

    /// <summary>Seconds since 1970.</summary>
    public long Now => Clock.Now;

    /// <summary>For chatter, which a stop may lose: what must happen is set with <see cref="Timers.Later"/>.</summary>
    public void After(TimeSpan wait, Action<Turn> run) => _planned.Add((Clock.Elapsed + (long)wait.TotalMilliseconds, run));

    /// <summary>Runs something again and again, also after it has failed. Times that were missed are not made up for.</summary>
    public void Repeat(Func<TimeSpan> wait, Action<Turn> run) => After(wait(), _ =>
    {
        Next(run);
        Repeat(wait, run);
    });

    /// <summary>Runs something in a turn of its own, right after this one has gone well.</summary>
    public void Next(Action<Turn> run) => After(TimeSpan.Zero, run);

    /// <summary>Runs something whenever the clock shows another second, in the order of these calls.</summary>
    public void EverySecond(Action<Turn> run) => _everySecond.Add(run);

    /// <summary>Keeps what a turn has done so far, should the rest of it fail.</summary>
    public void KeepStep()
    {
        Keep();
        _sentBefore = _outgoing.Count;
    }

    private void KeepPlans()
    {
        _planned.ForEach(plan => _schedule.Enqueue(plan.Run, (plan.Time, _order++)));
        _planned.Clear();
    }

    private void RunDue()
    {
        if (!_stands)
        {
            return;
        }

        if (Documents.TakeRepairs() is { Count: > 0 } repairs)
        {
            TryAlone(turn => RepairLetters.Tell(turn, repairs));
        }

        // Taken in one turn and run in the next, a timer that fails is not tried again; both are saved together.
        for (var left = TimersPerPass; left > 0 && TakeTimer() is { } due; left--)
        {
            TryAlone(turn => Timers.Run(turn, due));
        }

        Missteps.KeepsEach = true;
        for (var left = MisstepsPerPass; left > 0 && Missteps.Next() is { } goOn; left--)
        {
            TryAlone(goOn);
        }

        Missteps.KeepsEach = false;
        if (_lastSecond != Now)
        {
            _lastSecond = Now;
            _everySecond.ForEach(TryAlone);
        }

        while (_schedule.TryPeek(out var run, out var due) && due.Time <= Clock.Elapsed)
        {
            _schedule.Dequeue();
            TryAlone(run);
        }
    }

    private Due? TakeTimer()
    {
        Due? due = null;
        TryAlone(turn => due = Timers.Take(turn));
        return due;
    }

    private void TryAlone(Action<Turn> run) => Try(new Turn(this, null, null), run);
}
