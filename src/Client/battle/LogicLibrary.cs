using System.Runtime.CompilerServices;
using Battle;
using Engine;

namespace Client;

/// <summary>The battle rules as the client holds them: one rule set, one battle, one siege.</summary>
internal sealed class LogicLibrary
{
    public RuleSet Rules { get; } = new();
    public CardBattle Battle { get; private set; }
    public SiegeBattle Siege { get; set; } = new();
    public int RoundsPerSecond { get; private set; } = 4;
    public bool Logs { get; set; }

    private LogicLibrary() => Battle = NewBattle();

    public static LogicLibrary Open(string name) => Open(name, Create);

    internal static LogicLibrary Open(string name, Func<LogicLibrary> create)
    {
        try
        {
            return create();
        }
        catch (Exception e) when (e is FileNotFoundException or FileLoadException or BadImageFormatException)
        {
            throw new DllNotFoundException($"Unable to load DLL '{name}': The specified module could not be found.", e);
        }
    }

    public void Reset() => Battle = NewBattle();

    public void SetRoundsPerSecond(int rounds)
    {
        RoundsPerSecond = rounds;
        Battle.RoundsPerSecond = rounds;
    }

    // Apart, so that a missing library shows here and not in the caller.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static LogicLibrary Create() => new();

    private CardBattle NewBattle() => new(Rules, Log) { RoundsPerSecond = RoundsPerSecond, KeepsVerifyLog = true };

    private void Log(string text)
    {
        if (Logs)
        {
            EngineLog.Warning(text);
        }
    }
}
