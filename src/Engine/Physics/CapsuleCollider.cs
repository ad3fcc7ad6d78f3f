using System.Numerics;

namespace Engine;

/// <summary>An upright capsule in the object's own space. <see cref="Height"/> includes both round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    [Layout(Optional = true)]
    public Vector3 Centre { get; set; }

    [Layout(Optional = true)]
    public float Radius { get; set; } = 0.5f;

    [Layout(Optional = true)]
    public float Height { get; set; } = 2;

    public override Bounds WorldBounds
    {
        get
        {
            var (a, b, radius) = InWorld();
            return Bounds.Between(Vector3.Min(a, b) - new Vector3(radius), Vector3.Max(a, b) + new Vector3(radius));
        }
    }

    internal override bool Meets(in Ray ray, float length, out float distance)
    {
        var (a, b, radius) = InWorld();
        distance = float.PositiveInfinity;
        var best = MathF.Min(MeetsBall(ray, a, radius), MeetsBall(ray, b, radius));
        var axis = b - a;
        var height = axis.Length();
        if (height > 1e-6f)
        {
            best = MathF.Min(best, MeetsSide(ray, a, axis / height, height, radius));
        }
        distance = best;
        return float.IsFinite(best) && best <= length && !Inside(ray.Origin, a, b, radius);
    }

    internal override Vector3 Furthest(Vector3 way)
    {
        var (a, b, radius) = InWorld();
        return (Vector3.Dot(way, b - a) > 0 ? b : a) + (way.LengthSquared() > 0 ? Vector3.Normalize(way) * radius : default);
    }

    /// <summary>The centres of the round ends, and the radius.</summary>
    private (Vector3 A, Vector3 B, float Radius) InWorld()
    {
        var scale = Vector3.Abs(Transform.WorldScale);
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        var half = MathF.Max(0, Height * scale.Y / 2 - radius);
        var centre = Transform.PointToWorld(Centre);
        var up = Transform.Up * half;
        return (centre - up, centre + up, radius);
    }

    private static bool Inside(Vector3 p, Vector3 a, Vector3 b, float radius)
    {
        var axis = b - a;
        var along = axis.LengthSquared() > 0 ? Math.Clamp(Vector3.Dot(p - a, axis) / axis.LengthSquared(), 0, 1) : 0;
        return Vector3.DistanceSquared(p, a + axis * along) < radius * radius;
    }

    private static float MeetsBall(in Ray ray, Vector3 centre, float radius)
    {
        var to = ray.Origin - centre;
        return Nearest(1, Vector3.Dot(to, ray.Direction), to.LengthSquared() - radius * radius);
    }

    private static float MeetsSide(in Ray ray, Vector3 a, Vector3 axis, float height, float radius)
    {
        var to = ray.Origin - a;
        var way = ray.Direction - axis * Vector3.Dot(ray.Direction, axis);
        var off = to - axis * Vector3.Dot(to, axis);
        var t = Nearest(way.LengthSquared(), Vector3.Dot(way, off), off.LengthSquared() - radius * radius);
        var along = Vector3.Dot(to + ray.Direction * t, axis);
        return along >= 0 && along <= height ? t : float.PositiveInfinity;
    }

    /// <summary>The first t >= 0 with a t² + 2 b t + c = 0.</summary>
    private static float Nearest(float a, float b, float c)
    {
        var root = b * b - a * c;
        if (a < 1e-12f || root < 0)
        {
            return float.PositiveInfinity;
        }
        var t = (-b - MathF.Sqrt(root)) / a;
        return t >= 0 ? t : float.PositiveInfinity;
    }
}
