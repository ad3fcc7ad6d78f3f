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

    /// <summary>A step that starts and ends softly, and comes close to the goal in about the given time.</summary>
    public static Vector3 Settle(Vector3 from, Vector3 to, ref Vector3 speed, float time, float step)
    {
        var spring = 2 / MathF.Max(time, 1e-4f);
        var fading = MathF.Exp(-spring * step);
        var (gap, pull) = (from - to, (speed + (spring * (from - to))) * step);
        speed = (speed - (spring * pull)) * fading;
        return to + ((gap + pull) * fading);
    }
}
