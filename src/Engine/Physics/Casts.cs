using System.Numerics;

namespace Engine;

/// <summary>Where a ray met a collider.</summary>
public readonly record struct Hit(Vector3 Point, float Distance, Collider Collider);

/// <summary>Rays against the colliders that are switched on, as they stand now.</summary>
public static class Casts
{
    /// <summary>All layers but 2, which is for what rays should pass.</summary>
    public const int Usual = ~(1 << 2);

    /// <summary>The nearest hit.</summary>
    public static bool First(Ray ray, out Hit hit, float length = float.PositiveInfinity, int mask = Usual)
    {
        hit = default;
        var found = false;
        foreach (var collider in Collider.Live.Read())
        {
            if ((mask & (1 << collider.Owner.Layer)) != 0 && collider.Meets(ray, length, out var distance)
                && (!found || distance < hit.Distance))
            {
                found = true;
                hit = new Hit(ray.At(distance), distance, collider);
            }
        }
        return found;
    }

    /// <summary>All hits, nearest first.</summary>
    public static Hit[] All(Ray ray, float length = float.PositiveInfinity, int mask = Usual)
    {
        var hits = new List<Hit>();
        All(ray, hits, length, mask);
        return [.. hits];
    }

    /// <summary>As above, into a list that the caller keeps.</summary>
    public static void All(Ray ray, List<Hit> hits, float length = float.PositiveInfinity, int mask = Usual)
    {
        hits.Clear();
        foreach (var collider in Collider.Live.Read())
        {
            if ((mask & (1 << collider.Owner.Layer)) != 0 && collider.Meets(ray, length, out var distance))
            {
                hits.Add(new Hit(ray.At(distance), distance, collider));
            }
        }
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }
}
