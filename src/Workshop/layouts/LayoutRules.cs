using System.Numerics;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>
/// Looks at a compiled layout as a player would: tap areas and texts inside the screen, tap areas apart from each other,
/// texts that fit. A finding is silenced by allow="word: reason" on the element.
/// </summary>
internal static class LayoutRules
{
    /// <summary>Texts may shrink to this part of their size.</summary>
    private const float SmallestPart = 0.8f;

    /// <summary>Overlaps up to this many design pixels don't matter to a finger.</summary>
    private const float Slack = 2;

    public static List<LayoutProblem> Check(LayoutNode root, LayoutShared shared, ILayoutSources sources)
    {
        var problems = new List<LayoutProblem>();
        var nodes = root.All.Where(node => node.Made is not null && !node.IsExample).ToList();
        if (root.Tag is "window" or "popup" || root["on-screen"] == "yes")
        {
            StayOnScreen(nodes, problems);
        }

        KeepApart(nodes, problems);
        FitTexts(nodes, shared, sources, problems);
        return problems;
    }

    private static void StayOnScreen(List<LayoutNode> nodes, List<LayoutProblem> problems)
    {
        const float W = UIScreenRoot.DesignWidth / 2f + 1, H = UIScreenRoot.DesignHeight / 2f + 1;
        foreach (var node in nodes.Where(node => !node.IsBackdrop && (node.Tap != default || node.Tag == "text") && !Scrolls(node) && !IsAllowed(node, "screen")))
        {
            var r = node.Around(node.Tap == default ? node.Size : node.Tap);
            if (r.X < -W || r.Right > W || r.Y < -H || r.Top > H)
            {
                problems.Add(new LayoutProblem(node.Place, $"{Name(node)} lies outside the screen: {r.X:0},{r.Y:0} .. {r.Right:0},{r.Top:0}"));
            }
        }
    }

    private static void KeepApart(List<LayoutNode> nodes, List<LayoutProblem> problems)
    {
        var taps = nodes.Where(node => node.Tap != default && !node.IsBackdrop).ToList();
        for (var i = 0; i < taps.Count; i++)
        {
            for (var k = i + 1; k < taps.Count; k++)
            {
                var (a, b) = (taps[i], taps[k]);
                if (b.Upwards.Contains(a) || NeverTogether(a, b) || IsAllowed(a, "overlap") || IsAllowed(b, "overlap"))
                {
                    continue;
                }

                var both = a.Around(a.Tap).Intersect(b.Around(b.Tap));
                if (both.Width > Slack && both.Height > Slack)
                {
                    problems.Add(new LayoutProblem(b.Place, $"tap areas of {Name(a)} and {Name(b)} overlap by {both.Width:0} x {both.Height:0}"));
                }
            }
        }
    }

    /// <summary>With the same label as the game's, in every language that the texts have.</summary>
    private static void FitTexts(List<LayoutNode> nodes, LayoutShared shared, ILayoutSources sources, List<LayoutProblem> problems)
    {
        foreach (var node in nodes.Where(node => node.Tag == "text" && node.Size != default && !IsAllowed(node, "text")))
        {
            var texts = node["key"] is { } key ? LayoutGrammar.Languages.Select(language => sources.FindText(key, language)).OfType<string>() : [node["eg"] ?? node["t"] ?? ""];
            foreach (var text in texts.Distinct())
            {
                var label = Label(node, text, shared);
                if (label.isWhole && label.shownFontSize >= label.fontSize * SmallestPart - 0.5f)
                {
                    continue;
                }

                var wanted = label.Measure(text);
                problems.Add(new LayoutProblem(node.Place, $"'{text}' takes {wanted.X:0} x {wanted.Y:0}, {Name(node)} has {node.Size.X:0} x {node.Size.Y:0}"));
                break;
            }
        }
    }

    private static UILabel Label(LayoutNode node, string text, LayoutShared shared)
    {
        string? Styled(string attribute) => node[attribute] ?? shared.Styled(node["style"] ?? "text", attribute);
        var label = new UILabel { fontSize = LayoutText.TryNumber(Styled("pt"), out var pt) ? (int)MathF.Round(pt) : 16 };
        label.trueTypeFont = Styled("font") is { } font ? WidgetAssets.Source.FindFont(font) : null;
        label.fit = Styled("fit") switch
        {
            "clip" => UILabel.Fit.ClipToBox,
            "height" => UILabel.Fit.GrowHeight,
            "grow" => UILabel.Fit.GrowBoth,
            _ => UILabel.Fit.ShrinkToBox,
        };
        label.SetSize((int)node.Size.X, (int)node.Size.Y);
        label.text = text;
        return label;
    }

    private static bool Scrolls(LayoutNode node) => node.Upwards.Skip(1).Any(up => up.Tag is "scroll" or "list" or "item");

    /// <summary>Siblings with different "alt" names are shown one at a time.</summary>
    private static bool NeverTogether(LayoutNode a, LayoutNode b) =>
        a.Upwards.Where(x => x["alt"] is not null).Any(x => b.Upwards.Any(y => ReferenceEquals(x.Parent, y.Parent) && y["alt"] is { } other && other != x["alt"]));

    private static bool IsAllowed(LayoutNode node, string finding) => node.Upwards.Any(up => up["allow"]?.StartsWith(finding + ":", StringComparison.Ordinal) == true);

    private static string Name(LayoutNode node) => node["id"] ?? node["name"] ?? node["key"] ?? $"<{node.Tag}>";
}
