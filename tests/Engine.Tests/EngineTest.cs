/*
 * Gives each test a reset game loop, preferences kept in memory and a list of what is logged, and
 * on disposal stops listening before it resets the loop again.
 */
namespace Engine.Tests;

/// <summary>Starts every test with an empty scene and collects what is logged.</summary>
public abstract class EngineTest : IDisposable
{
    protected EngineTest()
    {
        GameLoop.Reset();
        Prefs.InMemory = true;
        EngineLog.Logged += Note;
    }

    protected List<string> Logs { get; } = [];

    public void Dispose()
    {
        EngineLog.Logged -= Note;
        // Called without arguments so that graphics given by a test, as DrawTests does, don't stay
        // for the next one.
        GameLoop.Use();
        GameLoop.Reset();
        GC.SuppressFinalize(this);
    }

    protected static void Tick(int frames = 1, float seconds = 0.1f)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Tick(seconds);
        }
    }

    private void Note(string text, string stack, LogKind kind) => Logs.Add(text);
}
