namespace Server;

/// <summary>What is kept of the one cycle of a mode that is being played.</summary>
internal sealed class Cycle<TState>
    where TState : class, new()
{
    /// <summary>Null before the mode's first use.</summary>
    public long? number;

    /// <summary>Everything up to this time has happened.</summary>
    public long reached;

    /// <summary>No timer is set for a time before this, which bounds what one that sets itself again must make up for.</summary>
    public long earliest;

    public TState state = new();

    /// <summary>The humans who have acted: only a cycle that has some is finished and paid.</summary>
    public SortedSet<int> players = [];

    public Agenda timers = new();
    public int seed;

    /// <summary>Something has happened in missed time, in which nobody is told anything.</summary>
    public bool isUntold;

    /// <summary>Has the mode's OnTimer run after some seconds, if the cycle lasts that long.</summary>
    public void Later(Turn turn, long seconds, string name, params int[] numbers) =>
        timers.Add(new Due(Math.Max(earliest, turn.Now + Math.Max(0, seconds)), name, numbers));

    /// <summary>
    /// Chance that follows from the world, the mode, the cycle and what has happened in it,
    /// not from who looks when.
    /// </summary>
    public Random Chance()
    {
        var random = new Random(seed);
        seed = random.Next();
        return random;
    }
}
