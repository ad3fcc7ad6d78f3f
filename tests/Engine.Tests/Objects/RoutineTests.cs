/*
 * Checks routines, which are C# iterators that the engine resumes according to what they yield.
 * RunRoutine runs the first step at once, and later steps come with Tick. Runner writes its
 * progress into a trace, so the order between routines and the frame in which they go on can be
 * compared as text.
 */
using System.Collections;
using Xunit;

namespace Engine.Tests.Objects;

public class RoutineTests : EngineTest
{
    private sealed class Runner : Component
    {
        public string Trace = "";

        public IEnumerator Outer()
        {
            Trace += "o1 ";
            yield return Inner();
            Trace += "o2 ";
        }

        public IEnumerator Wait(Wait wait, string then)
        {
            try
            {
                yield return wait;
                Trace += then;
            }
            finally
            {
                // Runs both when the routine ends by itself and when it is stopped, so a lone ". "
                // marks one that was cut short.
                Trace += ". ";
            }
        }

        public IEnumerator Steps()
        {
            for (var i = 1; ; i++)
            {
                Trace += i + " ";
                yield return null;
            }
        }

        public IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        private IEnumerator Inner()
        {
            Trace += "i1 ";
            yield return null;
            Trace += "i2 ";
        }
    }

    private readonly Runner _runner;

    public RoutineTests() => _runner = new SceneObject("o").Add<Runner>();

    [Fact]
    public void The_first_step_runs_at_once_and_an_inner_end_goes_on_in_the_same_frame()
    {
        _runner.RunRoutine(_runner.Outer());
        Assert.Equal("o1 i1 ", _runner.Trace);
        // The inner routine ends in this tick, and the outer one goes on in it without waiting for
        // another frame.
        Tick();
        Assert.Equal("o1 i1 i2 o2 ", _runner.Trace);
    }

    [Fact]
    public void Waits_follow_game_time_real_time_the_frame_end_and_other_routines()
    {
        FrameTime.Scale = 0.5f;
        _runner.RunRoutine(_runner.Wait(new WaitSeconds(0.14f), "game"));
        var real = _runner.RunRoutine(_runner.Wait(new WaitRealSeconds(0.14f), "real"));
        // A running routine can itself be waited for, and its end is noticed in the same frame.
        _runner.RunRoutine(_runner.Wait(real!, "after"));
        _runner.RunRoutine(_runner.Wait(new WaitFrameEnd(), "end"));
        // A tick is 0.1 s of real time and 0.05 s of game time. Real waiting of 0.14 s is over in
        // the second tick, at 0.2, and game waiting in the third, at 0.15.
        Tick();
        Assert.Equal("end. ", _runner.Trace);
        Tick();
        Assert.Equal("end. real. after. ", _runner.Trace);
        Tick();
        Assert.Equal("end. real. after. game. ", _runner.Trace);
    }

    [Fact]
    public void Stopping_runs_what_must_be_cleaned_up()
    {
        var one = _runner.RunRoutine(_runner.Wait(new WaitSeconds(9), "never"));
        _runner.RunRoutine(_runner.Wait(new WaitSeconds(9), "never"));
        // The finally block runs inside this call and not at the next frame.
        _runner.StopRoutine(one);
        Assert.Equal(". ", _runner.Trace);
        // Finds the other routine by its method's name, although it was started from an iterator.
        _runner.StopRoutines("Wait");
        Assert.Equal(". . ", _runner.Trace);
        _runner.RunRoutine("Steps");
        _runner.StopRoutines("Steps");
        Tick(2);
        Assert.Equal(". . 1 ", _runner.Trace);
    }

    [Fact]
    public void Switching_the_object_off_ends_them_disabling_the_component_does_not()
    {
        _runner.RunRoutine(_runner.Steps());
        _runner.Enabled = false;
        Tick();
        Assert.Equal("1 2 ", _runner.Trace);
        _runner.Owner.SetActive(false);
        // Switching on again does not bring the ended routine back, so no "3" follows.
        _runner.Owner.SetActive(true);
        Tick();
        Assert.Equal("1 2 ", _runner.Trace);
        _runner.Owner.SetActive(false);
        // On an inactive object nothing is started: the result is null and one message is logged.
        Assert.Null(_runner.RunRoutine(_runner.Steps()));
        Assert.Single(Logs);
    }

    [Fact]
    public void A_failure_ends_the_chain_and_can_be_read()
    {
        // The waiting routine takes the failure as an end like any other and goes on; the
        // exception stays with the routine that threw it.
        var outer = _runner.RunRoutine(_runner.Wait(_runner.RunRoutine(_runner.Fails())!, "went on"));
        var failed = _runner.RunRoutine(_runner.Fails());
        Tick(2);
        Assert.True(failed!.Ended && failed.Failure is InvalidOperationException && outer!.Ended);
        Assert.Equal("went on. ", _runner.Trace);
        Assert.Equal(2, Logs.Count);
    }
}
