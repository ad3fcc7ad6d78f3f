using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;
using Workshop;

namespace Benchmarks;

/// <summary>What a window costs: opening it, letting it stand, hiding it, and scrolling a long list in it.</summary>
internal static class Windows
{
    private const int Pieces = 300;
    private const int Rows = 10_000;

    public static void Run()
    {
        using var stage = new LayoutStage(new PreviewAssets());

        // The stage paints without a graphics card, which no player's device does.
        GameLoop.Use();
        var template = Compile($"""<grid cell="220,60" per="5" at="-440,270">{Repeat(Pieces / 6, Row)}</grid>""");
        SceneObject open = null!;
        Measure.Time($"window of {Pieces} widgets opens", 5, () => open = Open(template), between: () =>
        {
            Scenes.DestroyNow(open);
            GameLoop.Tick(0.2f);
        });
        open = Open(template);
        Measure.Time("it closes", 5, () =>
        {
            Scenes.DestroyNow(open);
            Frame();
        }, between: () =>
        {
            GameLoop.Tick(0.2f);
            open = Open(template);
        });
        Measure.Time("frame with it, nothing changes", 0.3, Frame);
        Measure.Garbage("allocated in that frame", 0, Frame);
        Console.WriteLine(
            $"  it has {open.GetAllBelow<UIWidget>().Length} widgets in {open.Get<UIDrawPanel>()!.Batches.Count} draw calls");
        var label = open.GetBelow<UILabel>()!;
        var i = 0;
        Measure.Time("frame with one new text", 0.3, () =>
        {
            label.text = (i++).ToString(CultureInfo.InvariantCulture);
            Frame();
        });
        open.SetActive(false);
        Measure.Time("frame with the window hidden", 0.05, Frame);
        Scenes.DestroyNow(open);
        ScrollLongList();
    }

    private static SceneObject Open(Template template)
    {
        var window = template.Make();
        Frame();
        return window;
    }

    private static void Frame() => GameLoop.Tick(1 / 60f);

    /// <summary>Six widgets: a ground, a picture, two texts and a button with its own.</summary>
    private static string Row(int i) =>
        $"""<row w="320" t="General {i}" sub="Level {i % 60}"><small-button t="Train" dock="right" at="-62,0"/></row>""";

    private static string Repeat(int count, Func<int, string> piece) => string.Concat(Enumerable.Range(0, count).Select(piece));

    private static Template Compile(string inside)
    {
        var (shared, sources, problems) = (LayoutFiles.ReadShared(), new LayoutSources(), new List<LayoutProblem>());
        var root = LayoutReader.Read("benchmark", $"<window>{inside}</window>", shared, sources, problems)!;
        var made = LayoutCompiler.Compile("Window", root, shared, sources, new LayoutOptions(), problems);
        return problems.Count == 0 ? new Template(made) : throw new InvalidDataException(string.Join('\n', problems));
    }

    /// <summary>From the first row to the last, a new one in every frame.</summary>
    private static void ScrollLongList()
    {
        const int Height = 68;
        var window = Compile($"""
            <scroll size="340,500" dir="down">
              <box at="0,216"><com is="UINewWrapContent" itemSize="{Height}" minIndex="{1 - Rows}"/>{Repeat(12, Row)}</box>
            </scroll>
            """).Make();
        var (area, strip) = (window.GetBelow<UIScrollArea>()!, window.GetBelow<UINewWrapContent>()!);
        var seen = new HashSet<int>();
        strip.onInitializeItem = (item, _, index) =>
        {
            seen.Add(index);
            item.GetBelow<UILabel>(true)!.text = "General " + -index;
        };
        Frame();
        Measure.Time("frame while a list scrolls", 0.3, () =>
        {
            area.MoveBy(new Vector3(0, seen.Count < Rows ? Height : 0, 0));
            Frame();
        }, runs: Rows * 4 / 5);
        Console.WriteLine($"  {seen.Count} rows seen through {strip.Transform.ChildCount} row objects");
    }
}
