using System.Numerics;

namespace Engine;

/// <summary>
/// Where agents can walk: inside the outline and outside the blocks, seen from above as (x, z).
/// The shortest way leads from corner to corner, so the corners that see each other are the map; A* picks among them.
/// </summary>
public sealed class WalkMap
{
    private const float Clear = 0.01f;
    private readonly Vector2[][] _edges;
    private readonly Bounds2[] _boxes;
    private readonly Vector2[] _corners;
    private readonly (int To, float Length)[]?[] _seen;

    /// <summary>
    /// Polygons may turn either way. Blocks grow by <paramref name="margin"/>,
    /// so that agents keep off the walls.
    /// </summary>
    public WalkMap(Vector2[] outline, IEnumerable<Vector2[]> blocks, float margin = 0.5f)
    {
        _edges = [Grow(outline, -margin), .. blocks.Select(b => Grow(b, margin))];
        _boxes = Array.ConvertAll(_edges, Bounds2.Around);
        _corners = [.. _edges.SelectMany((e, i) => Grow(e, i == 0 ? -Clear : Clear)).Where(IsOpen)];
        _seen = new (int, float)[]?[_corners.Length];
    }

    /// <summary>Height of the ground.</summary>
    public Func<Vector2, float> Height { get; init; } = static _ => 0;

    public bool IsOpen(Vector2 p)
    {
        for (var i = 0; i < _edges.Length; i++)
        {
            if (i == 0 != (_boxes[i].Holds(p) && Inside(_edges[i], p)))
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>The point itself, or the nearest one that can be walked to.</summary>
    public Vector2 Nearest(Vector2 p)
    {
        if (IsOpen(p))
        {
            return p;
        }
        var best = p;
        var distance = float.PositiveInfinity;
        foreach (var edges in _edges)
        {
            for (var i = 0; i < edges.Length; i++)
            {
                var a = edges[i];
                var ab = edges[(i + 1) % edges.Length] - a;
                // Not quite to the end: there it would lie on the next edge, and see nothing.
                var end = MathF.Min(0.5f, 2 * Clear / MathF.Max(ab.Length(), 1e-6f));
                var on = a + ab * Math.Clamp(Vector2.Dot(p - a, ab) / MathF.Max(ab.LengthSquared(), 1e-12f), end, 1 - end);
                var off = Vector2.Normalize(new Vector2(-ab.Y, ab.X)) * Clear;
                foreach (var open in (ReadOnlySpan<Vector2>)[on + off, on - off])
                {
                    if (Vector2.DistanceSquared(p, open) < distance && IsOpen(open))
                    {
                        distance = Vector2.DistanceSquared(p, open);
                        best = open;
                    }
                }
            }
        }
        return best;
    }

    /// <summary>Whether nothing stands between two open points.</summary>
    public bool CanSee(Vector2 from, Vector2 to)
    {
        var box = new Bounds2(Vector2.Min(from, to), Vector2.Max(from, to));
        for (var i = 0; i < _edges.Length; i++)
        {
            if (!_boxes[i].Meets(box))
            {
                continue;
            }
            var edges = _edges[i];
            for (var j = 0; j < edges.Length; j++)
            {
                if (Cross(from, to, edges[j], edges[(j + 1) % edges.Length]))
                {
                    return false;
                }
            }
        }
        return true;
    }

    /// <summary>Fills in the corners of the shortest way, its end included; answers false when there is none.</summary>
    public bool FindWay(Vector2 from, Vector2 to, List<Vector2> way)
    {
        way.Clear();
        from = Nearest(from);
        to = Nearest(to);
        if (CanSee(from, to))
        {
            way.Add(to);
            return true;
        }
        var start = _corners.Length;
        var cost = new float[start];
        var before = new int[start];
        Array.Fill(cost, float.PositiveInfinity);
        var open = new PriorityQueue<int, float>();
        for (var i = 0; i < start; i++)
        {
            if (CanSee(from, _corners[i]))
            {
                cost[i] = Vector2.Distance(from, _corners[i]);
                before[i] = start;
                open.Enqueue(i, cost[i] + Vector2.Distance(_corners[i], to));
            }
        }
        var best = float.PositiveInfinity;
        var last = -1;
        while (open.TryDequeue(out var at, out var least) && least < best)
        {
            if (CanSee(_corners[at], to) && cost[at] + Vector2.Distance(_corners[at], to) is var whole && whole < best)
            {
                (best, last) = (whole, at);
            }
            foreach (var (next, length) in Neighbours(at))
            {
                if (cost[at] + length < cost[next])
                {
                    cost[next] = cost[at] + length;
                    before[next] = at;
                    open.Enqueue(next, cost[next] + Vector2.Distance(_corners[next], to));
                }
            }
        }
        if (last < 0)
        {
            return false;
        }
        way.Add(to);
        for (var i = last; i != start; i = before[i])
        {
            way.Add(_corners[i]);
        }
        way.Reverse();
        return true;
    }

    /// <summary>The corners seen from one, found when first needed.</summary>
    private (int To, float Length)[] Neighbours(int corner)
    {
        if (_seen[corner] is { } known)
        {
            return known;
        }
        var found = new List<(int, float)>();
        for (var i = 0; i < _corners.Length; i++)
        {
            if (i != corner && CanSee(_corners[corner], _corners[i]))
            {
                found.Add((i, Vector2.Distance(_corners[corner], _corners[i])));
            }
        }
        return _seen[corner] = [.. found];
    }

    /// <summary>Moves every edge outwards by the margin.</summary>
    private static Vector2[] Grow(Vector2[] polygon, float margin)
    {
        var area = 0f;
        for (var i = 0; i < polygon.Length; i++)
        {
            var (a, b) = (polygon[i], polygon[(i + 1) % polygon.Length]);
            area += a.X * b.Y - a.Y * b.X;
        }
        var side = area > 0 ? 1 : -1;
        var grown = new Vector2[polygon.Length];
        for (var i = 0; i < polygon.Length; i++)
        {
            var p = polygon[i];
            var first = Outwards(polygon[(i + polygon.Length - 1) % polygon.Length], p, side);
            var second = Outwards(p, polygon[(i + 1) % polygon.Length], side);
            // A very sharp corner would reach out far.
            grown[i] = p + (first + second) * (margin / MathF.Max(0.25f, 1 + Vector2.Dot(first, second)));
        }
        return grown;
    }

    private static Vector2 Outwards(Vector2 a, Vector2 b, int side)
    {
        var ab = b - a;
        return ab == default ? default : Vector2.Normalize(new Vector2(ab.Y, -ab.X)) * side;
    }

    private static bool Inside(Vector2[] polygon, Vector2 p)
    {
        var inside = false;
        for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
        {
            var (a, b) = (polygon[i], polygon[j]);
            if (a.Y > p.Y != b.Y > p.Y && p.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y) + a.X)
            {
                inside = !inside;
            }
        }
        return inside;
    }

    private static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        static float Side(Vector2 a, Vector2 b, Vector2 p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X);
        return Side(a, b, c) > 0 != Side(a, b, d) > 0 && Side(c, d, a) > 0 != Side(c, d, b) > 0;
    }

    private readonly record struct Bounds2(Vector2 Min, Vector2 Max)
    {
        public static Bounds2 Around(Vector2[] points) => new(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));

        public bool Holds(Vector2 p) => p.X >= Min.X && p.Y >= Min.Y && p.X <= Max.X && p.Y <= Max.Y;

        public bool Meets(Bounds2 o) => o.Min.X <= Max.X && o.Min.Y <= Max.Y && o.Max.X >= Min.X && o.Max.Y >= Min.Y;
    }
}
