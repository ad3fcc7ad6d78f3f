using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>One copy of a text, drawn moved and in one colour. The text itself has no colour here.</summary>
public readonly record struct TextCopy(Vector2 Offset, Color? Colour);

/// <summary>
/// The copies of which a label with shadow and outline consists, in the order of drawing;
/// the text itself comes last.
/// </summary>
public static class TextEffects
{
    /// <summary>Of the label's own effect style.</summary>
    public static List<TextCopy> Of(UILabel.Effect style, Vector2 distance, Color colour) =>
        Apply([new TextCopy(default, null)], [.. Steps(style, distance)], colour, true);

    /// <summary>Of a separate shadow and outline; either may be absent.</summary>
    /// <param name="shadow">Its steps.</param>
    /// <param name="shadowColour">Its colour.</param>
    /// <param name="outline">Its steps.</param>
    /// <param name="outlineColour">Its colour.</param>
    /// <param name="outlineFirst">Which of the two lies nearer to the text in the order of building.</param>
    /// <param name="complex">The second effect also surrounds the copies of the first.</param>
    public static List<TextCopy> Of(
        Vector2[] shadow, Color shadowColour, Vector2[] outline, Color outlineColour, bool outlineFirst, bool complex)
    {
        List<TextCopy> copies = [new(default, null)];
        return outlineFirst
            ? Apply(Apply(copies, outline, outlineColour, true), shadow, shadowColour, complex)
            : Apply(Apply(copies, shadow, shadowColour, true), outline, outlineColour, complex);
    }

    /// <summary>The steps of the label's own effect style.</summary>
    public static IEnumerable<Vector2> Steps(UILabel.Effect style, Vector2 distance)
    {
        var (dx, dy) = (distance.X, distance.Y);
        switch (style)
        {
            case UILabel.Effect.Shadow:
                yield return new(dx, -dy);
                break;
            case UILabel.Effect.Outline:
                // Along the border of the rectangle of offsets.
                yield return new(dx, -dy);
                yield return new(-dx, dy);
                for (var k = 0; k < 2 * dx; k++) { yield return new(dx - k, dy); }
                yield return new(dx, dy);
                for (var k = 0; k < 2 * dy; k++) { yield return new(dx, dy - k); }
                yield return new(dx, -dy);
                for (var k = 0; k < 2 * dx; k++) { yield return new(dx - k, -dy); }
                yield return new(-dx, -dy);
                for (var k = 0; k < 2 * dy; k++) { yield return new(-dx, dy - k); }
                break;
            case UILabel.Effect.Fixed:
                yield return new(dx, -dy);
                yield return new(0.5f, 0.5f);
                yield return new(0.5f, 0.5f);
                yield return new(0.5f, 0.5f);
                yield return new(0.5f, -0.5f);
                yield return new(0.5f, -0.5f);
                yield return new(-0.5f, -0.5f);
                yield return new(-0.5f, 0.5f);
                break;
        }
    }

    public static IEnumerable<Vector2> Steps(UILabel.Shadow style, Vector2 distance, float factor)
    {
        if (style == UILabel.Shadow.None)
        {
            yield break;
        }

        yield return distance;
        for (var i = -1; i <= 1 && style == UILabel.Shadow.Complex; i++)
        {
            for (var j = -1; j <= 1; j++)
            {
                if (i != 0 || j != 0)
                {
                    yield return distance + new Vector2(i, j) * factor;
                }
            }
        }
    }

    public static IEnumerable<Vector2> Steps(UILabel.Outline style, Vector2 distance)
    {
        const float Diagonal = 0.707f;
        var (dx, dy) = (distance.X, distance.Y);
        if (style == UILabel.Outline.Complex)
        {
            yield return new(-Diagonal * dx, -Diagonal * dy);
            yield return new(-Diagonal * dx, Diagonal * dy);
            yield return new(Diagonal * dx, -Diagonal * dy);
            yield return new(Diagonal * dx, Diagonal * dy);
        }

        if (style != UILabel.Outline.None)
        {
            yield return new(-dx, 0);
            yield return new(dx, 0);
            yield return new(0, -dy);
            yield return new(0, dy);
        }
    }

    /// <summary>Puts moved copies of everything, or of the text alone, behind it.</summary>
    private static List<TextCopy> Apply(List<TextCopy> copies, Vector2[] steps, Color colour, bool all)
    {
        if (steps.Length == 0)
        {
            return copies;
        }

        var kept = all ? 0 : copies.Count - 1;
        var result = copies.GetRange(0, kept);
        foreach (var step in steps)
        {
            for (var i = kept; i < copies.Count; i++)
            {
                result.Add(new TextCopy(copies[i].Offset + step, colour));
            }
        }

        result.AddRange(copies[kept..]);
        return result;
    }
}
