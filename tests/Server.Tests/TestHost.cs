using Shared;
using velmorprotocol;

namespace Server.Tests;

/// <summary>Starts servers for tests: any free port, nothing on the disk unless asked for, the same chance each time.</summary>
internal static class TestHost
{
    /// <summary>He may give commands.</summary>
    public const string Beginner = "new";

    public static ServerOptions Options => new()
    {
        GamePort = 0,
        WebPort = 0,
        Seed = 1,
        ZoneHours = 8,
        Clock = new SteadyClock(),
        Tables = ServerTables.Read,
        Log = _ => { },
        Fault = NoFaultsAttribute.Note,

        // Tests ask faster than players, and wait longer on a busy machine.
        Limits = SessionLimits.InStep with { SessionsPerAddress = 64, FrameBurst = 10_000 },
    };

    public static Host Start(Func<ServerOptions, ServerOptions>? change = null) => new(change?.Invoke(Options) ?? Options);

    /// <summary>
    /// Turns the clock between two turns of the world, and returns once all that was due by then has been done. That way the
    /// same seed brings the same, however busy the machine is.
    /// </summary>
    public static void Pass(this Host host, TurnedClock clock, DateTimeOffset until)
    {
        host.World.Ask(_ => clock.Now = until);
        for (var isDue = true; isDue;)
        {
            host.World.Ask(turn => isDue = Timers.IsDue(turn));
        }
    }

    /// <summary>Enters as somebody who has won two levels, and has the general that he chose.</summary>
    public static GameClient EnterAsBeginner(this Host host)
    {
        using (var first = GameClient.Enter(host, Beginner))
        {
            first.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 3, name = "Beginner" });
            first.Send(ProtocolType.CS_PICK_FIRST_CARD, new CSPickFirstCard());
            first.CatchUp();
            host.As(first, static turn =>
            {
                Campaign.WinFirst(turn.Player, 2, static level => 3 - level);
                Story.CatchUp(turn.Player);
                Power.Record(turn.Player);
                Limits.OpenDue(turn);
            });
        }

        return GameClient.Enter(host, Beginner);
    }

    /// <summary>Runs a turn of a client's player on the world's thread, to prepare his state or to read it.</summary>
    public static void As(this Host host, GameClient client, Action<Turn> run) =>
        host.World.Ask(turn => run(turn.For(turn.World.Players.Find(client.PlayerId)!)));
}
