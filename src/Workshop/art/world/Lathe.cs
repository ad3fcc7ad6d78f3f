using System.Numerics;

namespace Workshop;

/// <summary>Round shapes: an outline of heights and radii, from the bottom up, turned around the y axis.</summary>
public readonly record struct Lathe(int Sides, Vector3 Colour)
{
    /// <summary>Size from front to back as a part of the width.</summary>
    public float Depth { get; init; } = 1;

    /// <summary>Degrees that stay open on each side of the front.</summary>
    public float Open { get; init; }

    /// <summary>Light at the foot as a part of that at the top.</summary>
    public float Foot { get; init; } = .8f;

    public float Shine { get; init; }

    /// <summary>Colour of every second side.</summary>
    public Vector3? Stripe { get; init; }

    /// <summary>Moves each point: cloth in the wind.</summary>
    public Func<Vector3, Vector3>? Bend { get; init; }

    public void Turn(Solid m, params ReadOnlySpan<(float Y, float Radius)> outline)
    {
        for (int ring = 0; ring + 1 < outline.Length; ring++)
        {
            float below = float.Lerp(Foot, 1, ring / (outline.Length - 1f)),
                above = float.Lerp(Foot, 1, (ring + 1) / (outline.Length - 1f));
            var (low, high) = (outline[ring], outline[ring + 1]);
            for (int side = 0; side < Sides; side++)
            {
                var colour = side % 2 == 1 && Stripe is { } stripe ? stripe : Colour;
                var (a, b, c, d) = (At(m, low, side), At(m, low, side + 1), At(m, high, side + 1), At(m, high, side));
                if (low.Radius > 0)
                {
                    m.T.Add(new Tri
                    {
                        A = a,
                        B = b,
                        C = c,
                        CA = colour * below,
                        CB = colour * below,
                        CC = colour * above,
                        Em = Shine,
                        Mat = m.Mat,
                    });
                }

                if (high.Radius > 0)
                {
                    m.T.Add(new Tri
                    {
                        A = a,
                        B = c,
                        C = d,
                        CA = colour * below,
                        CB = colour * above,
                        CC = colour * above,
                        Em = Shine,
                        Mat = m.Mat,
                    });
                }
            }
        }
    }

    /// <summary>An egg around a point.</summary>
    public void Ball(Solid m, Vector3 centre, float radius, float halfHeight)
    {
        m.Push();
        m.Tr(centre.X, centre.Y, centre.Z);
        Turn(m, (-halfHeight, 0), (-halfHeight * .5f, radius * .92f), (halfHeight * .5f, radius * .92f), (halfHeight, 0));
        m.Pop();
    }

    Vector3 At(Solid m, (float Y, float Radius) ring, int side)
    {
        float degrees = Open + (360 - 2 * Open) * (Open == 0 ? side % Sides : side) / Sides;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var point = new Vector3(ring.Radius * sin, ring.Y, ring.Radius * cos * Depth);
        return Vector3.Transform(Bend?.Invoke(point) ?? point, m.M);
    }
}
