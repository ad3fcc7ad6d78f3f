/*
 * Walks a layout tree from the root down and builds a matching tree of template objects. Compile
 * makes one compiler per layout, runs Make on the root, then hands the nodes to LayoutBinder and
 * copies the collected problems to the caller. Make fixes a node's size and place first, then adds
 * its components, and only then makes its children, because they read the Position, Scale, Size
 * and Holder of their parent. Stacks are laid out after their children, whose lengths they need.
 * Bad values never stop the walk on their own: they are added to Problems and a value is used all
 * the same.
 */
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Makes template data from the nodes of a layout:
/// objects, components, their values and the fields that ids bind.
/// </summary>
public sealed partial class LayoutCompiler
{
    /// <summary>Larger than any screen, in design pixels.</summary>
    private static readonly Vector2 _everywhere = new(2400, 1400);

    private readonly LayoutShared _shared;
    private readonly ILayoutSources _sources;
    private readonly LayoutOptions _options;

    /// <summary>Effects seen so far in each panel: what comes later has to be drawn over them.</summary>
    private readonly Dictionary<LayoutNode, int> _depths = [];

    private LayoutCompiler(LayoutShared shared, ILayoutSources sources, LayoutOptions options) =>
        (_shared, _sources, _options) = (shared, sources, options);

    /// <summary>
    /// The binder gets this same list, so Compile passes on its findings together with those of
    /// Make.
    /// </summary>
    public List<LayoutProblem> Problems { get; } = [];

    /// <summary>Compiles a layout that has been read; its nodes then know their objects, places and sizes.</summary>
    public static TemplateNode Compile(string name, LayoutNode root, LayoutShared shared, ILayoutSources sources,
        LayoutOptions options, List<LayoutProblem> problems)
    {
        var compiler = new LayoutCompiler(shared, sources, options);
        var made = compiler.Make(root, null);
        made.Name = name;
        // Binding comes after Make, when the nodes have their objects and places.
        new LayoutBinder(compiler.Problems).Bind(root);
        problems.AddRange(compiler.Problems);
        return made;
    }

    private TemplateNode Make(LayoutNode node, TemplateNode? into)
    {
        // The first name found wins: "name", the id without its prefix and index, "part", then the
        // tag, which is never null. A layer is inherited from the parent object unless the node
        // sets its own; the tag decides only at the root.
        var made = new TemplateNode(node["name"] ?? NameFrom(node["id"]) ?? node["part"] ?? node.Tag)
        {
            Layer = node["layer"] is { } layer
                ? (int)Number(node, "layer", layer)
                : into?.Layer ?? (node.Tag == "world" ? Layers.Name : Layers.NewUI),
            Active = node["hidden"] != "yes" && !IsOtherAlternative(node),
        };
        // Both must be set before AddParts, because AddScroll then moves Holder on to its content
        // object.
        node.Made = node.Holder = made;
        into?.Add(made);
        node.Size = Pair(node, "size") ?? OwnSize(node);
        // Place has to run before AddParts: through StartInList it may add a "pivot" that
        // AddWidget reads.
        Place(node, made);
        AddParts(node, made);
        AddCommon(node, made);
        foreach (var child in node.Children)
        {
            // These tags describe their parent and become no objects. Their Made stays null, which
            // Stack relies on to pass over them.
            if (child.Tag is "com" or "tween" or "anim" or "key" || (child.IsExample && !_options.Examples))
            {
                continue;
            }

            Make(child, node.Holder);
            if (child.Tag == "item")
            {
                AddExampleRows(node, child);
            }
        }

        if (node.Tag == "stack")
        {
            Stack(node);
        }

        AddBehaviour(node, made);
        return made;
    }

    /// <summary>The row itself is a template, which code copies; previews show it as often as the layout says.</summary>
    private void AddExampleRows(LayoutNode list, LayoutNode item)
    {
        if (!_options.Examples)
        {
            item.Made!.Active = false;
            return;
        }

        // The item that is already made counts as the first row, so the loop starts at 1: eg="4"
        // adds three copies.
        var count = item["eg"] is { } eg ? (int)Number(item, "eg", eg) : 1;
        for (var i = 1; i < count; i++)
        {
            // The copy knows the list as its parent but isn't added to the list's Children. The
            // loop in Make that is running over them stays valid, and a walk from the root doesn't
            // meet the copies.
            var copy = Copy(item, list);
            Make(copy, list.Holder);
            copy.Made!.Active = true;
        }
    }

    private static LayoutNode Copy(LayoutNode node, LayoutNode parent)
    {
        var copy = new LayoutNode(node.Tag, parent, node.Place) { IsExample = true };
        foreach (var (name, value) in node.Attributes)
        {
            // Ids are left out at every level, so that no id stands for several rows.
            if (name != "id")
            {
                copy.Attributes[name] = value;
            }
        }

        copy.Children.AddRange(node.Children.Select(child => Copy(child, copy)));
        return copy;
    }

    private void Place(LayoutNode node, TemplateNode made)
    {
        var parent = node.Parent;
        var at = Pair(node, "at") ?? StartInList(node);
        // "at" and "dock" add up: the offset counts from the docked point.
        if (node["dock"] is { } dock && parent is not null)
        {
            at += Docked(parent, LayoutText.Point(dock));
        }

        var scale = node["scale"] is { } s ? Number(node, "scale", s) : 1;
        made.Position = new Vector3(at, 0);
        made.Scale = new Vector3(scale, scale, 1);
        made.Rotation = node["turn"] is { } turn
            ? Geo.FromEuler(new Vector3(0, 0, Number(node, "turn", turn)))
            : Quaternion.Identity;
        // Position and Scale are kept in root terms: with a parent at (100, 50) and scale 2, an
        // "at" of 10,0 gives (120, 50). The object itself keeps the local offset.
        node.Scale = (parent?.Scale ?? 1) * scale;
        node.Position = (parent?.Position ?? default) + at * (parent?.Scale ?? 1);
    }

    /// <summary>A point of the nearest sized node above, seen from the direct parent.</summary>
    private static Vector2 Docked(LayoutNode parent, Vector2 point)
    {
        // Upwards begins with the parent itself. If nothing above has a size, the rectangle is
        // empty and the result is the parent's own origin.
        var host = parent.Upwards.FirstOrDefault(up => up.Size != default) ?? parent;
        var r = host.Around(host.Size);
        var target = new Vector2(r.X + r.Width * (point.X + 0.5f), r.Y + r.Height * (point.Y + 0.5f));
        // Goes back from root terms to the parent's, undoing what Place multiplies in. The top
        // right of a 200 by 100 host, centred on a parent with scale 1, gives (100, 50).
        return (target - parent.Position) / parent.Scale;
    }

    /// <summary>What stands directly in a scrolling list begins at its start edge.</summary>
    private Vector2 StartInList(LayoutNode node)
    {
        if (node.Parent is not { Tag: "scroll" } list || node.IsExample && node.Tag == "eg")
        {
            return default;
        }

        if (node.Tag == "text")
        {
            // The start position has no half height for a text, so its pivot must be at the top.
            // One that the layout gives is kept, and a text with its own "at" never gets here.
            node.Attributes.TryAdd("pivot", "top");
        }

        var soft = Pair(list, "soft") ?? default;
        // For a grid, "cell" makes the first cell the measure. In a list 400 high with a soft edge
        // of 10 and a cell 80 high, y is 200 - 10 - 40 = 150.
        var cell = Pair(node, "cell") ?? (node.Tag == "text" ? default : node.Size);
        return list["dir"] == "right"
            ? new Vector2(-list.Size.X / 2 + soft.X + cell.X / 2, 0)
            : new Vector2(0, list.Size.Y / 2 - soft.Y - cell.Y / 2);
    }

    /// <summary>
    /// Lengths come from each child's own Size, not from what it holds, and hidden children take up
    /// room too. Heights of 40 and 20 with a gap of 10 put the middles at -20 and -60.
    /// </summary>
    private static void Stack(LayoutNode node)
    {
        var right = node["dir"] == "right";
        var gap = LayoutText.TryNumber(node["gap"], out var g) ? g : 0;
        var at = 0f;
        foreach (var child in node.Children.Where(child => child.Made is not null && child.Tag != "eg"))
        {
            var length = (right ? child.Size.X : child.Size.Y) * child.Made!.Scale.X;
            var middle = at + length / 2;
            var moved = right ? new Vector3(middle, 0, 0) : new Vector3(0, -middle, 0);
            child.Made.Position += moved;
            // Place worked out these root positions before the move, so the child and all below it
            // must follow, scaled to root terms.
            foreach (var below in child.All)
            {
                below.Position += new Vector2(moved.X, moved.Y) * node.Scale;
            }

            at += length + gap;
        }
    }

    /// <summary>Of siblings with different "alt" names one is shown: the first, unless another is asked for.</summary>
    private bool IsOtherAlternative(LayoutNode node)
    {
        if (node["alt"] is not { } own || node.Parent is null)
        {
            return false;
        }

        var names = node.Parent.Children.Select(child => child["alt"]).OfType<string>().ToList();
        // A wanted name that no sibling has falls back to the first, so one group is still shown.
        // Siblings that share a name show together.
        return own != (_options.Alternative is { } wanted && names.Contains(wanted) ? wanted : names[0]);
    }

    private static string? NameFrom(string? id)
    {
        if (id is null)
        {
            return null;
        }

        // "top.title[2]" becomes "title". Without a dot IndexOf gives -1 and the slice keeps
        // everything.
        var name = id[(id.IndexOf('.', StringComparison.Ordinal) + 1)..];
        return name.Split('[')[0];
    }

    /// <summary>
    /// Used only where "size" is absent. A missing sprite or picture gives zero without a report,
    /// since AddSprite and AddPicture report it later.
    /// </summary>
    private Vector2 OwnSize(LayoutNode node)
    {
        switch (node.Tag)
        {
            case "window" or "popup":
                return new Vector2(UIScreenRoot.DesignWidth, UIScreenRoot.DesignHeight);
            case "piece" when node["on-screen"] == "yes":
                return new Vector2(UIScreenRoot.DesignWidth, UIScreenRoot.DesignHeight);
            case "sprite" when node["s"] is { } sprite:
                return _sources.FindSprite(sprite)?.Size ?? default;
            case "pic" when node["src"] is { } path:
                return _sources.FindPicture(path) ?? default;
            default:
                return default;
        }
    }

    /// <summary>
    /// Null means that the attribute is absent, which lets callers choose their own default with
    /// ??. A value that can't be read is reported and doesn't come back as null.
    /// </summary>
    private Vector2? Pair(LayoutNode node, string attribute)
    {
        // The value for the language that is asked for goes first.
        var text = (_options.Language is { } language ? node[$"{attribute}.{language}"] : null) ?? node[attribute];
        return text is null ? null : Pair(node, attribute, text);
    }

    private Vector2 Pair(LayoutNode node, string attribute, string text)
    {
        if (!LayoutText.TryPair(text, out var pair))
        {
            Report(node, $"{attribute}=\"{text}\" should be two numbers, as in \"120,40\"");
        }

        return pair;
    }

    /// <summary>
    /// Goes on after a report with whatever TryNumber left in the variable, so one run can collect
    /// several problems.
    /// </summary>
    private float Number(LayoutNode node, string attribute, string text)
    {
        if (!LayoutText.TryNumber(text, out var number))
        {
            Report(node, $"{attribute}=\"{text}\" should be a number");
        }

        return number;
    }

    private Color Colour(LayoutNode node, string attribute, string text)
    {
        if (!LayoutText.TryColour(text, out var colour))
        {
            Report(node, $"{attribute}=\"{text}\" should be a colour, as in \"f4e7cb\"");
        }

        return colour;
    }

    private void Report(LayoutNode node, string text) => Problems.Add(new LayoutProblem(node.Place, text));
}

/// <summary>What a layout is compiled for.</summary>
/// <param name="Examples">Puts in what only previews show.</param>
/// <param name="Language">Values and texts of one language.</param>
/// <param name="Alternative">Shows the siblings with this "alt" name instead of the first ones.</param>
public sealed record LayoutOptions(bool Examples = false, string? Language = null, string? Alternative = null);
