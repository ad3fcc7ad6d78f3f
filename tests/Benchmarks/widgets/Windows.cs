using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Benchmarks;

/// <summary>What a window costs: opening it, letting it stand, hiding it, and scrolling a long list in it.</summary>
internal static class Windows
{
    private const int Pieces = 300;
    private const int Rows = 10_000;

    public static void Run()
    {
        GameLoop.Reset();
        UITouchCamera.Make("UICamera");
        var template = new Template("Window", Build);
        Measure.Time($"window of {Pieces} widgets opens", 5, () => Scenes.DestroyNow(Open(template)));
        var open = Open(template);
        Measure.Time("frame with it, nothing changes", 0.3, Frame);
        Measure.Garbage("allocated in that frame", 0, Frame);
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
        GameLoop.Reset();
    }

    private static SceneObject Open(Template template)
    {
        var window = template.Make();
        Frame();
        return window;
    }

    private static void Frame() => GameLoop.Tick(1 / 60f);

    /// <summary>Fifty rows of a frame, four pictures and a text.</summary>
    private static void Build(SceneObject root)
    {
        root.Layer = Layers.NewUI;
        root.Add<UIScreenRoot>();
        root.Add<UIDrawPanel>().depth = 1;
        for (var i = 0; i < Pieces / 6; i++)
        {
            var row = new SceneObject("row", root.Transform) { Layer = Layers.NewUI };
            row.Transform.LocalPosition = new Vector3(i % 5 * 200 - 400, i / 5 * 50 - 250, 0);
            row.Add<UIFill>().SetSize(190, 44);
            row.Add<BoxCollider>().Size = new Vector3(190, 44, 0);
            for (var k = 0; k < 5; k++)
            {
                var part = new SceneObject("part", row.Transform) { Layer = Layers.NewUI };
                part.Transform.LocalPosition = new Vector3(k * 30 - 60, 0, 0);
                UIWidget widget = k == 4 ? part.Add<UILabel>() : part.Add<UIFill>();
                widget.SetSize(28, 28);
                if (widget is UILabel label)
                {
                    label.text = "Row " + i;
                }
            }
        }
    }

    /// <summary>The strip moves the same few rows to and fro, however long the list is.</summary>
    private static void ScrollLongList()
    {
        var screen = new SceneObject("Screen") { Layer = Layers.NewUI };
        screen.Add<UIScreenRoot>();
        screen.Add<UIDrawPanel>();
        var area = UITree.Add(screen, "list").Add<UIScrollArea>();
        area.panel.clipping = UIDrawPanel.Clip.Soft;
        area.panel.baseClipRegion = new Vector4(0, 0, 300, 500);
        var strip = UITree.Add(area.Owner, "strip").Add<UINewWrapContent>();
        (strip.itemSize, strip.minIndex) = (50, 1 - Rows);
        var filled = 0;
        strip.onInitializeItem = (item, _, index) =>
        {
            filled++;
            item.GetBelow<UILabel>(true)!.text = "General " + -index;
        };
        for (var i = 0; i < 12; i++)
        {
            var row = UITree.Add(strip.Owner, "row");
            row.Transform.LocalPosition = new Vector3(0, -i, 0);
            row.Add<UIFill>().SetSize(280, 46);
            UITree.Add(row, "name").Add<UILabel>();
        }

        GameLoop.Tick(1 / 60f);
        Measure.Time("frame while a list scrolls", 0.3, () =>
        {
            area.MoveBy(new Vector3(0, 37, 0));
            Frame();
        });
        while (filled < Rows)
        {
            area.MoveBy(new Vector3(0, 100, 0));
        }

        Console.WriteLine($"  {Rows} rows seen through {strip.Transform.ChildCount} row objects");
    }
}
