/*
 * Checks calls by method name, sent at once or delayed. Catch offers overloads, an inherited
 * method and one that throws, and writes down which of them ran. Delayed calls are counted in game
 * time, with ticks of 0.1 s.
 */
using Xunit;

namespace Engine.Tests.Objects;

public class MessageTests : EngineTest
{
    private class Base : Component
    {
        public string Trace = "";

        protected void Inherited() => Trace += "inherited ";
    }

    private sealed class Catch : Base
    {
        internal void OnReturn() => Trace += "plain ";
        internal void OnReturn(SceneObject o) => Trace += o.Name + " ";
        internal void OnGuidChange(int n) => Trace += n + " ";
        internal void Again()
        {
            Trace += "again ";
            // "again " has six letters with its space, so two runs make 12 and the third, at 18,
            // cancels the repetition.
            if (Trace.Length > 12)
            {
                CancelCalls("Again");
            }
        }

        internal void Broken() => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void The_argument_picks_the_method()
    {
        var o = new SceneObject("o");
        var c = o.Add<Catch>();
        o.SendHere("OnReturn");
        o.SendHere("OnReturn", o);
        // No overload takes a number, so the one without parameters runs.
        o.SendHere("OnReturn", 3);
        o.SendHere("OnGuidChange", 5);
        // The method needs an argument and none is given, so it is passed over, as is the unknown
        // name below.
        o.SendHere("OnGuidChange");
        o.SendHere("Inherited", "unused");
        o.SendHere("Nobody");
        o.SendHere("Broken");
        Assert.Equal("plain o plain 5 inherited ", c.Trace);
        Assert.Single(Logs);
    }

    [Fact]
    public void Up_reaches_every_ancestor_and_down_all_active_ones_below()
    {
        var top = new SceneObject("top");
        var middle = new SceneObject("middle", top.Transform);
        var low = new SceneObject("low", middle.Transform);
        var (a, b, c) = (top.Add<Catch>(), middle.Add<Catch>(), low.Add<Catch>());
        // A disabled component still gets messages; only an inactive object is left out on the way
        // down.
        b.Enabled = false;
        low.SendUp("OnReturn");
        Assert.Equal(("plain ", "plain ", "plain "), (a.Trace, b.Trace, c.Trace));
        low.SetActive(false);
        top.SendDown("OnReturn");
        Assert.Equal(("plain plain ", "plain plain ", "plain "), (a.Trace, b.Trace, c.Trace));
    }

    [Fact]
    public void Delayed_calls_run_while_off_queue_apart_and_end_with_the_component()
    {
        var o = new SceneObject("o");
        o.SetActive(false);
        var c = o.Add<Catch>();
        c.CallLater("OnReturn", 0.15f);
        // The second call does not replace the first: they fall due in the second and the third
        // tick.
        c.CallLater("OnReturn", 0.25f);
        Tick();
        Assert.True(c.Trace == "" && c.IsCallPending("OnReturn"));
        Tick(2);
        Assert.Equal("plain plain ", c.Trace);
        Assert.False(c.IsCallPending("OnReturn"));
        c.CallLater("OnReturn", 0.1f);
        // Drops the pending call together with its component, so the trace stays as it was.
        Scenes.DestroyNow(o);
        Tick(3);
        Assert.Equal("plain plain ", c.Trace);
    }

    [Fact]
    public void A_repeated_call_runs_once_a_frame_and_can_cancel_itself()
    {
        var c = new SceneObject("o").Add<Catch>();
        c.CallEvery("Again", 0, 0.01f);
        Tick();
        Assert.Equal("again ", c.Trace);
        // Ten intervals fit into one tick, yet the call runs once in each until it cancels itself.
        Tick(10);
        Assert.Equal("again again again ", c.Trace);
        // Game time stands still at scale 0, so the delay does not run out.
        FrameTime.Scale = 0;
        c.CallLater("OnReturn", 0.01f);
        Tick(5);
        Assert.True(c.IsCallPending("OnReturn"));
    }
}
