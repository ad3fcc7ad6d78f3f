using Engine;

namespace Benchmarks;

/// <summary>What the processor spends on a full screen of widgets before the card takes over.</summary>
internal static class Quads
{
    public static void Run()
    {
        using var screen = new Screen();
        Hud.Make(2000, 1000, 4);
        Measure.Time("2,000 sprites and 1,000 glyphs submitted", 2, static () => GameLoop.Tick(1 / 30f), between: screen.Finish);
        Measure.Print("their draw calls", screen.Graphics.DrawCalls, 5, "");
    }
}
