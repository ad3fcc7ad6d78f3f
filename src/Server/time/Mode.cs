using Shared;

namespace Server;

/// <summary>Something that runs by a calendar, as the world sees it; features derive from <see cref="Mode{TState}"/>.</summary>
internal abstract class Mode(string name, params string[] phases)
{
    /// <summary>For the store and for developers' commands.</summary>
    public string Name => name;

    /// <summary>The names of the phases, by their numbers.</summary>
    public string[] Phases => phases;

    /// <summary>The system that a player must have reached to be told the stage; null where everybody is told.</summary>
    public virtual ELimitIndex? System => null;

    public abstract Calendar CalendarOf(World world);

    /// <summary>Tells a player the stage as it is now.</summary>
    public void SendStage(Turn turn) => SendStage(turn, CalendarOf(turn.World).At(turn.Now));

    /// <summary>Tells a player the stage, from the calendar alone: at his login, at every edge, and when its system opens to him.</summary>
    public virtual void SendStage(Turn turn, Period period)
    {
    }

    /// <summary>Advances the mode if somebody watches it, or if a cycle has ended that owes somebody something.</summary>
    public abstract void Tend(Turn turn);
}

/// <summary>
/// A mode costs nothing while nobody uses it: every handler first calls <see cref="Advance"/>, which makes up for the
/// time since. What the hooks do happens at its own time, in order. They must keep all state in the cycle.
/// </summary>
internal abstract class Mode<TState>(string name, params string[] phases) : Mode(name, phases)
    where TState : class, new()
{
    // What is later than this is made up for without telling anybody.
    private const int SecondsOfGrace = 5;

    protected const double ShareOfLaterCycles = 0.2;

    /// <summary>Brings the mode to the present, and gives its cycle. Cycles in which nobody was here never take place.</summary>
    public Cycle<TState> Advance(Turn turn)
    {
        var (world, calendar, now) = (turn.World, CalendarOf(turn.World), turn.Now);
        var (own, cycle, number) = (new Turn(world, null, null), DocumentOf(world).Part<Cycle<TState>>(), calendar.At(now).Cycle);
        if (cycle.number != number)
        {
            if (cycle is { number: { } ended, players.Count: > 0 })
            {
                var end = calendar.StartOf(ended + 1);
                Play(own, calendar, cycle, end - 1);
                world.Clock.At(Math.Min(end, now), () => Step(own, cycle, "finish", () => Finish(own, cycle)));
            }

            var (start, last) = (calendar.StartOf(number), cycle.number is null ? null : cycle.state);
            (cycle.number, cycle.reached, cycle.seed) = (number, start - 1, ServerClock.SeedOf(world, Name, number));
            (cycle.state, cycle.players, cycle.timers) = (new TState(), [], new Agenda());
            cycle.earliest = now - WorldClock.LongestCatchUp;
            Happen(own, cycle, start, () =>
            {
                if (!Step(own, cycle, "begin", () => Begin(own, cycle, last)))
                {
                    Step(own, cycle, "begin anew", () => Begin(own, cycle, null));
                }
            });
        }

        Play(own, calendar, cycle, now);
        return cycle;
    }

    /// <summary>Advances, and notes that the turn's player takes part in this cycle.</summary>
    public Cycle<TState> Act(Turn turn)
    {
        var cycle = Advance(turn);
        cycle.players.Add(turn.Player.Id);
        return cycle;
    }

    public override void Tend(Turn turn)
    {
        var kept = DocumentOf(turn.World).Look<Cycle<TState>>();
        if ((kept.players.Count > 0 && kept.number != CalendarOf(turn.World).At(turn.Now).Cycle) || IsWatched(turn.World, kept))
        {
            Advance(turn);
        }

        if (DocumentOf(turn.World).Look<Cycle<TState>>() is { isUntold: true } late && IsWatched(turn.World, late))
        {
            var cycle = Advance(turn);
            cycle.isUntold = false;
            Step(turn, cycle, "retell", () => Retell(turn, cycle));
        }
    }

    /// <summary>What is happening was missed: fights that nobody can have seen may be decided by odds.</summary>
    public static bool IsLate(Turn turn) => Math.Abs(turn.World.Clock.Present - turn.Now) > SecondsOfGrace;

    /// <summary>
    /// Takes the share of its reward that a cycle pays a player:
    /// all for his first of a day, a fifth for later ones.
    /// </summary>
    protected double TakeShare(Turn turn, Player player, Cycle<TState> cycle)
    {
        var (day, last) = DaysOf(turn, player, cycle);
        player.Part<PaidModes>().days[Name] = Math.Max(day, last);
        return day > last ? 1 : ShareOfLaterCycles;
    }

    /// <summary>A human is on the mode's map or in its room, so that it must advance every second.</summary>
    protected virtual bool IsWatched(World world, Cycle<TState> cycle) => false;

    /// <summary>Shows those who watch how everything stands, after time that was made up for in silence.</summary>
    protected virtual void Retell(Turn turn, Cycle<TState> cycle)
    {
    }

    /// <param name="last">The state of the last cycle that took place.</param>
    protected virtual void Begin(Turn turn, Cycle<TState> cycle, TState? last)
    {
    }

    protected virtual void OnPhase(Turn turn, Cycle<TState> cycle, Period period)
    {
    }

    protected virtual void OnTimer(Turn turn, Cycle<TState> cycle, Due due)
    {
    }

    /// <summary>After how many seconds a timer that sets itself again is repeated when it has failed; 0 for others.</summary>
    protected virtual int Repeats(string timer) => 0;

    /// <summary>
    /// Pays the players of a cycle that has ended, exactly once, each with <see cref="Pay"/>.
    /// Whatever a player must hear of belongs here.
    /// </summary>
    protected virtual void Finish(Turn turn, Cycle<TState> cycle)
    {
    }

    /// <summary>Pays one player: should that fail, then the others still get what is theirs.</summary>
    protected void Pay(Turn turn, Cycle<TState> cycle, int player, Action pay) => Step(turn, cycle, $"pay {player}", pay);

    // One that has failed before is left out, which is what false says.
    private bool Step(Turn turn, Cycle<TState> cycle, string step, Action run)
    {
        var (missteps, name) = (turn.World.Missteps, $"{Name} {cycle.number}: {step}");
        if (missteps.Has(name))
        {
            return false;
        }

        try
        {
            run();
            return true;
        }
        catch (Exception fault)
        {
            missteps.Note(name, fault, later => Advance(later));
            throw;
        }
    }

    // The day of the cycle, and the last one that was paid in full.
    private (int Day, int Last) DaysOf(Turn turn, Player player, Cycle<TState> cycle) =>
        (ServerClock.Day(turn.World, CalendarOf(turn.World).StartOf(cycle.number!.Value)),
            Math.Min(player.Look<PaidModes>().days.GetValueOrDefault(Name, int.MinValue), ServerClock.Day(turn.World)));

    private Document DocumentOf(World world) => world.Documents.Get("mode:" + Name);

    private void Play(Turn turn, Calendar calendar, Cycle<TState> cycle, long until)
    {
        cycle.earliest = until - WorldClock.LongestCatchUp;
        for (var edge = calendar.At(cycle.reached).End; ;)
        {
            if (cycle.timers.Next is { } due && due.Time < edge && due.Time <= until)
            {
                cycle.timers.entries.RemoveAt(0);
                Happen(turn, cycle, due.Time, () =>
                {
                    if (!Step(turn, cycle, $"{due.Time} {due.Name} {string.Join(' ', due.Numbers)}", () => OnTimer(turn, cycle, due))
                        && Repeats(due.Name) is > 0 and var pause)
                    {
                        cycle.Later(turn, pause, due.Name, due.Numbers);
                    }
                });
            }
            else if (edge <= until)
            {
                var period = calendar.At(edge);
                Happen(turn, cycle, edge, () => Step(turn, cycle, $"phase {edge}", () => OnPhase(turn, cycle, period)));
                (cycle.reached, edge) = (edge, period.End);
            }
            else
            {
                cycle.reached = Math.Max(cycle.reached, until);
                return;
            }

            if (turn.World.Missteps.KeepsEach)
            {
                turn.World.KeepStep();
                _ = DocumentOf(turn.World).Part<Cycle<TState>>();
            }
        }
    }

    private static void Happen(Turn turn, Cycle<TState> cycle, long time, Action run) => turn.World.Clock.At(time, () =>
    {
        if (IsLate(turn))
        {
            cycle.isUntold = true;
            turn.World.Silently(run);
        }
        else
        {
            run();
        }
    });
}

/// <summary>The last day on which each mode has paid a player in full.</summary>
internal sealed class PaidModes
{
    public Dictionary<string, int> days = [];
}
