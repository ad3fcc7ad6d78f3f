using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

/// <summary>A dialog with rows, as the client's screens are.</summary>
public sealed class SampleDialog : Component
{
    [Layout] public UILabel? m_message;
    [Layout] public SceneObject? m_confirmBtn;
    [Layout] public UILabel? m_confirmTxt;
    [Layout(Optional = true)] public SceneObject? m_maybe;
    [Layout] public UIGridBox? m_grid;
    [Layout] public SampleRow? m_row;
    [Layout] public UISprite[] m_stars = [];

    public int Taps;

    internal void OnConfirm() => Taps++;
}

public sealed class SampleRow : Component
{
    [Layout] public UILabel? m_name;
    [Layout] public SampleDialog? m_dialog;

    public int Clicks;

    internal void OnClick() => Clicks++;
}

public class LayoutTests : WidgetTest, ILayoutSources
{
    private const string Shared = """
        <shared>
          <style name="text" pt="20" color="f2e6c9"/>
          <style name="ask" like="text" align="center"/>
          <piece tag="button" with="key= t= face=Yellow w=170 h=62">
            <sprite s="Button_{face}" size="{w},{h}" tap="yes" press="zoom">
              <text part="label" style="ask" key="{key}" t="{t}" size="{w}-24,{h}/2"/>
            </sprite>
          </piece>
          <piece tag="gold-button" with="t= "><button t="{t}" w="200"/></piece>
          <piece tag="frame" with="w=520"><sprite s="Frame" size="{w},260"><slot/></sprite></piece>
        </shared>
        """;

    private const string Dialog = """
        <popup is="SampleDialog">
          <frame>
            <text id="m_message" style="ask" at="0,36" size="440,60" eg="Spend 50 diamonds?"/>
            <button id="m_confirmBtn" at="110,-58" t="Yes" label.id="m_confirmTxt" on="OnConfirm"/>
            <sprite id="m_stars[]" s="Star" at="-100,-58"/>
            <sprite id="m_stars[]" s="Star" at="-60,-58"/>
          </frame>
          <scroll size="200,300" at="-400,0" dir="down">
            <grid id="m_grid" cell="180,60" dir="down">
              <item id="m_row" is="SampleRow" tap="180,56" on="OnClick" eg="3"><text id="m_name" size="150,24" pt.en="14" eg="Row"/></item>
            </grid>
          </scroll>
        </popup>
        """;

    public LayoutSprite? FindSprite(string name) =>
        name is "Button_Yellow" or "Frame" or "Star" ? new LayoutSprite("Kit", new Vector2(40, 40), name == "Frame") : null;

    public Vector2? FindPicture(string path) => null;

    public string? FindText(string key, string language) => null;

    public string? FindLayout(string path) => null;

    public bool HasTemplate(string path) => false;

    public bool HasFont(string name) => false;

    public bool HasSound(string path) => false;

    private (TemplateNode? Made, LayoutNode? Root, List<string> Problems) Compile(string xml, bool examples = false)
    {
        var problems = new List<LayoutProblem>();
        var shared = LayoutShared.Read([("shared.ui.xml", Shared)]);
        var root = LayoutReader.Read("Dialog.ui.xml", xml, shared, this, problems);
        var made = root is null
            ? null
            : LayoutCompiler.Compile("Dialog", root, shared, this, new LayoutOptions(examples, examples ? "en" : null), problems);
        return (made, root, [.. shared.Problems.Concat(problems).Select(problem => problem.ToString())]);
    }

    [Fact]
    public void A_layout_becomes_a_window_with_all_its_fields()
    {
        var (made, _, problems) = Compile(Dialog);
        Assert.Empty(problems);

        // Through the bytes that the game loads.
        var template = (Template)AssetCodec.Read(AssetKind.Template, AssetCodec.Write(new Template(made!)).Bytes, (_, _) => null);
        var window = template.Make();
        var dialog = window.Get<SampleDialog>()!;
        Assert.Equal(440, dialog.m_message!.width);
        Assert.Equal("Yes", dialog.m_confirmTxt!.text);
        Assert.Same(dialog.m_confirmTxt.Transform.Parent, dialog.m_confirmBtn!.Transform);
        Assert.Equal(2, dialog.m_stars.Length);
        Assert.False(dialog.m_row!.Owner.Active);

        // A copied row keeps its window and has its own label.
        var row = UITree.Copy(dialog.m_grid!.Owner, dialog.m_row.Owner).Get<SampleRow>()!;
        row.Owner.SetActive(true);
        Assert.Same(dialog, row.m_dialog);
        Assert.NotSame(dialog.m_row.m_name, row.m_name);
        dialog.m_grid.Reposition();

        Tick();
        Assert.Null(UIFinger.Tap("m_confirmBtn"));
        Tick(2);
        Assert.Equal(1, dialog.Taps);
        Assert.Null(UIFinger.Tap("SampleRow[0].m_name"));
        Tick(2);
        Assert.Equal(1, row.Clicks);
        Assert.Contains("hidden", UIFinger.Tap(dialog.m_row.Owner), StringComparison.Ordinal);

        // Under a window that comes up, the button is out of reach.
        var cover = template.Make();
        cover.Get<UIDrawPanel>()!.depth = 5;
        Scenes.DestroyNow(cover.Get<SampleDialog>());
        Tick();
        Assert.StartsWith("m_confirmBtn lies under", UIFinger.Tap(dialog.m_confirmBtn), StringComparison.Ordinal);
    }

    [Fact]
    public void Pieces_take_parameters_parts_and_contents()
    {
        var (_, root, problems) =
            Compile("""<piece><frame w="300"><gold-button t="Go" at="10,5" label.color="ff0000"/></frame></piece>""");
        Assert.Empty(problems);
        var button = root!.All.Single(node => node["s"] == "Button_Yellow");
        Assert.Equal(new Vector2(200, 62), button.Size);
        Assert.Equal(new Vector2(10, 5), button.Position);
        var label = button.Children.Single();
        Assert.Equal(("Go", "ff0000", new Vector2(176, 31)), (label["t"], label["color"], label.Size));
    }

    [Fact]
    public void Previews_show_examples_and_the_game_does_not()
    {
        const string Xml =
            """<piece><eg><sprite s="Star"/></eg><grid cell="10,10"><item eg="4"><text eg="Name" t=""/></item></grid></piece>""";
        int Count(TemplateNode node) => 1 + node.Children.Sum(Count);
        Assert.Equal(4, Count(Compile(Xml).Made!));
        Assert.Equal(12, Count(Compile(Xml, true).Made!));
    }

    [Theory]
    [InlineData("<style name='a' colour='ffffff'/>", "<style> has no attribute 'colour'")]
    [InlineData("<style name='a' like='b'/>", "no style 'b'")]
    [InlineData("<style name='a' align='centre'/>", "align=\"centre\": only start, center, right")]
    [InlineData("<anim name='a'><key at='0' alfa='0'/></anim>", "<key> has no attribute 'alfa'")]
    public void Faults_in_shared_styles_and_clips_are_found(string xml, string expected) =>
        Assert.Equal("shared.ui.xml(1): " + expected,
            Assert.Single(LayoutShared.Read([("shared.ui.xml", $"<shared>{xml}</shared>")]).Problems).ToString());

    [Theory]
    [InlineData("<popup><text id=\"m_mesage\"/></popup>", "(1): id 'm_mesage': no component stands above")]
    [InlineData("<popup is=\"SampleRow\">\n<text id=\"m_nam\"/></popup>", "(2): id 'm_nam' names no layout field of SampleRow")]
    [InlineData("<popup is=\"SampleRow\"/>", "(1): SampleRow.m_name (UILabel) is not bound")]
    [InlineData("<popup is=\"SampleRow\"><box id=\"m_name\"/></popup>", "(1): SampleRow.m_name needs a UILabel, <box> has none")]
    [InlineData("<popup is=\"Nobody\"/>", "(1): no component class 'Nobody'")]
    [InlineData("<popup>\n\n<sprite s=\"Gren\"/></popup>", "(3): no sprite 'Gren' in any atlas")]
    [InlineData("<popup><button key=\"Dialog_Cancle\"/></popup>", "(1): no text with the key 'Dialog_Cancle'")]
    [InlineData("<popup><box colour=\"red\"/></popup>", "(1): <box> has no attribute 'colour'")]
    [InlineData("<popup><boxx/></popup>", "(1): unknown element <boxx>")]
    [InlineData("<popup><box tap=\"9,9\" on=\"OnFoo\"/></popup>", "(1): no component above has a method 'OnFoo'")]
    [InlineData("<popup><panel depth=\"12\"/></popup>", "(1): depth=\"12\"")]
    [InlineData("<popup><box at=\"12;3\"/></popup>", "(1): at=\"12;3\" should be two numbers")]
    [InlineData("<popup><anim><key move=\"12\"/></anim></popup>", "(1): move=\"12\" should be two numbers")]
    [InlineData("<popup><box></popup>", "(1): ")]
    public void Faults_name_file_and_line(string xml, string expected)
    {
        var problems = Compile(xml).Problems;
        Assert.Contains(problems, problem => problem.StartsWith("Dialog.ui.xml" + expected, StringComparison.Ordinal));
    }
}
