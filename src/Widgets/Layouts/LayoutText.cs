using System.Globalization;
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Reads the values of attributes.</summary>
public static class LayoutText
{
    /// <summary>"12", "-3.5" or a small sum such as "170-24" or "3-232/2". False when it is none.</summary>
    public static bool TryNumber(string? text, out float number)
    {
        number = 0;
        if (string.IsNullOrWhiteSpace(text))
        {
            return false;
        }

        var sum = 0f;
        for (var i = 0; i < text.Length;)
        {
            var end = i + 1;
            while (end < text.Length && text[end] is not ('+' or '-'))
            {
                end++;
            }

            var part = text.AsSpan(i, end - i);
            var isHalf = part.EndsWith("/2");
            if (!float.TryParse(isHalf ? part[..^2] : part, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            {
                return false;
            }

            sum += isHalf ? value / 2 : value;
            i = end;
        }

        number = sum;
        return true;
    }

    /// <summary>"x,y"</summary>
    public static bool TryPair(string? text, out Vector2 pair)
    {
        pair = default;
        return text?.Split(',') is [var x, var y] && TryNumber(x, out pair.X) && TryNumber(y, out pair.Y);
    }

    /// <summary>"topleft" and the like as -0.5 (left, bottom) to 0.5; the centre for nothing.</summary>
    public static Vector2 Point(string? name) => UIWidget.PivotPoint(Pivot(name) ?? UIWidget.Pivot.Center);

    public static UIWidget.Pivot? Pivot(string? name) =>
        name is null ? null : Enum.TryParse<UIWidget.Pivot>(name, true, out var pivot) && !char.IsDigit(name[0]) ? pivot : null;

    public static bool TryColour(string? text, out Color colour) => Color.TryParse(text, out colour);
}
