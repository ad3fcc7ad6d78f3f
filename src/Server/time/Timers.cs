namespace Server;

/// <summary>Something that is due at a time, as data. Its name says to a feature what is meant.</summary>
/// <param name="Player">For whom it runs; 0 for the world.</param>
/// <param name="Set">When this was decided; 0 in worlds of a time before that was kept.</param>
internal sealed record Due(long Time, string Name, int[] Numbers, int Player = 0, long Set = 0);

/// <summary>Due times in their order; those of one second in the order in which they were set.</summary>
internal sealed class Agenda
{
    public List<Due> entries = [];

    public Due? Next => entries.FirstOrDefault();

    public void Add(Due due) => entries.Insert(entries.FindLastIndex(other => other.Time <= due.Time) + 1, due);
}

/// <summary>
/// The world's own due times. They are saved, and undone, with the turn that sets them,
/// and run at their own time.
/// </summary>
internal static class Timers
{
    private const string Key = "timers";

    public static void Register(Routes routes) => routes.KeepsTimes(static (world, times) =>
    {
        var agenda = world.Documents.Get(Key).Part<Agenda>();
        agenda.entries = [.. agenda.entries.Select(times.Mend).OrderBy(static due => due.Time)];
    });

    /// <summary>
    /// Has what <see cref="Routes.OnTimer"/> names run after some seconds,
    /// as a turn of the player if this is one.
    /// </summary>
    public static void Later(this Turn turn, long seconds, string name, params int[] numbers)
    {
        if (!turn.World.Routes.Timers.ContainsKey(name))
        {
            throw new InvalidOperationException($"Nobody runs the timer {name}.");
        }

        var time = Math.Max(turn.Now + seconds, turn.World.Clock.Present - WorldClock.LongestCatchUp);
        turn.World.Documents.Get(Key).Part<Agenda>().Add(new Due(time, name, numbers, turn.HasPlayer ? turn.Player.Id : 0, turn.Now));
    }

    /// <summary>
    /// Takes back what <see cref="Later"/> has set with these numbers, for whomever: all that waits is saved with each turn
    /// that sets something.
    /// </summary>
    public static void Forget(this Turn turn, string name, params int[] numbers) =>
        turn.World.Documents.Get(Key).Part<Agenda>().entries
            .RemoveAll(due => due.Name == name && due.Numbers.SequenceEqual(numbers));

    /// <summary>Whether the time of the first has come.</summary>
    public static bool IsDue(Turn turn) => turn.World.Documents.Get(Key).Look<Agenda>().Next is { } due && due.Time <= turn.Now;

    /// <summary>Removes the first if its time has come.</summary>
    public static Due? Take(Turn turn)
    {
        if (!IsDue(turn))
        {
            return null;
        }

        var agenda = turn.World.Documents.Get(Key).Part<Agenda>();
        var due = agenda.Next;
        agenda.entries.RemoveAt(0);
        return due;
    }

    // One whose player or feature no longer exists just passes.
    public static void Run(Turn turn, Due due)
    {
        var own = due.Player == 0 ? turn : turn.World.Players.Find(due.Player) is { } player ? turn.For(player) : null;
        if (own is not null && turn.World.Routes.Timers.TryGetValue(due.Name, out var run))
        {
            turn.World.Clock.At(due.Time, () => run(own, due.Numbers));
        }
    }
}
