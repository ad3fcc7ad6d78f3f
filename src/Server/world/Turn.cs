using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// One message, or one thing that the clock brings: what an operation may read, change and send. Everything
/// changed is saved before anything sent leaves.
/// </summary>
internal sealed class Turn(World world, Session? session, Player? player)
{
    public World World => world;

    /// <summary>The connection that the message came from.</summary>
    public Session Session => session ?? throw new InvalidOperationException("This turn belongs to no connection.");

    public Player Player => player ?? throw new InvalidOperationException("This turn belongs to no player.");

    public bool HasPlayer => player is not null;

    /// <summary>The connection has no player in the game yet.</summary>
    public bool IsEntering => session is { Player: null };

    /// <summary>Seconds since 1970.</summary>
    public long Now => world.Now;

    public Random Random => world.Random;

    /// <summary>Sends a message back, or to the player; without a record the body is empty.</summary>
    public void Send(ProtocolType id, object? record) => world.Send(session ?? player?.Session, id, record);

    /// <summary>Sends a message whose body is a list of numbers.</summary>
    public void Send(ProtocolType id, params int[] numbers) => Send(id, new GameEvent { intparam = [.. numbers] });

    /// <summary>Ends the connection after what was sent.</summary>
    public void Close() => world.Close(Session);

    /// <summary>The same turn and connection for a player who is about to enter.</summary>
    public Turn As(Player entering) => new(world, session, entering);

    /// <summary>The same turn as another player sees it.</summary>
    public Turn For(Player other) => new(world, null, other);

    public void Event(EGameEvent type, params int[] numbers) => Event(type, numbers, []);

    public void Event(EGameEvent type, int[] numbers, string[] texts) =>
        Send(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)type, intparam = [.. numbers], strparam = [.. texts] });

    /// <summary>
    /// Announces a deed of the player to every feature that counts. It counts now, also while missed time is made up for:
    /// otherwise his day, and everybody's week, would go back to that time and start over.
    /// </summary>
    public void Did(DeedKind kind, int what = 0, long count = 1) => world.Clock.At(world.Clock.Present,
        () => world.Routes.Witnesses.ForEach(hear => hear(this, new Deed(kind, what, count))));

    public override string ToString() => player is null ? "the world" : $"player {player.Id}";
}
