/*
 * Checks changes of scene, built from registered code or from template data. LoadAsync only asks
 * for the change, and Ticks carry it out. The handlers and sources set on Scenes are shared by the
 * whole process, so the tests take them away again.
 */
using Xunit;

namespace Engine.Tests.Objects;

public class SceneTests : EngineTest
{
    private sealed class First : Component
    {
        public static int Ran;

        protected override void OnFirstFrame() => Ran++;
    }

    [Fact]
    public void A_switch_ends_what_is_not_kept_and_reports_before_any_first_frame()
    {
        // A static count outlives a test, so it is reset first.
        First.Ran = 0;
        Scenes.Register("city", static () => new SceneObject("InitObject").Add<First>());
        var (kept, old) = (new SceneObject("kept"), new SceneObject("old"));
        Scenes.Keep(kept);
        // Turns the new object off from Loaded; Ran stays 0 only if this comes before its first
        // frame.
        void SwitchOff(string scene) => Scenes.Find("InitObject")!.SetActive(false);
        Scenes.Loaded += SwitchOff;
        var load = Scenes.LoadAsync("city");
        var progress = 0f;
        while (!load.Over)
        {
            // The old scene lives on while loading, and progress does not go back.
            Assert.True(load.Progress >= progress && old != null);
            progress = load.Progress;
            Tick();
        }
        Scenes.Loaded -= SwitchOff;
        Assert.True(old == null && kept != null && load.Succeeded);
        Assert.Equal(("city", 0), (Scenes.Current, First.Ran));
    }

    [Fact]
    public void A_scene_from_data_puts_its_objects_at_the_top()
    {
        var root = new TemplateNode("country");
        root.Add(new TemplateNode("ground"));
        root.Add(new TemplateNode("air")).Add("SceneSettings").Set("Fog", true).Set("FogEnd", 80f);
        // Returning null makes "nowhere" fail with one log entry, while "country" stays loaded.
        Scenes.Source = name => name == "country" ? new Template(root) : null;
        Scenes.LoadAsync("country");
        var missing = Scenes.LoadAsync("nowhere");
        Tick(9);
        Scenes.Source = null;
        // The root node does not become a parent of "ground", and the settings component has set
        // Scenes.Look.
        Assert.True(Scenes.Find("ground")!.Transform.Parent == null && Scenes.Look.Fog && Scenes.Look.FogEnd == 80);
        Assert.True(missing.Over && !missing.Succeeded && Logs.Count == 1);
    }
}
