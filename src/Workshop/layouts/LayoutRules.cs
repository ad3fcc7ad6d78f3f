using System.Numerics;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>
/// Looks at a compiled layout as a player would: tap areas and texts inside the screen and tap areas apart from each other,
/// also on a wide one, texts that fit, and the ornaments of dialogs bare. A finding is silenced by allow="words: reason" on
/// the element or above it: screen, overlap, wide, text, corner.
/// </summary>
public static class LayoutRules
{
    /// <summary>Texts may shrink to this part of their size.</summary>
    private const float SmallestPart = 0.8f;

    /// <summary>What the fretwork in the corners of a dialog takes, measured from the edges of its picture.</summary>
    private const float Fretwork = 46;

    /// <summary>Overlaps up to this many design pixels don't matter to a finger.</summary>
    private const float Slack = 2;

    /// <summary>Design pixels that a screen of 2340 x 1080 has more at each side.</summary>
    private const float WideGain = (2340f * UIScreenRoot.DesignHeight / 1080 - UIScreenRoot.DesignWidth) / 2;

    private static readonly Screen[] _screens =
        [new(0, ""), new(WideGain, " on a wide screen"), new(WideGain - 80, " on a wide screen with a cut-out")];

    /// <param name="Gain">Design pixels that it has more at each side.</param>
    /// <param name="Called">How findings speak of it.</param>
    private sealed record Screen(float Gain, string Called);

    public static List<LayoutProblem> Check(LayoutNode root, LayoutShared shared, ILayoutSources sources)
    {
        var problems = new List<LayoutProblem>();
        var nodes = root.All.Where(node => node.Made is not null && !node.IsExample).ToList();
        var onScreen = root.Tag is "window" or "popup" || root["on-screen"] == "yes";
        foreach (var screen in onScreen ? _screens : _screens[..1])
        {
            // What is wrong on one screen isn't said a second time.
            var before = problems.Count;
            if (onScreen)
            {
                StayOnScreen(nodes, screen, problems);
            }

            KeepApart(nodes, screen, problems);
            if (problems.Count > before)
            {
                break;
            }
        }

        if (onScreen)
        {
            ReachTheEdges(nodes, problems);
        }

        LeaveCornersBare(nodes, shared, sources, problems);
        AskAlike(nodes, problems);
        FitTexts(nodes, shared, sources, problems);
        return problems;
    }

    /// <summary>Where a rectangle of the node lies after all above it have followed their edges.</summary>
    private static Rect On(Screen screen, LayoutNode node, Vector2 size)
    {
        var r = node.Around(size);
        var moved = node.Upwards.Where(up => up["edge"] is not null)
            .Sum(up => MathF.Sign(LayoutText.Point(up["edge"]!).X)
                * (screen.Gain - (LayoutText.TryNumber(up["inset"], out var inset) ? inset : 0)) * (up.Parent?.Scale ?? 1));
        return r with { X = r.X + moved };
    }

    /// <summary>
    /// A ground that is just as wide as the design leaves bare strips beside it,
    /// unless code is there to widen it.
    /// </summary>
    private static void ReachTheEdges(List<LayoutNode> nodes, List<LayoutProblem> problems) => problems.AddRange(
        from node in nodes
        where node.Tag is "sprite" or "pic" or "fill" && MathF.Abs(node.Size.X * node.Scale - UIScreenRoot.DesignWidth) <= Slack
        where (node["span"] ?? node["id"] ?? node["is"]) is null && !node.Children.Exists(child => child.Tag == "com")
            && !Scrolls(node) && !IsAllowed(node, "wide")
        select new LayoutProblem(node.Place,
            $"{Name(node)} ends before the edges of a wide screen: give it span=\"width\" or span=\"screen\""));

    private static void StayOnScreen(List<LayoutNode> nodes, Screen screen, List<LayoutProblem> problems)
    {
        var (w, h) = (UIScreenRoot.DesignWidth / 2f + screen.Gain + 1, UIScreenRoot.DesignHeight / 2f + 1);
        foreach (var node in nodes.Where(node =>
            !node.IsBackdrop && (node.Tap != default || node.Tag == "text") && !Scrolls(node) && !IsAllowed(node, "screen")))
        {
            var r = On(screen, node, node.Tap == default ? node.Size : node.Tap);
            if (r.X < -w || r.Right > w || r.Y < -h || r.Top > h)
            {
                problems.Add(new LayoutProblem(node.Place,
                    $"{Name(node)} lies outside the screen{screen.Called}: {r.X:0},{r.Y:0} .. {r.Right:0},{r.Top:0}"));
            }
        }
    }

    private static void KeepApart(List<LayoutNode> nodes, Screen screen, List<LayoutProblem> problems)
    {
        var taps = nodes.Where(node => node.Tap != default && !node.IsBackdrop).ToList();
        for (var i = 0; i < taps.Count; i++)
        {
            for (var k = i + 1; k < taps.Count; k++)
            {
                var (a, b) = (taps[i], taps[k]);
                if (b.Upwards.Contains(a) || NeverTogether(a, b) || AreDealtOut(a, b) || IsAllowed(a, "overlap") || IsAllowed(b, "overlap"))
                {
                    continue;
                }

                var both = On(screen, a, a.Tap).Intersect(On(screen, b, b.Tap));
                if (both.Width > Slack && both.Height > Slack)
                {
                    problems.Add(new LayoutProblem(b.Place,
                        $"tap areas of {Name(a)} and {Name(b)} overlap by {both.Width:0} x {both.Height:0}{screen.Called}"));
                }
            }
        }
    }

    /// <summary>A grid puts what stands in it side by side; here all of it still lies at the same place.</summary>
    private static bool AreDealtOut(LayoutNode a, LayoutNode b) => a.Upwards.Any(inGrid =>
        inGrid.Parent is { Tag: "grid" } grid && b.Upwards.Any(other => other != inGrid && other.Parent == grid));

    /// <summary>Only the cross that closes a dialog stands on its fretwork.</summary>
    private static void LeaveCornersBare(
        List<LayoutNode> nodes, LayoutShared shared, ILayoutSources sources, List<LayoutProblem> problems)
    {
        foreach (var frame in nodes.Where(IsDialog))
        {
            var box = frame.Around(frame.Size);
            var reach = Fretwork * frame.Scale;
            Rect[] corners =
            [
                new(box.X, box.Y, reach, reach), new(box.Right - reach, box.Y, reach, reach),
                new(box.X, box.Top - reach, reach, reach), new(box.Right - reach, box.Top - reach, reach, reach),
            ];
            problems.AddRange(
                from node in nodes
                where node.Size != default && node["s"] != "Button_Close_Tex" && (node.Tag == "text" || node.Tap != default)
                where node.Upwards.Skip(1).FirstOrDefault(IsDialog) == frame && !IsDialog(node) && !node.IsBackdrop
                where !Scrolls(node) && !IsAllowed(node, "corner")
                let drawn = node.Tag == "text" ? Written(node, shared, sources) : node.Around(node.Size)
                where corners.Any(corner => drawn.Intersect(corner) is { Width: > Slack, Height: > Slack })
                select new LayoutProblem(node.Place, $"{Name(node)} lies on the fretwork in a corner of its dialog"));
        }
    }

    private static bool IsDialog(LayoutNode node) => node["s"] == "bg_Dialog_Tex" && node.Size != default;

    /// <summary>What the letters of a text take of its box.</summary>
    private static Rect Written(LayoutNode node, LayoutShared shared, ILayoutSources sources)
    {
        var text = (node["key"] is { } key ? sources.FindText(key, "en") : node["eg"] ?? node["t"]) ?? "";
        var box = node.Around(node.Size);
        var width = Math.Min(box.Width, Label(node, text, "en", shared).Measure(text).X * node.Scale);
        var spare = box.Width - width;
        var before = (node["align"] ?? shared.Styled(node["style"] ?? "text", "align")) switch
        {
            "center" => spare / 2,
            "right" => spare,
            _ => 0,
        };
        return box with { X = box.X + before, Width = width };
    }

    /// <summary>Whoever has learnt where a dialog has its way back finds it there in all others.</summary>
    private static void AskAlike(List<LayoutNode> nodes, List<LayoutProblem> problems) => problems.AddRange(
        from cancel in nodes
        where Says(cancel, "CardBrowse_Cancel")
        from ok in nodes
        where Says(ok, "OK") && ok.Parent == cancel.Parent && ok.Around(default).X < cancel.Around(default).X
        select new LayoutProblem(cancel.Place, $"{Name(cancel)} stands right of {Name(ok)}: the way back is on the left"));

    private static bool Says(LayoutNode button, string key) =>
        button.Tap != default && button.Children.Exists(part => (part["key"] ?? part["Key"]) == key);

    /// <summary>With the same label as the game's, in every language that the texts have.</summary>
    private static void FitTexts(
        List<LayoutNode> nodes, LayoutShared shared, ILayoutSources sources, List<LayoutProblem> problems)
    {
        foreach (var node in nodes.Where(node => node.Tag == "text" && node.Size != default && !IsAllowed(node, "text")))
        {
            foreach (var language in LayoutGrammar.Languages)
            {
                var text = (node["key"] is { } key ? sources.FindText(key, language) : node["eg"] ?? node["t"]) ?? "";
                var label = Label(node, text, language, shared);
                if (label.IsWhole && label.ShownFontSize >= label.fontSize * SmallestPart - 0.5f)
                {
                    continue;
                }

                var wanted = label.Measure(text);
                problems.Add(new LayoutProblem(node.Place,
                    $"'{text}' takes {wanted.X:0} x {wanted.Y:0}, {Name(node)} has {node.Size.X:0} x {node.Size.Y:0}"));
                break;
            }
        }
    }

    private static UILabel Label(LayoutNode node, string text, string language, LayoutShared shared)
    {
        string? Styled(string attribute) =>
            node[$"{attribute}.{language}"] ?? node[attribute] ?? shared.Styled(node["style"] ?? "text", attribute);
        var label = new UILabel { fontSize = LayoutText.TryNumber(Styled("pt"), out var pt) ? (int)MathF.Round(pt) : 16 };
        label.Typeface = Styled("font") is { } font ? WidgetAssets.Source.FindFont(font) : null;
        label.Fitting = Styled("fit") switch
        {
            "clip" => UILabel.Fit.ClipToBox,
            "height" => UILabel.Fit.GrowHeight,
            "grow" => UILabel.Fit.GrowBoth,
            _ => UILabel.Fit.ShrinkToBox,
        };
        var size = LayoutText.TryPair(node["size." + language], out var own) ? own : node.Size;
        label.SetSize((int)size.X, (int)size.Y);
        if (LayoutText.TryPair(Styled("gap"), out var gap))
        {
            (label.LetterGap, label.LineGap) = ((int)gap.X, (int)gap.Y);
        }

        label.MaxLines = LayoutText.TryNumber(Styled("lines"), out var lines) ? (int)lines : 0;
        label.text = text;
        return label;
    }

    private static bool Scrolls(LayoutNode node) => node.Upwards.Skip(1).Any(up => up.Tag is "scroll" or "list" or "item");

    /// <summary>Siblings with different "alt" names are shown one at a time.</summary>
    private static bool NeverTogether(LayoutNode a, LayoutNode b) =>
        a.Upwards.Where(x => x["alt"] is not null)
            .Any(x => b.Upwards.Any(y => ReferenceEquals(x.Parent, y.Parent) && y["alt"] is { } other && other != x["alt"]));

    private static bool IsAllowed(LayoutNode node, string finding) =>
        node.Upwards.Any(up => up["allow"]?.Split(':') is [var words, _, ..] && words.Split(' ').Contains(finding));

    private static string Name(LayoutNode node) => node["id"] ?? node["name"] ?? node["key"] ?? $"<{node.Tag}>";
}
