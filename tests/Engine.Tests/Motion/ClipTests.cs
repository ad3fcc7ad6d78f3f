/*
 * Plays short made-up clips through ClipPlayer and StatePlayer and reads the result from the
 * object's x position, a component property and a trace of marks. Slide builds the clips: they
 * last one second and move in a straight line, so with ticks of 0.1 s the expected x is the target
 * times the fraction played. The constructor sets up a fresh object with the clips "go" and "run"
 * before each test, as xUnit makes a new instance for each.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Motion;

public class ClipTests : EngineTest
{
    private sealed class Marked : Component
    {
        public float r { get; set; }
        public string Trace = "";

        /// <summary>
        /// A mark reaches both the method it names and OnClipMark, in that order, which gives
        /// "method Throw " for one mark.
        /// </summary>
        internal void Throw() => Trace += "method ";
        protected override void OnClipMark(string text) => Trace += text + " ";
    }

    /// <summary>
    /// The empty path means the player's own object, and "Marked.r" names a component and its
    /// property. The mark at 0.55 lies between two ticks, so it is passed in the sixth.
    /// </summary>
    private static PoseClip Slide(string name, float to, bool loop = false) => new(name, 1)
    {
        Loop = loop,
        Tracks =
            [new PoseTrack("", "position", [new PoseKey(0, default), new PoseKey(1, new Vector4(to, 0, 0, 0))]), new PoseTrack("",
                "Marked.r", [new PoseKey(0, default), new PoseKey(1, Vector4.One)])],
        Marks = [new ClipMark(0.55f, "Throw")],
    };

    private readonly Marked _marked;
    private readonly ClipPlayer _player;

    public ClipTests()
    {
        _marked = new SceneObject("o").Add<Marked>();
        _player = _marked.Owner.Add<ClipPlayer>();
        _player.AddClip(Slide("go", 10), "go");
        _player.AddClip(Slide("run", 20, true), "run");
    }

    private float X => _marked.Transform.LocalPosition.X;

    [Fact]
    public void A_clip_moves_what_it_names_passes_its_marks_and_ends()
    {
        Assert.True(_player.Play("go") && !_player.Play("nothing"));
        Tick(5);
        Assert.Equal((5, 0.5f, ""), (X, _marked.r, _marked.Trace));
        Tick();
        Assert.Equal("method Throw ", _marked.Trace);
        // This runs to 1.1 s, past the end: the clip stops but leaves its last pose, and playing
        // it again starts from zero.
        Tick(5);
        Assert.Equal((10, 1f, false), (X, _player["go"]!.NormalizedTime, _player.IsPlaying()));
        _player.Play("go");
        Tick();
        Assert.Equal(1, X, 3);
    }

    [Fact]
    public void Loops_keep_counting_and_a_disabled_state_holds_its_pose()
    {
        _player.Play("run");
        Tick(25);
        Assert.Equal(2.5f, _player["run"]!.NormalizedTime, 3);
        Assert.Equal(10, X, 2);
        // Marks at 0.55 and 1.55 were passed, with two words each, and each word ends in a space.
        Assert.Equal(4, _marked.Trace.Split(' ').Length - 1);
        _player["run"]!.Enabled = false;
        Tick(5);
        Assert.Equal(10, X, 2);
    }

    [Fact]
    public void Backwards_from_the_end()
    {
        var state = _player["go"]!;
        _player.Stop();
        (state.Speed, state.Time) = (-2, state.Length);
        _player.Play("go");
        Tick();
        Assert.Equal(8, X, 3);
        Tick(5);
        Assert.Equal((0, 0), (X, state.Time));
    }

    [Fact]
    public void Fading_mixes_and_a_queued_clip_follows()
    {
        // At this speed "go" stays near x = 0, so the mix shows the weight of "run".
        _player["go"]!.Speed = 0.001f;
        _player.Play("go");
        Tick();
        _player.CrossFade("run", 0.4f);
        Tick(2);
        // Halfway through the fade "run" stands at 0.2 * 20 = 4, and half of that is 2.
        Assert.Equal(2, X, 1);
        Tick(3);
        Assert.Equal(10, X, 1);
        _player["go"]!.Speed = 1;
        _player.Play("go");
        _player.Queue("run");
        Tick(12);
        Assert.True(_player.IsPlaying("run"));
    }

    [Fact]
    public void A_state_machine_follows_its_ways()
    {
        var player = new SceneObject("camera").Add<StatePlayer>();
        player.Owner.Add<Marked>();
        player.Machine = new StateMachine(
            [new MachineState("idle", null), new MachineState("fly", Slide("fly", 8)),
                new MachineState("stay", Slide("stay", 4, true)), new MachineState("shown", Slide("shown", 8))],
            new MachineWay("idle", "fly", "Start"), new MachineWay("fly", "stay"));
        player.Trigger("Other");
        Assert.Equal("idle", player.Current);
        player.Trigger("Start");
        Tick(5);
        Assert.Equal(("fly", 4f), (player.Current, player.Transform.LocalPosition.X));
        Assert.Equal(0.5f, player.NormalizedTime(0), 3);
        Tick(6);
        Assert.Equal("stay", player.Current);
        player.Play("shown", 0, 2);
        // Advance poses the object at once, without a Tick; "shown" does not loop, so it holds its
        // end at 8.
        player.Advance(2);
        Assert.Equal(8, player.Transform.LocalPosition.X);
        player.Play("nowhere");
        Assert.Single(Logs);
    }

    [Fact]
    public void A_clip_that_starts_late_in_a_frame_shows_before_drawing()
    {
        var late = new SceneObject("late").Add<Late>();
        // A slide to 0 has x at 0 at any time, so Seen tells whether a pose was applied: 50 would
        // mean it was not, and -1 that nothing was drawn.
        late.Clip = Slide("in", 0);
        late.Transform.LocalPosition = new Vector3(50, 0, 0);
        Tick();
        Assert.Equal(0, late.Seen);
    }

    private sealed class Late : Component
    {
        public PoseClip? Clip;
        public float Seen = -1;

        protected override void OnFirstFrame() => CallLater(nameof(Begin), 0);

        internal void Begin()
        {
            var player = Owner.Add<ClipPlayer>();
            player.Default = Clip;
            player.Play();
        }

        protected override void OnDrawOverlay() => Seen = Transform.LocalPosition.X;
    }

    [Fact]
    public void Curves_pass_their_keys()
    {
        var curve = new ValueCurve(new CurveKey(0, 0), new CurveKey(1, 10), new CurveKey(2, 0)) { Ends = CurveEnd.Loop };
        // With looping ends 2.5 wraps to 0.5 on this curve of length 2.
        Assert.Equal((0, 5, 10, 5), (curve.Evaluate(0), curve.Evaluate(0.5f), curve.Evaluate(1), curve.Evaluate(2.5f)));
        Assert.Equal(0.25f, ValueCurve.Line(0, 0, 1, 1).Evaluate(0.25f), 5);
    }
}
