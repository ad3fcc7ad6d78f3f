using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class PanelTests : WidgetTest
{
    private UIDrawPanel Inner(SceneObject parent, int depth)
    {
        var panel = Make<UIDrawPanel>(parent, "panel");
        panel.depth = depth;
        return panel;
    }

    [Fact]
    public void Panels_are_ordered_by_their_whole_chain()
    {
        Panel.depth = 3;
        var child = Inner(Screen, 5);
        Assert.Equal(0.3f, Panel.mRealDepth, 5);
        Assert.Equal(0.35f, child.mRealDepth, 5);

        // A window that rises takes its lists along, above the window that was over it.
        var other = new SceneObject("Other").Add<UIDrawPanel>();
        other.depth = 4;
        Assert.True(UIDrawPanel.CompareRealDepth(other, child) > 0);
        Panel.depth = 5;
        Assert.Equal([other, Panel, child], UIDrawPanel.All);
    }

    [Fact]
    public void Widgets_are_drawn_by_depth_and_then_by_the_hierarchy()
    {
        var first = Make<UIFill>(Screen, "first");
        var second = Make<UIFill>(Screen, "second");
        var below = Make<UIFill>(first.Owner, "below");
        Assert.Equal([first, below, second], Panel.widgets);

        first.depth = 1;
        Assert.Equal([below, second, first], Panel.widgets);

        second.Owner.SetActive(false);
        Assert.Equal([below, first], Panel.widgets);

        // Another parent, another panel.
        var inner = Inner(Screen, 1);
        first.Transform.SetParent(inner.Transform, false);
        Assert.Equal([first, below], inner.widgets.Reverse());
        Assert.Empty(Panel.widgets);
    }

    /// <summary>An icon is made on its own, and finds its row hidden or shown.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_made_apart_is_drawn_among_the_widgets_of_its_new_place(bool shown)
    {
        var icon = new SceneObject("icon").Add<UIFill>();
        Assert.NotSame(Panel, icon.panel);
        var row = Make<UIFill>(Screen, "row");
        var tick = Make<UIFill>(row.Owner, "tick");
        tick.depth = 1;
        row.Owner.SetActive(shown);
        icon.Transform.SetParent(row.Transform, false);
        row.Owner.SetActive(true);
        Assert.Equal([row, icon, tick], Panel.widgets);
    }

    /// <summary>A window's script runs before the widgets below it, but its panel has seen them already.</summary>
    [Fact]
    public void A_widget_that_is_hidden_before_it_first_runs_is_drawn_once_it_is_shown()
    {
        var window = new SceneObject("window");
        window.SetActive(false);
        window.Add<UIDrawPanel>();
        var script = window.Add<Hider>();
        script.Late = Make<UIFill>(window, "late");
        window.SetActive(true);
        UIPanelPass.Run();

        script.Late.Owner.SetActive(true);
        Assert.Equal([script.Late], window.Get<UIDrawPanel>()!.widgets);
    }

    [Fact]
    public void A_grey_widget_gets_a_draw_call_of_its_own()
    {
        var widgets = Enumerable.Range(0, 3).Select(_ => Make<UIFill>(Screen)).ToArray();
        UIPanelPass.Run();
        Assert.Single(Panel.Batches);

        widgets[1].Greyed = true;
        UIPanelPass.Run();
        Assert.Equal([false, true, false], Panel.Batches.Select(call => call.isGrey));
        Assert.StartsWith("[WKit] ", Panel.Batches[0].OwnMaterial.Name, StringComparison.Ordinal);

        widgets[1].Greyed = false;
        UIPanelPass.Run();
        Assert.Single(Panel.Batches);

        Panel.Greyed = true;
        Assert.All(widgets, widget => Assert.True(widget.Greyed));
    }

    [Fact]
    public void An_effect_waits_until_its_card_has_faded_in()
    {
        var card = Make<UIGroup>(Screen);
        var sparkles = Make<MeshDrawable>(Make<UICustomWidget>(card.Owner).Owner);
        TweenFade.Begin(card.Owner, 0.2f, 1).from = 0;
        card.Alpha = 0;
        Tick(3);
        Assert.False(sparkles.Enabled);
        Tick(12);
        Assert.True(sparkles.Enabled);
    }

    [Fact]
    public void Models_are_drawn_between_the_widgets_by_depth()
    {
        foreach (var depth in new[] { 0, 5, 10 })
        {
            Make<UIFill>(Screen).depth = depth;
        }

        UICustomWidget Custom(int depth, int setters)
        {
            var custom = Make<UICustomWidget>(Screen, "fx");
            custom.depth = depth;
            for (var i = 0; i < setters; i++)
            {
                Make<Queues>(custom.Owner);
            }

            return custom;
        }

        var between = Custom(5, 2);
        var above = new[] { Custom(20, 0), Custom(20, 0) };
        var next = new SceneObject("Next").Add<UIDrawPanel>();
        next.depth = 9;
        Make<UIFill>(next.Owner);
        Tick(2);
        UIPanelPass.Run();

        // The widgets at 5 and 10 go together, above the model that stands right below them.
        Assert.Equal([3000, 3004], Panel.Batches.Select(call => call.renderQueue));
        Assert.Equal(3001, between.mRenderQueue);
        Assert.Equal(3, between.GetRenderQueueCount());
        Assert.Equal([3005, 3006], above.Select(custom => custom.mRenderQueue));
        Assert.Equal(3007, next.Batches[0].renderQueue);
    }

    [Fact]
    public void A_clipping_panel_hides_what_lies_outside()
    {
        var list = Inner(Screen, 1);
        list.ClipKind = UIDrawPanel.Clip.Soft;
        list.ClipArea = new Vector4(0, 0, 200, 100);
        var row = Make<UIFill>(list.Owner, "row", 0, 90);
        row.SetSize(100, 40);
        Assert.False(row.IsShown);

        // Scrolling moves the object and the region against each other.
        list.Transform.LocalPosition = new Vector3(0, -40, 0);
        list.ClipShift = new Vector2(0, 40);
        Assert.True(row.IsShown);

        row.Alpha = 0;
        Assert.False(row.IsShown);
    }

    [Theory]
    [InlineData("Unlit/Transparent Colored", 0, false, "Unlit/Transparent Colored")]
    [InlineData("Hidden/Unlit/Text 1", 0, false, "Unlit/Text")]
    [InlineData("Unlit/Text (SoftClip)", 0, false, "Unlit/Text")]
    [InlineData("GUI/Text Shader", 2, false, "Unlit/Text")]
    [InlineData("Unlit/Text", 0, true, "Unlit/Text")]
    [InlineData("Somebody's own", 1, false, "Unlit/Transparent Colored")]
    public void The_shader_suits_the_clipping(string name, int clips, bool texture, string expected) =>
        Assert.Equal(expected, PanelShaders.Choose(name, clips, texture)!.Name);

    [Fact]
    public void Alpha_goes_down_the_tree_and_colour_does_not()
    {
        var group = Make<UIFill>(Screen);
        var child = Make<UIFill>(group.Owner);
        group.color = new Color(1, 0, 0, 0.5f);
        child.Alpha = 0.5f;
        Panel.Alpha = 0.8f;
        Assert.Equal(0.2f, child.ShownAlpha, 3);
        Assert.Equal(new Color(1, 1, 1, 0.5f), child.color);
    }

    [Fact]
    public void A_new_pivot_leaves_the_widget_in_its_place()
    {
        var widget = Make<UIFill>(Screen, "w", 30, 10);
        widget.SetSize(80, 40);
        var before = widget.CornersInWorld;
        widget.pivot = UIWidget.Pivot.TopLeft;
        Assert.Equal(new Vector3(-10, 30, 0), widget.Transform.LocalPosition);
        Assert.All(before.Zip(widget.CornersInWorld), pair => Assert.Equal(0, Vector3.Distance(pair.First, pair.Second), 4));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_closed_window_fades_unless_a_loading_screen_hides_it(bool isHidden, int seen)
    {
        var graphics = new Counter();
        GameLoop.Use(graphics: graphics);
        Screen.Get<UIScreenRoot>()!.FadesOut = true;
        Make<UIFill>(Screen).SetSize(40, 40);
        Tick(2);
        Assert.Equal(1, graphics.Seen);

        Engine.Camera.SceneHidden = isHidden;
        Scenes.Destroy(Screen);
        Tick(2);
        Assert.Equal(seen, graphics.Seen);
    }

    [Fact]
    public void One_number_fades_or_darkens_a_branch()
    {
        var half = Make<UIFill>(Screen);
        half.color = new Color(1, 0, 0, 0.8f);
        var ctrl = half.Owner.Add<UIWidgetAlphaCtrl>();
        ctrl.m_bRawAlpha = true;
        ctrl.m_fAlpha = 0.5f;
        Tick();
        Assert.Equal(0.4f, half.Alpha, 4);
        ctrl.m_bRawAlpha = false;
        Tick();
        Assert.Equal(0.5f, half.Alpha, 4);
        Scenes.DestroyNow(ctrl);

        half.color = new Color(1, 0, 0, 0.8f);
        var dark = half.Owner.Add<UIWidgetColorCtrl>();
        dark.m_fColor = 0.5f;
        Tick();
        Assert.Equal(new Color(1, 0, 0, 0.8f), half.color);
        dark.InitUI();
        dark.m_bRawAlpha = true;
        Tick();
        Assert.Equal(new Color(0.5f, 0, 0, 0.4f), half.color);
        dark.InitUI();
        dark.m_bRawAlpha = false;
        Tick();
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), half.color);
    }

    private sealed class Queues : RenderQueueSetter
    {
        public override void SetRenderQueueImpl() { }

        public override void ResetData() { }
    }

    private sealed class Hider : Component
    {
        public UIFill Late = null!;

        protected override void OnCreated() => Late.Owner.SetActive(false);
    }

    private sealed class Counter : IGraphics
    {
        public int Seen { get; private set; }

        public string Name => "counter";

        public int MaxTextureSize => 4096;

        public bool Supports(Shader shader) => true;

        public void BeginFrame(int width, int height) => Seen = 0;

        public void Draw(CameraView view) => Seen += view.Items.Count;

        public void EndFrame()
        {
        }

        public void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into) => into.Clear();
    }
}
