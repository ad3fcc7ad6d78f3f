using System.Diagnostics;
using System.Numerics;
using Client;
using Desktop;
using Engine;
using Shared;

namespace Benchmarks;

/// <summary>
/// From the city into the formation of a level, where a troop is dragged to and fro.
/// Needs the content that ./play makes.
/// </summary>
internal static class FormingUp
{
    private const int Level = 20;
    private const float Step = 1 / 30f;

    public static void Run() => DemoInCity.Play(Form);

    private static void Form(Screen screen)
    {
        var (watch, frames) = (Stopwatch.StartNew(), 0);
        SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_PVE, Level, false, false, false, 0);
        for (; Game.Instance()!.GetBattleBuzhen() is not { IsInitialized: true }; frames++)
        {
            screen.Frame();
        }

        Measure.Print("city to formation, the first time", watch.Elapsed.TotalMilliseconds, 1000, "ms", $"({frames} frames)");
        for (var waited = 0f; waited < 3; waited += Step)
        {
            screen.Frame();
        }

        var troop = SYSBuzhen.Instance().GetBuzhenWarriors(ESide.SIDE_Red)[0];
        Vector2[] cells = [new(troop.fStartPosX, troop.fStartPosY), FormationField.Troops().CentreOf(3, 5)];
        var spots = Array.ConvertAll(cells,
            cell => Camera.Main!.WorldToScreen(new Vector3(cell.X, Grid.Y_COORD, cell.Y)).AsVector2());
        GameLoop.Input.Press(spots[0]);
        screen.Frame();
        HashSet<float> visited = [];
        Measure.Time("a frame in which a dragged troop changes its cell", 33, Drag, 60);
        Console.WriteLine($"  it stood on {visited.Count} cells; {screen.Graphics.DrawCalls} draw calls");
        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 4, Drag, 60));

        void Drag()
        {
            GameLoop.Input.Move(spots[++frames % 2]);
            screen.Frame();
            visited.Add(troop.fStartPosX);
        }
    }
}
