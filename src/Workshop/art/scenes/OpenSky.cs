using System.Numerics;

namespace Workshop;

/// <summary>
/// How much of the sky each place sees between things that stand:
/// corners under eaves and between walls are darker.
/// </summary>
public sealed class OpenSky
{
    const int Directions = 20;

    readonly (Vector3 Way, DepthMap Map)[] _parts;
    readonly float _margin;

    /// <param name="standing">What hides the sky.</param>
    /// <param name="size">Pixels of the pictures from each part of the sky.</param>
    public OpenSky(Solid standing, int size)
    {
        var (centre, reach) = Extent(standing.T);
        _margin = 2.2f * reach / size + .06f;
        _parts = [.. Enumerable.Range(0, Directions).AsParallel().AsOrdered()
            .Select(i => (Way(i), new DepthMap(standing.T, Way(i), centre, reach, size)))];
    }

    /// <summary>Darkens the corners of faces by the part of the sky that is hidden from them.</summary>
    public void Shade(Solid solid) => Parallel.For(0, solid.T.Count, i => solid.T[i] = Shaded(solid.T[i]));

    Tri Shaded(Tri face)
    {
        var normal = Vector3.Normalize(Vector3.Cross(face.B - face.A, face.C - face.A));
        if (face.Em > 0 || face.Mat is FaceMesh.Water or FaceMesh.Grass || float.IsNaN(normal.X))
        {
            return face;
        }

        // A quarter of the way to the middle, so that the neighbour in the same corner doesn't hide everything.
        var middle = (face.A + face.B + face.C) / 3;
        face.CA *= Light(Vector3.Lerp(face.A, middle, .25f), normal);
        face.CB *= Light(Vector3.Lerp(face.B, middle, .25f), normal);
        face.CC *= Light(Vector3.Lerp(face.C, middle, .25f), normal);
        return face;
    }

    public float Light(Vector3 point, Vector3 normal)
    {
        float seen = 0,
            whole = .001f;
        foreach (var (way, map) in _parts)
        {
            // A face seen at a flat angle covers much depth in one pixel.
            float facing = MathF.Max(0, Vector3.Dot(way, normal)),
                weight = facing + .06f;
            whole += weight;
            seen += map.Reaches(point + normal * .05f, _margin / MathF.Max(.2f, facing)) ? weight : 0;
        }

        return .42f + .58f * seen / whole;
    }

    /// <summary>Evenly spread over the upper half of the sky, and a little below the horizon for undersides.</summary>
    static Vector3 Way(int index)
    {
        float y = 1 - 1.1f * (index + .5f) / Directions,
            angle = index * 2.39996f,
            wide = MathF.Sqrt(1 - y * y);
        return new(wide * MathF.Cos(angle), y, wide * MathF.Sin(angle));
    }

    static (Vector3 Centre, float Reach) Extent(List<Tri> faces)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var face in faces)
        {
            low = Vector3.Min(low, Vector3.Min(face.A, Vector3.Min(face.B, face.C)));
            high = Vector3.Max(high, Vector3.Max(face.A, Vector3.Max(face.B, face.C)));
        }

        return ((low + high) / 2, (high - low).Length() / 2 + .1f);
    }
}
