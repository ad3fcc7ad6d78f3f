using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// What a player would take for a fault at first sight:
/// a blank screen, and texts that are cut off, lie on each other, are too small to read or badly put together.
/// </summary>
public static class Blemishes
{
    private const int FewestColours = 500;

    /// <summary>Design pixels: what a laptop's small window still shows.</summary>
    private const float SmallestPrint = 11;

    /// <summary>A text that has to shrink further needs more room or fewer words.</summary>
    private const float StrongestShrinking = 0.8f;

    /// <summary>Pixels that nobody minds.</summary>
    private const float Slack = 1.5f;

    /// <summary>From this alpha on nothing shines through.</summary>
    private const float Opaque = 0.95f;

    public static IEnumerable<string> Of(Texture picture) =>
        picture.Pixels.Distinct().Take(FewestColours).Count() < FewestColours ? ["the screen is blank"] : [];

    /// <summary>Only finds something where every frame is drawn, as for players.</summary>
    public static IEnumerable<string> Of(IEnumerable<UIDrawPanel> panels) =>
        panels.SelectMany(static panel => panel.Forgotten()).Where(static widget => widget.DrawnTexture is not null
            || widget is UILabel { text.Length: > 0 }).Select(static widget =>
            $"{widget.Owner.Transform.Parent?.Owner.Name}/{widget.Owner.Name} is shown or hidden, but its panel doesn't know");

    /// <param name="labels">All that can be read.</param>
    /// <param name="follows">Whether a label follows a thing in the world.
    /// It may leave the picture, but must not lie on another such label, whatever their panels.</param>
    /// <param name="isPicture">Whether a label belongs to a picture that is drawn at any size, even too small to read.</param>
    public static IEnumerable<string> Of(
        IEnumerable<UILabel> labels, Predicate<UILabel>? follows = null, Predicate<UILabel>? isPicture = null)
    {
        follows ??= static _ => false;
        isPicture ??= static _ => false;
        var printed = labels.Select(label =>
            (Label: label, Lines: label.PrintedLines.Select(line => OnScreen(label, line)).ToList())).ToList();
        foreach (var (index, (label, lines)) in printed.Index())
        {
            if (!label.IsWhole && label.Fitting != UILabel.Fit.ClipToBox)
            {
                yield return $"\"{label.text}\" doesn't fit into {label.Owner.Name}";
            }
            else if (SizeOf(label) is < SmallestPrint - 0.05f and var size && !isPicture(label))
            {
                yield return $"\"{label.text}\" has only {size:f1} px in {label.Owner.Name}";
            }
            else if (label.ShownFontSize < label.fontSize * StrongestShrinking - 0.05f)
            {
                yield return $"\"{label.text}\" shrinks from {label.fontSize} to {label.ShownFontSize:f0} in {label.Owner.Name}";
            }

            foreach (var fault in Wording.Faults(TextMarks.Remove(label.text)))
            {
                yield return $"\"{label.text}\" {fault}";
            }

            if (!follows(label) && !Scrolls(label) && lines.Exists(LeavesScreen))
            {
                yield return $"\"{label.text}\" is cut off by the edge of the screen";
            }

            if (CoverOf(label) is { } cover)
            {
                yield return $"\"{label.text}\" lies under the picture {cover.Owner.Name}";
            }

            // Another panel is another sheet, which may well cover this one.
            foreach (var other in printed.Take(index).Where(other =>
                ReferenceEquals(other.Label.panel, label.panel) || (follows(label) && follows(other.Label))))
            {
                if (lines.Exists(line =>
                    other.Lines.Exists(under => line.Intersect(under) is { Width: > Slack, Height: > Slack })))
                {
                    yield return $"\"{label.text}\" lies on \"{other.Label.text}\"";
                }
            }
        }
    }

    /// <summary>
    /// A picture of the same sheet that is drawn over some of the letters.
    /// One over all of them takes their place, as what fills a numbered slot does.
    /// </summary>
    private static UIPicture? CoverOf(UILabel label)
    {
        var letters = label.PrintedLetters.Select(letter => label.Transform.PointToWorld(letter.AsVector3())).ToList();
        return label.panel?.widgets.SkipWhile(widget => !ReferenceEquals(widget, label)).OfType<UIPicture>()
            .FirstOrDefault(picture => picture is { Filled: 1, DrawnMaterial: null }
                && letters.Exists(letter => Hides(picture, letter)) && letters.Exists(letter => !Hides(picture, letter)));
    }

    private static bool Hides(UIPicture picture, Vector3 point)
    {
        var (at, room, part) = (picture.Transform.PointToLocal(point), picture.LocalRect, picture.Cutout);
        var (across, up) = ((at.X - room.X) / room.Width, (at.Y - room.Y) / room.Height);
        return across is >= 0 and <= 1 && up is >= 0 and <= 1 && picture.Texture is { } texture
            && picture.ShownAlpha * texture.Sample(part.X + (part.Width * across), part.Y + (part.Height * up)).A >= Opaque;
    }

    private static float SizeOf(UILabel label) =>
        label.ShownFontSize * label.Transform.WorldScale.Y / UIScreenRoot.WorldPerUnit;

    private static bool LeavesScreen(Rect line) =>
        line.X < -Slack || line.Y < -Slack || line.Right > View.Width + Slack || line.Top > View.Height + Slack;

    private static bool Scrolls(UILabel label)
    {
        var panel = label.panel;
        while (panel is { IsClipping: false })
        {
            panel = panel.PanelAbove;
        }

        return panel is not null;
    }

    private static Rect OnScreen(UILabel label, Rect line)
    {
        Vector2 low = Sight.OnScreen(label.Transform, new Vector3(line.X, line.Y, 0)),
            high = Sight.OnScreen(label.Transform, new Vector3(line.Right, line.Top, 0));
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
