/*
 * Drives GameLoop through Tick and checks its clock, its hand-over from other threads, its rest in
 * the background and its way of quitting. Tick takes a number of frames and a real frame time, 0.1
 * s if none is given. Small components count or trace their hooks, so the order of events can be
 * read afterwards.
 */
using Xunit;

namespace Engine.Tests;

public class LoopTests : EngineTest
{
    private sealed class Steps : Component
    {
        public int Fixed;

        protected override void OnFixedStep() => Fixed++;
    }

    [Fact]
    public void Game_time_follows_the_scale_and_a_stall_counts_little()
    {
        var steps = new SceneObject("o").Add<Steps>();
        FrameTime.Scale = 2;
        Tick(5, 0.05f);
        Assert.Equal(0.5f, FrameTime.Now, 4);
        Assert.Equal(0.25f, FrameTime.RealNow, 4);
        // Fixed steps follow game time: 0.5 s at 0.02 s a step is 25, and rounding may leave the
        // last one out.
        Assert.InRange(steps.Fixed, 24, 25);
        FrameTime.Scale = 1;
        Tick(1, 30);
        // The 30 s frame adds only a third of a second.
        Assert.Equal(0.5f + 1f / 3, FrameTime.Now, 4);
        Assert.Equal(6, FrameTime.FrameCount);
    }

    [Fact]
    public async Task Other_threads_hand_over_to_the_next_frame()
    {
        var ran = false;
        await Task.Run(() => GameLoop.Post(() => ran = true), TestContext.Current.CancellationToken);
        Assert.False(ran);
        Tick();
        Assert.True(ran);
    }

    [Fact]
    public void In_the_background_the_game_rests()
    {
        var window = new NullWindow();
        GameLoop.Use(window);
        var told = new List<bool>();
        GameLoop.Paused += told.Add;
        window.InBackground = true;
        Tick(3);
        Assert.Equal(0, FrameTime.FrameCount);
        window.InBackground = false;
        Tick();
        GameLoop.Paused -= told.Add;
        Assert.Equal([true, false], told);
        // Real time also counts the three resting ticks, 4 * 0.1 s, while the frame count does
        // not.
        Assert.Equal((1, 0.4f), (FrameTime.FrameCount, FrameTime.RealNow));
    }

    private sealed class Quitter : Component
    {
        public string Trace = "";

        protected override void OnEveryFrame()
        {
            GameLoop.Quit();
            Trace += "frame ";
        }

        protected override void OnDestroyed() => Trace += "destroyed";
    }

    [Fact]
    public void Quitting_ends_everything_after_the_frame()
    {
        var quitter = new SceneObject("o").Add<Quitter>();
        // An ended component equals null, so "too late" would show that Quitting came after the
        // destruction.
        void Note() => quitter.Trace += quitter == null ? "too late " : "quitting ";
        GameLoop.Quitting += Note;
        Tick();
        // Note is still subscribed here, so a second round of quitting would show in the trace.
        GameLoop.Quit();
        GameLoop.Quitting -= Note;
        Assert.Equal("frame quitting destroyed", quitter.Trace);
        Assert.True(GameLoop.HasQuit && quitter == null);
    }

    [Fact]
    public void Nothing_native_is_loaded_for_a_plain_scene()
    {
        new SceneObject("camera").Add<Camera>();
        Tick();
        // The list of mapped files exists on Linux; elsewhere the test passes without looking.
        if (File.Exists("/proc/self/maps"))
        {
            Assert.DoesNotContain(File.ReadLines("/proc/self/maps"), l => l.Contains("libGL") || l.Contains("SDL3"));
        }
    }
}
