using System.Diagnostics;
using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>
/// The game itself in battles of five against five, with its screen and effects.
/// Needs the content that ./play makes.
/// </summary>
internal sealed class WholeBattles(Screen screen, LocalGame game)
{
    private const int InARow = 50;

    /// <summary>Of one battle: the march, the first casts and the melee.</summary>
    private const int MostFrames = 30 * 30;
    private const float Step = 1 / 30f;

    /// <summary>
    /// The processors' time for each of the last frames watched, in milliseconds, on average.
    /// Unlike the frames' length it says something even on a machine with other work.
    /// </summary>
    private double _busy;

    private static Client.Battlefield? Field => Client.Battlefield.Current;

    public static void Frames() => DemoInCity.Play(static (screen, game) => new WholeBattles(screen, game).MeasureFrames());

    public static void Row() => DemoInCity.Play(static (screen, game) => new WholeBattles(screen, game).MeasureRow());

    private static double Quantile(List<double> sorted, double share) => sorted[(int)((sorted.Count - 1) * share)];

    private static int Count(Transform branch) => 1 + Enumerable.Range(0, branch.ChildCount).Sum(i => Count(branch.Child(i)));

    private static (int Objects, double Megabytes) Held()
    {
        // In the first half of every ten minutes a red packet floats over the city.
        DemoInCity.Until(static () => UT_TimeSystem.Instance().GetServerTime() % 600 is > 310 and < 590);
        var managed = GC.GetTotalMemory(forceFullCollection: true);
        return (Scenes.TopLevel.Sum(top => Count(top.Transform)), managed / 1e6);
    }

    private void MeasureFrames()
    {
        Play("wait 4; lua cs.EnterBuzhenScene(2, 20); tap m_kFightBtn; see NoAlly; wait 1");
        screen.Frame();
        var pressed = Stopwatch.StartNew();
        Widgets.UIFinger.Tap("NoAlly");
        while (Field?.IsInitialized != true)
        {
            game.CatchUp();
            screen.Frame();
        }

        screen.Frame();
        Measure.Print("start button to the field's first frame", pressed.Elapsed.TotalMilliseconds, 1500, "ms");
        Leave();

        screen.Undrawn(() =>
        {
            var own = Watch(() => GameLoop.Tick(Step));
            Measure.Print("the game's own part of a frame, median", Quantile(own, .5), 2, "ms",
                $"(9 of 10 under {Quantile(own, .9):f2}; {_busy:f2} of a processor's time)");
        });

        var drawn = Watch(screen.Frame);
        Measure.Print("a frame of a battle, median", Quantile(drawn, .5), 33, "ms",
            $"({drawn.Count} frames, 9 of 10 under {Quantile(drawn, .9):f1}; {_busy:f1} of all processors' time)");
        Measure.Print("99 of 100 frames", Quantile(drawn, .99), 50, "ms", $"(slowest {drawn[^1]:f0})");
    }

    private void MeasureRow()
    {
        // The first battle loads what all of them use.
        Play("command mirror; see General1; wait 14");
        Leave();
        var before = Held();
        screen.Undrawn(() =>
        {
            for (var battle = 0; battle < InARow; battle++)
            {
                Play("command mirror; see General1; wait 14");
                Leave();
            }
        });

        var after = Held();
        Measure.Print($"objects left by {InARow} battles", after.Objects - before.Objects, 0, "");
        Measure.Print($"memory left by {InARow} battles", after.Megabytes - before.Megabytes, 20, "MB");
    }

    /// <summary>The times of the frames of one battle, in order of length.</summary>
    private List<double> Watch(Action frame)
    {
        Play("command mirror; see General1");
        if (!SYSBattleSystem.Instance().GetAuto(false))
        {
            Play("tap m_kAutoBtn");
        }

        // The field's first frame is measured with its loading.
        frame();
        List<double> times = [];
        var before = Environment.CpuUsage.TotalTime;
        while (Field!.GetBattleResult() == EBattleResult.BR_None && times.Count < MostFrames)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        _busy = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / times.Count;
        Leave();
        times.Sort();
        return times;
    }

    private void Leave()
    {
        MessageHelper.Broadcast(MessageName.MN_ExitBattlefield);
        Play("wait 3");
    }

    private void Play(string steps)
    {
        using var player = new RoutePlayer(null!, game);
        var road = player.Play(Route.Parse(steps));

        // Only the frames that are measured are drawn.
        GameLoop.Unseen = true;
        while (road.MoveNext())
        {
            game.CatchUp();
            GameLoop.Tick(.1f);
        }

        GameLoop.Unseen = false;
    }
}
