using System.Numerics;

namespace Engine;

public record struct Rect(float X, float Y, float Width, float Height)
{
    public readonly float Right => X + Width;

    public readonly float Top => Y + Height;

    public readonly Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public readonly bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;

    /// <summary>What both cover; empty rectangles have no width or no height.</summary>
    public readonly Rect Intersect(Rect other)
    {
        var x = MathF.Max(X, other.X);
        var y = MathF.Max(Y, other.Y);
        return new Rect(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }
}

/// <summary>A half line. <paramref name="Direction"/> has length 1.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public readonly Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Distance to the plane through <paramref name="point"/>, if the ray meets it.</summary>
    public readonly bool MeetsPlane(Vector3 point, Vector3 normal, out float distance)
    {
        var slope = Vector3.Dot(Direction, normal);
        distance = MathF.Abs(slope) < 1e-7f ? -1 : Vector3.Dot(point - Origin, normal) / slope;
        return distance >= 0;
    }
}

/// <summary>A box along the axes.</summary>
public record struct Bounds(Vector3 Centre, Vector3 Size)
{
    public readonly Vector3 Extents => Size / 2;

    public readonly Vector3 Min => Centre - Size / 2;

    public readonly Vector3 Max => Centre + Size / 2;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    /// <summary>The box around the points; an empty one at the origin for none.</summary>
    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
        {
            return default;
        }
        Vector3 min = points[0], max = points[0];
        foreach (var p in points)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }
        return Between(min, max);
    }

    public readonly Bounds With(Bounds other) => Between(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly Bounds With(Vector3 point) => Between(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public readonly bool Contains(Vector3 p)
    {
        var away = Vector3.Abs(p - Centre);
        var half = Extents;
        return away.X <= half.X && away.Y <= half.Y && away.Z <= half.Z;
    }

    public readonly bool Overlaps(Bounds other)
    {
        var away = Vector3.Abs(other.Centre - Centre);
        var reach = (Size + other.Size) / 2;
        return away.X <= reach.X && away.Y <= reach.Y && away.Z <= reach.Z;
    }

    /// <summary>The box along the axes around this box after <paramref name="m"/>.</summary>
    public readonly Bounds Moved(in Matrix4x4 m)
    {
        var half = Extents;
        var x = Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * half.X;
        var y = Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * half.Y;
        var z = Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * half.Z;
        return new Bounds(Vector3.Transform(Centre, m), (x + y + z) * 2);
    }
}
