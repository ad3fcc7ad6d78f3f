/*
 * Pins down the life of objects and components: when each hook runs, in what order, and what is
 * left after the end. Probe writes its hooks into a trace, and Take hands the trace out and
 * empties it, so an assertion sees just what happened since the last one. The other components act
 * inside a hook, by throwing, creating, moving or switching objects, to check that the engine's
 * passes survive changes made while they run.
 */
using Xunit;

namespace Engine.Tests.Objects;

public class LifeTests : EngineTest
{
    private sealed class Probe : Component
    {
        public string Trace = "";
        public int Param;

        protected override void OnCreated() => Add("created");
        protected override void OnSwitchedOn() => Add("on");
        /// <summary>
        /// Param is written out to show which value it had by the first frame.
        /// </summary>
        protected override void OnFirstFrame() => Add("first" + Param);
        protected override void OnEveryFrame() => Add("frame");
        protected override void OnAfterFrame() => Add("after");
        protected override void OnSwitchedOff() => Add("off");
        protected override void OnDestroyed() => Add("destroyed");

        public string Take()
        {
            var trace = Trace;
            Trace = "";
            return trace;
        }

        private void Add(string what) => Trace += (Trace.Length > 0 ? " " : "") + what;
    }

    /// <summary>Looks below itself when created, and takes its first child away.</summary>
    private sealed class Searcher : Component
    {
        public int Found;

        protected override void OnCreated()
        {
            Found = Owner.GetAllBelow<Probe>().Length;
            Transform.Child(0).SetParent(null);
        }
    }

    private sealed class Thrower : Component
    {
        protected override void OnEveryFrame() => throw new InvalidOperationException("broken");
    }

    private sealed class Spawner : Component
    {
        public Probe? Made;

        protected override void OnEveryFrame() => Made ??= new SceneObject("made").Add<Probe>();
    }

    private sealed class Toggler : Component
    {
        /// <summary>
        /// Switches the object off in the middle of its own activation.
        /// </summary>
        protected override void OnSwitchedOn() => Owner.SetActive(false);
    }

    [Fact]
    public void A_parent_finds_its_children_active_when_it_is_created()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        var searcher = parent.Add<Searcher>();
        Probe[] probes =
            [new SceneObject("a", parent.Transform).Add<Probe>(), new SceneObject("b", parent.Transform).Add<Probe>()];
        // Both probes are found from the parent's OnCreated, which then moves the first one to the
        // top. Changing the children during activation must neither skip a probe nor create one
        // twice.
        parent.SetActive(true);
        Assert.Equal(2, searcher.Found);
        Assert.All(probes, probe => Assert.Equal("created on", probe.Take()));
    }

    [Fact]
    public void Creation_runs_in_the_making_call_and_the_first_frame_sees_what_is_set_after_it()
    {
        var probe = new SceneObject("a").Add<Probe>();
        Assert.Equal("created on", probe.Take());
        // Creation and switching on have already run inside Add, but the first frame waits for
        // Tick and so sees the 7.
        probe.Param = 7;
        Tick();
        Assert.Equal("first7 frame after", probe.Take());
    }

    [Fact]
    public void An_inactive_object_is_created_at_first_activation_and_never_twice()
    {
        var o = new SceneObject("a");
        o.SetActive(false);
        var probe = o.Add<Probe>();
        Tick();
        Assert.Equal("", probe.Take());
        o.SetActive(true);
        Tick();
        Assert.Equal("created on first0 frame after", probe.Take());
        // Going off and on again repeats the switching hooks, but neither creation nor the first
        // frame.
        o.SetActive(false);
        o.SetActive(true);
        Tick();
        Assert.Equal("off on frame after", probe.Take());
    }

    [Fact]
    public void Disabling_a_component_leaves_creation_but_nothing_else()
    {
        var o = new SceneObject("a");
        o.SetActive(false);
        var probe = o.Add<Probe>();
        probe.Enabled = false;
        // Activation creates a disabled component as well, but it gets no switching on, no first
        // frame and no passes.
        o.SetActive(true);
        Tick();
        Assert.Equal("created", probe.Take());
    }

    [Fact]
    public void A_destroyed_object_lives_to_the_end_of_the_frame_and_then_equals_null()
    {
        var o = new SceneObject("a");
        var child = new SceneObject("b", o.Transform);
        var probe = child.Add<Probe>();
        Tick();
        probe.Take();
        Scenes.Destroy(child);
        // A second request changes nothing: the trace below has one "off" and one "destroyed".
        Scenes.Destroy(child);
        // Until the frame ends the child still counts, can be found and does not equal null.
        Assert.True(child != null && o.Transform.ChildCount == 1 && Scenes.Find("b") == child);
        Tick();
        Assert.Equal("frame after off destroyed", probe.Take());
        // The C# object is still there, so its members can be called, but == reports it as null
        // once it has ended.
        Assert.True(child == null && probe == null && child!.Transform == null && o.Transform.ChildCount == 0);
        Assert.Equal("null", child.ToString());
        // The ?. operator looks at the reference and not at ==, so OrNull is needed to turn an
        // ended object into a real null.
        Assert.Null(child.OrNull()?.Name);
    }

    [Fact]
    public void An_object_that_was_never_active_ends_without_a_word()
    {
        var o = new SceneObject("a");
        o.SetActive(false);
        var probe = o.Add<Probe>();
        // Without a creation there is nothing to undo, so neither "off" nor "destroyed" is traced.
        Scenes.DestroyNow(o);
        Assert.Equal("", probe.Trace);
    }

    [Fact]
    public void What_a_hook_throws_is_logged_and_the_frame_goes_on()
    {
        new SceneObject("a").Add<Thrower>();
        var probe = new SceneObject("b").Add<Probe>();
        Tick(2);
        Assert.Equal("created on first0 frame after frame after", probe.Trace);
        // One log entry a frame shows that the thrower keeps its place in the pass after failing.
        Assert.Equal(2, Logs.Count(l => l.Contains("broken")));
    }

    [Fact]
    public void A_component_made_in_a_pass_has_its_first_frame_before_it_is_drawn_but_joins_the_pass_later()
    {
        var spawner = new SceneObject("a").Add<Spawner>();
        Tick();
        // "frame" is missing because the probe was made while that pass was running; the first
        // frame and the later pass still reach it in the same tick.
        Assert.Equal("created on first0 after", spawner.Made!.Take());
        Tick();
        Assert.Equal("frame after", spawner.Made.Take());
    }

    [Fact]
    public void Hooks_may_switch_their_own_object()
    {
        var o = new SceneObject("a");
        o.SetActive(false);
        o.Add<Toggler>();
        // Added after the Toggler, so the object is already off again when its turn comes, and it
        // is not created.
        var probe = o.Add<Probe>();
        o.SetActive(true);
        Tick();
        Assert.False(o.ActiveInScene);
        Assert.Equal("", probe.Trace);
    }

    [Fact]
    public void Passes_keep_the_order_of_first_switching_on()
    {
        var order = new List<string>();
        var a = new SceneObject("a").Add<Ordered>();
        var b = new SceneObject("b").Add<Ordered>();
        a.Order = b.Order = order;
        // It was switched on once inside Add, before b, and that place is kept although b alone
        // runs in the first tick.
        a.Enabled = false;
        Tick();
        a.Enabled = true;
        // Drops what the first tick wrote, so only the order after switching on again is compared.
        order.Clear();
        Tick();
        Assert.Equal(["a", "b"], order);
    }

    private sealed class Ordered : Component
    {
        public List<string> Order = [];

        protected override void OnEveryFrame() => Order.Add(Owner.Name);
    }
}
