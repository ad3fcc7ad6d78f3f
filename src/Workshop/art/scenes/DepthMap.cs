using System.Numerics;

namespace Workshop;

/// <summary>What a far light sees of some faces: for each point of its picture, how near the nearest face is.</summary>
public sealed class DepthMap
{
    readonly int size;
    readonly float _reach;
    readonly Vector3 _towards,
        _right,
        _up,
        _centre;
    readonly float[] _nearest;

    /// <param name="faces">All that can throw a shadow.</param>
    /// <param name="towards">The way to the light.</param>
    /// <param name="centre">Middle of the picture.</param>
    /// <param name="reach">Half the width of the picture, in metres.</param>
    /// <param name="size">Its pixels on each side.</param>
    public DepthMap(List<Tri> faces, Vector3 towards, Vector3 centre, float reach, int size)
    {
        (this.size, _reach, _centre) = (size, reach, centre);
        _towards = Vector3.Normalize(towards);
        _right = Vector3.Normalize(Vector3.Cross(_towards, MathF.Abs(_towards.Y) > .99f ? Vector3.UnitX : Vector3.UnitY));
        _up = Vector3.Cross(_right, _towards);
        _nearest = new float[size * size];
        Array.Fill(_nearest, float.NegativeInfinity);
        foreach (var face in faces)
        {
            Draw(Seen(face.A), Seen(face.B), Seen(face.C));
        }
    }

    /// <summary>x and y in pixels, z towards the light in metres.</summary>
    Vector3 Seen(Vector3 point)
    {
        point -= _centre;
        return new((Vector3.Dot(point, _right) / _reach * .5f + .5f) * size,
            (Vector3.Dot(point, _up) / _reach * .5f + .5f) * size, Vector3.Dot(point, _towards));
    }

    void Draw(Vector3 a, Vector3 b, Vector3 c)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
        {
            return;
        }

        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))),
            end = Math.Min(size - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1),
            top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))),
            bottom = Math.Min(size - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= end; x++)
            {
                float u = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) / area,
                    v = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) / area,
                    w = 1 - u - v;
                if (u >= 0 && v >= 0 && w >= 0)
                {
                    ref float depth = ref _nearest[y * size + x];
                    depth = MathF.Max(depth, u * a.Z + v * b.Z + w * c.Z);
                }
            }
        }
    }

    /// <summary>Whether the light reaches a point; a face within the margin doesn't count.</summary>
    public bool Reaches(Vector3 point, float margin = .08f)
    {
        var seen = Seen(point);
        int x = (int)seen.X,
            y = (int)seen.Y;
        return (uint)x >= size || (uint)y >= size || _nearest[y * size + x] < seen.Z + margin;
    }
}
