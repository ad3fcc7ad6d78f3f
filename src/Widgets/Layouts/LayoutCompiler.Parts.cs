/*
 * Turns the tag and attributes of one layout node into components on its template object. Make
 * calls AddParts for a node once its size, place and Holder are set, and before its children are
 * made. Drawn elements go through AddWidget, which sets size, colour, pivot and depth; the caller
 * then adds its own values to the part that comes back. Effects raise a counter in _depths for
 * their panel, and later widgets without a depth of their own read it, so the order of nodes
 * matters. Wrong values are reported and compiling goes on.
 */
using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class LayoutCompiler
{
    /// <summary>Adds the component that an element stands for.</summary>
    private void AddParts(LayoutNode node, TemplateNode made)
    {
        // A tag without a case, such as "box" or "stack", gets no component here; Make carries on
        // with the rest of the node.
        switch (node.Tag)
        {
            case "window" or "popup":
                AddScreen(node, made);
                break;
            case "sprite":
                AddSprite(node, made);
                break;
            case "pic":
                AddPicture(node, made);
                break;
            case "fill":
                AddWidget(node, made, nameof(UIFill));
                break;
            case "text":
                AddText(node, made);
                break;
            case "panel":
                // Without "clip" the panel cuts at its own size; if that is zero too, AddPanel
                // leaves clipping off.
                AddPanel(node, made, Pair(node, "clip") ?? node.Size, Pair(node, "soft") ?? default);
                break;
            case "scroll":
                AddScroll(node, made);
                break;
            case "grid":
                var cell = Pair(node, "cell") ?? new Vector2(100);
                made.Add(nameof(UIGridBox)).Set("CellWidth", cell.X).Set("cellHeight", cell.Y).Set("PerLine", Whole(node, "per"))
                    .Set("arrangement", node["dir"] == "down" ? UIGridBox.Arrangement.Down : UIGridBox.Arrangement.Right)
                    .Set("pivot", LayoutText.Pivot(node["pivot"]) ?? UIWidget.Pivot.TopLeft);
                break;
            case "table":
                made.Add(nameof(UITableBox)).Set("Columns", Whole(node, "columns")).Set("Padding", Pair(node, "pad") ?? default)
                    .Set("pivot", LayoutText.Pivot(node["pivot"]) ?? UIWidget.Pivot.TopLeft);
                break;
            case "list":
                var size = Pair(node, "cell") ?? new Vector2(100);
                Foreign(node, made, "UT_UIScrollView").Set("mItemWidth", size.X).Set("mItemHeight", size.Y)
                    .Set("mColumn", Whole(node, "cols", 1)).Set("mRow", Whole(node, "rows", 1))
                    .Set("mExtraLines", Whole(node, "extra", 2)).Set("mExtraClipSpace", Whole(node, "peek"))
                    .Set("mHorizontal", node["dir"] == "right");
                break;
            case "fx":
                AddEffect(node, made);
                break;
        }
    }

    private void AddScreen(LayoutNode node, TemplateNode made)
    {
        // "fades" decides, and "cover" only where "fades" is absent: cover="no" alone gives false,
        // cover="no" with fades="yes" gives true.
        made.Add(nameof(UIScreenRoot)).Set("FadesOut", (node["fades"] ?? node["cover"]) != "no");
        made.Add(nameof(UIDrawPanel)).Set("depth", node["depth"] is { } depth ? (int)Number(node, "depth", depth) : 1);
        if (node["cover"] != "no")
        {
            // The size is that of _everywhere and not of the node, so taps beside the window's
            // content land here too.
            made.Add(nameof(BoxCollider)).Set("Size", new Vector3(_everywhere, 0));
            node.IsBackdrop = true;
        }

        if (node.Tag == "popup")
        {
            var strength = node["veil"] is { } veil ? Number(node, "veil", veil) : 0.6f;
            // The veil is added before Make reaches the popup's children, so it comes ahead of
            // them in the object.
            var shade = made.Add(new TemplateNode("Veil") { Layer = made.Layer });
            shade.Add(nameof(UIFill)).Set("width", (int)_everywhere.X).Set("height", (int)_everywhere.Y)
                .Set("color", new Color(0.1f, 0.05f, 0.07f, strength));
            FadeIn(shade, strength);
        }
    }

    private TemplatePart AddWidget(LayoutNode node, TemplateNode made, string type)
    {
        var colour = node["tint"] is { } tint ? Colour(node, "tint", tint) : Color.White;
        if (node["alpha"] is { } alpha)
        {
            // This replaces the alpha that the tint brought; the two are not multiplied.
            colour = colour with { A = Number(node, "alpha", alpha) };
        }

        // Only a size of 0,0 becomes 2 by 2 here. node.Size itself stays zero, which Docked and
        // Stack go on reading as no size.
        var size = node.Size == default ? new Vector2(2) : node.Size;
        // Round takes halves to the even number, so 2.5 becomes 2. Without "depth" the widget gets
        // the count of effects met so far in its panel: 0 before the first "fx", 1 after it.
        return made.Add(type).Set("width", (int)MathF.Round(size.X)).Set("height", (int)MathF.Round(size.Y))
            .Set("pivot", LayoutText.Pivot(node["pivot"]) ?? UIWidget.Pivot.Center)
            .Set("color", colour).Set("greyed", node["grey"] == "yes")
            .Set("depth",
                node["depth"] is { } depth ? (int)Number(node, "depth", depth) : _depths.GetValueOrDefault(PanelOf(node)))
            .Set("TapFollows", node["tap"] == "yes");
    }

    private void AddSprite(LayoutNode node, TemplateNode made)
    {
        var name = node["s"] ?? "";
        var sprite = _sources.FindSprite(name);
        // The part is made even when the sprite is missing; it then has an empty sheetPath.
        if (sprite is null)
        {
            Report(node, $"no sprite '{name}' in any atlas");
        }

        // A known "draw" word wins. Otherwise "fill" leads to Filled, even for a sprite that
        // stretches, because it is tested first.
        var draw = node["draw"] switch
        {
            "plain" => UISprite.Draw.Plain,
            "sliced" => UISprite.Draw.Sliced,
            "tiled" => UISprite.Draw.Tiled,
            "filled" => UISprite.Draw.Filled,
            _ => node["fill"] is not null ? UISprite.Draw.Filled
                : sprite is { Stretches: true } ? UISprite.Draw.Sliced
                : UISprite.Draw.Plain,
        };
        // What follows the first colon is the sprite's own name: "icons:star" gives "star".
        // Without a colon IndexOf returns -1, so the slice starts at 0 and keeps the whole name.
        var part = AddWidget(node, made, nameof(UISprite))
            .Set("sheetPath", sprite?.Sheet ?? "").Set("sprite", name[(name.IndexOf(':', StringComparison.Ordinal) + 1)..])
            .Set("drawAs", draw).Set("mirrored", Flipped(node));
        SetFill(node, part);
        if (node["fade"] is { } fade)
        {
            // With a single colour the first and the last entry are the same, so top and bottom
            // match.
            var colours = fade.Split(' ');
            part.Set("hasGradient", true).Set("top", Colour(node, "fade", colours[0]))
                .Set("bottom", Colour(node, "fade", colours[^1]));
        }
    }

    private void AddPicture(LayoutNode node, TemplateNode made)
    {
        var path = node["src"] ?? "";
        if (path.Length > 0 && _sources.FindPicture(path) is null)
        {
            Report(node, $"no picture '{path}'");
        }

        var part = AddWidget(node, made, nameof(UIPicture)).Set("path", path);
        SetFill(node, part);
        var flip = Flipped(node);
        // The list pattern needs exactly four parts between commas; with any other count the whole
        // picture is shown.
        var uv = node["uv"]?.Split(',') is [var x, var y, var w, var h]
            ? new Rect(Number(node, "uv", x), Number(node, "uv", y), Number(node, "uv", w), Number(node, "uv", h))
            : new Rect(0, 0, 1, 1);
        // A flip starts at the far edge and runs back with a negative size: 0,0,0.5,1 turned
        // sideways becomes 0.5,0,-0.5,1. For "both", the next step works on the result of this
        // one.
        if (flip.HasFlag(Flip.Sideways)) { uv = new Rect(uv.Right, uv.Y, -uv.Width, uv.Height); }
        if (flip.HasFlag(Flip.UpsideDown)) { uv = new Rect(uv.X, uv.Top, uv.Width, -uv.Height); }
        if (uv != new Rect(0, 0, 1, 1))
        {
            part.Set("uvPart", new Vector4(uv.X, uv.Y, uv.Width, uv.Height));
        }
    }

    private void SetFill(LayoutNode node, TemplatePart part)
    {
        // "left" and unknown words both end in FillFrom.Left; without the attribute fillsFrom
        // isn't set. The amount below is set with or without a direction.
        if (node["fill"] is { } fill)
        {
            part.Set("fillsFrom", fill switch
            {
                "right" => FillFrom.Right,
                "up" => FillFrom.Bottom,
                "down" => FillFrom.Top,
                "turn" => FillFrom.Turn360,
                "turn90" => FillFrom.Turn90,
                "turn180" => FillFrom.Turn180,
                _ => FillFrom.Left,
            });
        }

        if (node["amount"] is { } amount)
        {
            part.Set("filled", Number(node, "amount", amount));
        }
    }

    /// <summary>
    /// AddSprite stores the result as it is, while AddPicture tests it with HasFlag, so Both has to
    /// contain the bits of Sideways and UpsideDown.
    /// </summary>
    private static Flip Flipped(LayoutNode node) => node["flip"] switch
    {
        "sideways" => Flip.Sideways,
        "upsidedown" => Flip.UpsideDown,
        "both" => Flip.Both,
        _ => Flip.None,
    };

    private void AddPanel(LayoutNode node, TemplateNode made, Vector2 clip, Vector2 soft)
    {
        var depth = node["depth"] is { } given ? (int)Number(node, "depth", given) : 1;
        // A depth outside the range is reported but still set as given.
        if (depth is < 0 or > 9)
        {
            Report(node, $"depth=\"{depth}\": a panel inside a window takes 0 to 9, or it rises over the next window");
        }

        var part = made.Add(nameof(UIDrawPanel)).Set("depth", depth);
        if (clip != default)
        {
            part.Set("clipKind", UIDrawPanel.Clip.Soft).Set("clipArea", new Vector4(0, 0, clip.X, clip.Y)).Set("softEdge", soft);
        }
    }

    /// <summary>
    /// The content stands in an object of its own, which moves;
    /// the outer one stays and catches drags between the rows.
    /// </summary>
    private void AddScroll(LayoutNode node, TemplateNode made)
    {
        // With a zero size AddPanel wouldn't clip the content, and the collider would have no area
        // to catch drags.
        if (node.Size == default)
        {
            Report(node, "<scroll> needs a size");
        }

        var content = made.Add(new TemplateNode("Content") { Layer = made.Layer });
        AddPanel(node, content, node.Size, Pair(node, "soft") ?? default);
        var area = content.Add(nameof(UIScrollArea))
            .Set("Direction", node["dir"] == "right" ? UIScrollArea.Movement.Horizontal : UIScrollArea.Movement.Vertical)
            .Set("StillWhenFits", node["still"] != "no");
        made.Add(nameof(BoxCollider)).Set("Size", new Vector3(node.Size, 0));
        made.Add(nameof(DragScroll)).Set("Area", area);
        // Make hands Holder to the children as their parent, so this line is what puts them into
        // the moving object. Made stays the outer one.
        node.Holder = content;
    }

    private void AddEffect(LayoutNode node, TemplateNode made)
    {
        var path = node["src"] ?? "";
        if (!_sources.HasTemplate(path))
        {
            Report(node, $"no effect or model '{path}'");
        }

        // Everything after it in the file is drawn over it.
        var panel = PanelOf(node);
        // The first "fx" in a panel gets 1, and widgets after it take 1 as their default depth; a
        // second "fx" raises that to 2. A widget with its own "depth" ignores the counter.
        var depth = _depths[panel] = _depths.GetValueOrDefault(panel) + 1;
        made.Add(nameof(UITemplateSpot)).Set("template", new AssetName(path));
        made.Add(nameof(UICustomWidget)).Set("mDepth", depth);
    }

    /// <summary>
    /// Skip(1) leaves out the node itself, so a panel counts as standing in the one above it. Where
    /// no panel is found the root serves as the key, even for the root itself.
    /// </summary>
    private static LayoutNode PanelOf(LayoutNode node) =>
        node.Upwards.Skip(1).FirstOrDefault(up => up.Tag is "panel" or "scroll" or "window" or "popup") ?? node.Upwards.Last();

    /// <summary>
    /// The cast cuts off the fraction, so "2.7" gives 2. The fallback is for an absent attribute,
    /// not for one that can't be read.
    /// </summary>
    private int Whole(LayoutNode node, string attribute, int otherwise = 0) =>
        node[attribute] is { } text ? (int)Number(node, attribute, text) : otherwise;
}
