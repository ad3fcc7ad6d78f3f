using Battle;
using Engine;

namespace Client;

/// <summary>The battle rules as the client holds them: one rule set, one battle, one siege.</summary>
internal sealed class LogicLibrary
{
    public RuleSet Rules { get; private set; } = new();
    public CardBattle Battle { get; private set; }
    public SiegeBattle Siege { get; set; } = new();
    public int RoundsPerSecond { get; private set; } = CardBattle.UsualRoundsPerSecond;
    public bool Logs { get; set; }

    public LogicLibrary() => Battle = NewBattle();

    public void LoadTables()
    {
        Rules = BattleRules.Load();
        Reset();
    }

    public void Reset() => Battle = NewBattle();

    public void SetRoundsPerSecond(int rounds)
    {
        RoundsPerSecond = rounds;
        Battle.RoundsPerSecond = rounds;
    }

    private CardBattle NewBattle() => new(Rules, Log) { RoundsPerSecond = RoundsPerSecond, KeepsVerifyLog = true };

    private void Log(string text)
    {
        if (Logs)
        {
            EngineLog.Warning(text);
        }
    }
}
