using System.Numerics;

namespace Client;

/// <summary>Directions on the field, where two places may be the same.</summary>
public static class Ways
{
    /// <summary>Of length 1, or zero for no way at all.</summary>
    public static Vector3 Unit(Vector3 way) => way.LengthSquared() > 1e-10f ? Vector3.Normalize(way) : default;

    public static Vector3 Between(Vector3 from, Vector3 to) => Unit(to - from);

    /// <summary>A step that never goes past the goal.</summary>
    public static Vector3 Towards(Vector3 from, Vector3 to, float step) =>
        Vector3.Distance(from, to) <= step ? to : from + (Between(from, to) * step);
}
