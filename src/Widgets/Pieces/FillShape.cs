using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>From where a partly filled picture grows.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>A quarter turn about the lower left corner.</summary>
    Turn90,

    /// <summary>A half turn about the middle of the lower edge.</summary>
    Turn180,

    /// <summary>A whole turn about the centre, clockwise from the top.</summary>
    Turn360,
}

[Flags]
public enum Flip
{
    None = 0,
    Sideways = 1,
    UpsideDown = 2,
    Both = 3,
}

/// <summary>Draws the filled part of a picture.</summary>
internal static class FillShape
{
    public static void Add(QuadBuffer quads, Rect r, Rect uv, FillFrom from, float amount, Color top, Color bottom, QuadMode mode)
    {
        amount = Math.Clamp(amount, 0, 1);
        if (amount <= 0)
        {
            return;
        }

        if (from >= FillFrom.Turn90 && amount < 1)
        {
            AddTurned(quads, r, uv, from, amount, Color.Lerp(top, bottom, 0.5f), mode);
            return;
        }

        var (x, y, w, h) = from switch
        {
            FillFrom.Left => (0f, 0f, amount, 1f),
            FillFrom.Right => (1 - amount, 0f, amount, 1f),
            FillFrom.Bottom => (0f, 0f, 1f, amount),
            FillFrom.Top => (0f, 1 - amount, 1f, amount),
            _ => (0f, 0f, 1f, 1f),
        };
        quads.Add(Part(r, x, y, w, h), Part(uv, x, y, w, h), Color.Lerp(bottom, top, y + h), Color.Lerp(bottom, top, y), mode);
    }

    private static Rect Part(Rect r, float x, float y, float w, float h) =>
        new(r.X + r.Width * x, r.Y + r.Height * y, r.Width * w, r.Height * h);

    /// <summary>A fan of triangles about the centre of the turn, each a quad with two corners in one point.</summary>
    private static void AddTurned(QuadBuffer quads, Rect r, Rect uv, FillFrom from, float amount, Color colour, QuadMode mode)
    {
        var (centre, start, sweep) = from switch
        {
            FillFrom.Turn90 => (new Vector2(0, 0), 0f, 90f),
            FillFrom.Turn180 => (new Vector2(0.5f, 0), -90f, 180f),
            _ => (new Vector2(0.5f, 0.5f), 0f, 360f),
        };
        const float Step = 7.5f;
        var end = start + sweep * amount;
        Vector2 Edge(float degrees)
        {
            // Clockwise from the top, out to the border of the unit square.
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var way = new Vector2(sin, cos);
            var reach = float.MaxValue;
            if (MathF.Abs(way.X) > 1e-5f) { reach = MathF.Min(reach, ((way.X > 0 ? 1 : 0) - centre.X) / way.X); }
            if (MathF.Abs(way.Y) > 1e-5f) { reach = MathF.Min(reach, ((way.Y > 0 ? 1 : 0) - centre.Y) / way.Y); }
            return centre + way * reach;
        }

        Span<Vector2> corners = stackalloc Vector2[4];
        Span<Vector2> places = stackalloc Vector2[4];
        for (var at = start; at < end - 1e-3f;)
        {
            // Steps end where the border has its corners, so these stay sharp.
            var next = MathF.Min((MathF.Floor(at / Step + 1e-3f) + 1) * Step, end);
            ReadOnlySpan<Vector2> fan = [centre, Edge(at), Edge(next), centre];
            for (var i = 0; i < 4; i++)
            {
                corners[i] = new Vector2(r.X, r.Y) + fan[i] * new Vector2(r.Width, r.Height);
                places[i] = new Vector2(uv.X, uv.Y) + fan[i] * new Vector2(uv.Width, uv.Height);
            }

            quads.Add(corners, places, colour, mode);
            at = next;
        }
    }
}
