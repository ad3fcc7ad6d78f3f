/*
 * Stress-tests the order in which component hooks are called while the hooks themselves upset the
 * scene. Restless tracks its own stage of life in four flags; its hooks check them through Expect,
 * and most then call Stir, which now and then switches, moves, copies, creates or destroys
 * something at random. The test feeds in new objects for 400 frames and finally reads the static
 * Broken and Hooks. As these and Random are shared by all instances, they are reset before each
 * seed.
 */
using Xunit;

namespace Engine.Tests.Objects;

/// <summary>
/// Objects that switch, move, copy and destroy each other from within their hooks must still live by the rules.
/// </summary>
public class UpheavalTests : EngineTest
{
    private sealed class Restless : Component
    {
        public static Random Random = new(1);
        public static readonly List<string> Broken = [];
        public static int Hooks;
        private bool _created;
        private bool _on;
        private bool _started;
        private bool _ended;

        protected override void OnCreated()
        {
            Expect(!_created && !_ended, "created");
            // The flag is set before Stir, here and in the other hooks, because Stir may set off
            // further hooks of this same component before it returns.
            _created = true;
            Stir();
        }

        protected override void OnSwitchedOn()
        {
            Expect(_created && !_on && !_ended, "on");
            _on = true;
            Stir();
        }

        protected override void OnFirstFrame()
        {
            Expect(_on && !_started, "first frame");
            _started = true;
            Stir();
        }

        protected override void OnEveryFrame()
        {
            // Something stirred earlier in the same frame may have switched this component or a
            // parent off; it must then get no frame call.
            Expect(_on && _started && Enabled && Owner.ActiveInScene, "frame");
            Stir();
        }

        protected override void OnAfterFrame() => Expect(_on && _started, "after frame");

        protected override void OnSwitchedOff()
        {
            Expect(_on, "off");
            _on = false;
            Stir();
        }

        protected override void OnDestroyed()
        {
            // A component that is on has to be switched off before it is destroyed, so _on must
            // already be false.
            Expect(_created && !_on && !_ended, "destroyed");
            _ended = true;
        }

        private static void Expect(bool right, string hook)
        {
            Hooks++;
            if (!right)
            {
                Broken.Add(hook);
            }
        }

        private void Stir()
        {
            // Only about one call in four acts.
            if (Random.Next(4) != 0)
            {
                return;
            }
            var all = Scenes.TopLevel;
            var other = all[Random.Next(all.Count)];
            // Walks down from a random top-level object, going one level deeper with a chance of
            // two in three, so nested objects are hit too.
            while (other.Transform.ChildCount > 0 && Random.Next(3) != 0)
            {
                other = other.Transform.Child(Random.Next(other.Transform.ChildCount)).Owner;
            }
            switch (Random.Next(9))
            {
                case 0: other.SetActive(!other.Active); break;
                case 1: Owner.SetActive(false); break;
                case 2: Enabled = !Enabled; break;
                case 3: Scenes.Destroy(other); break;
                case 4: Scenes.Destroy(this); break;
                case 5: other.Add<Restless>(); break;
                // The target may be this very object or one above it; such a move is refused with
                // a "below itself" log line, which the test filters out.
                case 6: other.Transform.SetParent(Random.Next(2) == 0 ? null : Transform); break;
                // From 60 top-level objects on, the guard fails and the default case runs instead,
                // so copies of whole trees cannot pile up without end.
                case 7 when all.Count < 60: Scenes.Copy(other, Random.Next(2) == 0 ? null : Transform); break;
                default: new SceneObject("new", Random.Next(2) == 0 ? null : Transform).Add<Restless>(); break;
            }
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Every_component_keeps_to_its_order_of_life(int seed)
    {
        Restless.Random = new Random(seed);
        Restless.Broken.Clear();
        Restless.Hooks = 0;
        for (var frame = 0; frame < 400; frame++)
        {
            for (var i = 0; i < 5; i++)
            {
                new SceneObject("o").Add<Restless>();
            }
            // Wakes what was switched off, or the scene would slowly fall silent. The copy is
            // needed because SetActive runs hooks that can change the list of top-level objects.
            foreach (var top in Scenes.TopLevel.ToArray())
            {
                top.SetActive(true);
            }
            foreach (var top in Scenes.TopLevel.Skip(100))
            {
                Scenes.Destroy(top);
            }
            Tick(1, 0.02f);
        }
        Assert.Empty(Restless.Broken.Distinct());
        // Guards against an empty success: without enough hook calls, an unbroken order would
        // prove little.
        Assert.True(Restless.Hooks > 10_000, $"{Restless.Hooks}");
        Assert.Empty(Logs.Where(l => !l.Contains("below itself")).Distinct());
        GameLoop.Quit();
        Assert.Empty(Scenes.TopLevel);
    }
}
