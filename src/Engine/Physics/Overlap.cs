using System.Numerics;

namespace Engine;

/// <summary>
/// Whether two convex shapes touch, told from their furthest points alone:
/// their difference must hold the origin.
/// </summary>
internal static class Overlap
{
    public static bool Test(Collider a, Collider b)
    {
        if (!a.WorldBounds.Overlaps(b.WorldBounds))
        {
            return false;
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        var way = b.WorldBounds.Centre - a.WorldBounds.Centre;
        if (way.LengthSquared() < 1e-8f)
        {
            return true;
        }
        corners[0] = Difference(a, b, way);
        var count = 1;
        way = -corners[0];
        for (var round = 0; round < 32; round++)
        {
            if (way.LengthSquared() < 1e-10f)
            {
                return true;
            }
            var next = Difference(a, b, way);
            if (Vector3.Dot(next, way) < 0)
            {
                return false;
            }
            corners[count++] = next;
            if (Enclose(corners, ref count, ref way))
            {
                return true;
            }
        }
        return true;
    }

    private static Vector3 Difference(Collider a, Collider b, Vector3 way) => a.Furthest(way) - b.Furthest(-way);

    /// <summary>
    /// Keeps the part of the simplex that is nearest to the origin and aims from there;
    /// true once the origin lies inside.
    /// </summary>
    private static bool Enclose(Span<Vector3> s, ref int count, ref Vector3 way)
    {
        // The newest corner comes first.
        for (var i = count - 1; i > 0; i--)
        {
            (s[i], s[i - 1]) = (s[i - 1], s[i]);
        }
        return count switch
        {
            2 => Line(s, ref count, ref way),
            3 => Triangle(s, ref count, ref way),
            _ => Pyramid(s, ref count, ref way),
        };
    }

    private static bool Line(Span<Vector3> s, ref int count, ref Vector3 way)
    {
        var ab = s[1] - s[0];
        if (Vector3.Dot(ab, -s[0]) > 0)
        {
            way = Vector3.Cross(Vector3.Cross(ab, -s[0]), ab);
        }
        else
        {
            count = 1;
            way = -s[0];
        }
        return false;
    }

    private static bool Triangle(Span<Vector3> s, ref int count, ref Vector3 way)
    {
        var ab = s[1] - s[0];
        var ac = s[2] - s[0];
        var normal = Vector3.Cross(ab, ac);
        if (Vector3.Dot(Vector3.Cross(normal, ac), -s[0]) > 0)
        {
            if (Vector3.Dot(ac, -s[0]) > 0)
            {
                s[1] = s[2];
                count = 2;
                way = Vector3.Cross(Vector3.Cross(ac, -s[0]), ac);
                return false;
            }
            count = 2;
            return Line(s, ref count, ref way);
        }
        if (Vector3.Dot(Vector3.Cross(ab, normal), -s[0]) > 0)
        {
            count = 2;
            return Line(s, ref count, ref way);
        }
        if (Vector3.Dot(normal, -s[0]) > 0)
        {
            way = normal;
        }
        else
        {
            (s[1], s[2]) = (s[2], s[1]);
            way = -normal;
        }
        return false;
    }

    private static bool Pyramid(Span<Vector3> s, ref int count, ref Vector3 way)
    {
        var (a, b, c, d) = (s[0], s[1], s[2], s[3]);
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), -a) > 0)
        {
            count = 3;
            return Triangle(s, ref count, ref way);
        }
        if (Vector3.Dot(Vector3.Cross(c - a, d - a), -a) > 0)
        {
            (s[1], s[2]) = (c, d);
            count = 3;
            return Triangle(s, ref count, ref way);
        }
        if (Vector3.Dot(Vector3.Cross(d - a, b - a), -a) > 0)
        {
            (s[1], s[2]) = (d, b);
            count = 3;
            return Triangle(s, ref count, ref way);
        }
        return true;
    }
}
