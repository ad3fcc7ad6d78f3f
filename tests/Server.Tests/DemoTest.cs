using Shared;

namespace Server.Tests;

/// <summary>A server of its own for each test, with the demo account in the game.</summary>
public abstract class DemoTest : IDisposable
{
    /// <summary>Stands at noon until the test turns it.</summary>
    private protected readonly TurnedClock _clock = new();

    private protected readonly Host _host;
    private protected GameClient _demo;

    private protected DemoTest(int? bots = null)
    {
        _host = TestHost.Start(options => options with { Bots = bots ?? options.Bots, Clock = _clock });
        _demo = GameClient.Enter(_host, "demo");
    }

    public virtual void Dispose()
    {
        _demo.Dispose();
        _host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Gives a developer's command, and returns when all that comes of it has come.</summary>
    private protected void Do(string command)
    {
        _demo.Command(command);
        _demo.CatchUp();
    }

    /// <summary>Looks into the player's state on the server.</summary>
    private protected T Read<T>(Func<Turn, T> read)
    {
        T? value = default;
        _host.As(_demo, turn => value = read(turn));
        return value!;
    }

    private protected int Held(ERewardType kind, int parameter = 0) => Read(turn => Assets.Held(turn.Player, kind, parameter));
}
