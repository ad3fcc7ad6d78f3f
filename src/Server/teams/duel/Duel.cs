namespace Server;

/// <summary>What goes on in a duel room besides its seats.</summary>
internal sealed class Duel
{
    /// <summary>The newest fight's.</summary>
    public string record = "";

    /// <summary>The humans who have been sent the fight and haven't seen its end.</summary>
    public List<int> watching = [];

    /// <summary>Those of them who still look at the fight before it.</summary>
    public List<int> late = [];

    /// <summary>When everybody must have seen the end.</summary>
    public long until;

    /// <summary>Bots do nothing before.</summary>
    public long rest;

    /// <summary>Since when a player who is ready waits for another one; 0 when nobody does.</summary>
    public long waits;

    public void Forget(Func<int, bool> hasLeft)
    {
        watching.RemoveAll(id => hasLeft(id));
        late.RemoveAll(id => hasLeft(id));
    }
}

/// <summary>The duels by their rooms' ids. They end with the rooms.</summary>
internal sealed class DuelBook
{
    public Dictionary<int, Duel> duels = [];

    /// <summary>When a bot has last invited somebody.</summary>
    public long invited;
}

/// <summary>What a player takes along when he loses his connection.</summary>
internal sealed class DuelGuest
{
    /// <summary>The number of the duel room that his game shows; 0 for none.</summary>
    public int room;

    /// <summary>When he has last invited somebody, from whichever room.</summary>
    public long invited;
}
