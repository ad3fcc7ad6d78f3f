using Engine;
using Widgets;
using Xunit;

namespace Workshop.Tests.layouts;

/// <summary>The content's own layouts, drawn as the game draws them.</summary>
public class PreviewTests
{
    [Fact]
    public void A_window_is_drawn_without_a_display()
    {
        using var stage = new LayoutStage(WidgetAssets.BuiltIn);
        var root = new TemplateNode("Window") { Layer = Layers.NewUI };
        root.Add(nameof(UIScreenRoot));
        root.Add(nameof(UIDrawPanel)).Set("depth", 1);
        var list = root.Add(new TemplateNode("List") { Layer = Layers.NewUI });
        list.Add(nameof(UIDrawPanel)).Set("clipKind", UIDrawPanel.Clip.Soft)
            .Set("clipArea", new System.Numerics.Vector4(0, 0, 100, 100)).Set("softEdge", new System.Numerics.Vector2(20));
        list.Add(new TemplateNode("Red") { Layer = Layers.NewUI }).Add(nameof(UIFill)).Set("width", 300).Set("height", 60)
            .Set("color", Color.Red);
        stage.Open(root);
        stage.Settle(0.1f);

        var picture = Texture.FromFile(stage.TakePicture());
        Color32 At(int x, int y) => picture.Pixels[(320 - y) * picture.Width + 568 + x];
        Assert.Equal(new Color32(255, 0, 0), At(0, 0));
        Assert.InRange(At(40, 0).R, 120, 180);
        Assert.True(At(60, 0).R < 60 && At(0, 40).R < 60);
        Assert.Empty(stage.Logs);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_window_that_goes_fades_away_with_its_lists(bool destroyed)
    {
        using var stage = new LayoutStage(WidgetAssets.BuiltIn);
        var (shared, sources) = (LayoutFiles.ReadShared(), new LayoutSources());
        var root = LayoutReader.Read("a", """<window><panel clip="100,100"><fill size="80,80" tint="ff0000"/></panel></window>""",
            shared, sources, [])!;
        var window = stage.Open(LayoutCompiler.Compile("a", root, shared, sources, new LayoutOptions(), []));
        stage.Settle(0.1f);

        if (destroyed)
        {
            Scenes.DestroyNow(window);
        }
        else
        {
            window.SetActive(false);
        }

        Assert.InRange(RedAfter(0.1f), 120, 180);
        Assert.True(RedAfter(0.05f) < 60);
        Assert.Empty(UIDrawPanel.All);
        Assert.Empty(stage.Logs);

        byte RedAfter(float seconds)
        {
            GameLoop.Tick(seconds);
            return Texture.FromFile(stage.TakePicture()).Pixels[320 * 1136 + 568].R;
        }
    }

    [Fact]
    public void Editors_get_a_schema_with_the_shared_pieces()
    {
        var schema = LayoutSchema.Write(LayoutFiles.ReadShared());
        Assert.Contains("<xs:element name=\"dialog-frame\">", schema, StringComparison.Ordinal);
        Assert.Contains("<xs:enumeration value=\"bottomleft\" />", schema, StringComparison.Ordinal);
    }
}
