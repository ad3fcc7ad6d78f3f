using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// The shape of open country. <c>land left near right far cell=4</c> gives its extent, <c>rise x z wide deep height</c> a hill,
/// and <c>level left near right far y=0</c> a place that troops need flat and empty. Roads and rivers run through level valleys.
/// </summary>
public sealed class Landscape
{
    /// <summary>Cells over which a hill comes down to what is level.</summary>
    const float Slope = 4;

    readonly (Vector2 Middle, Vector2 Reach, float Height)[] _rises;
    readonly List<(Vector2 Low, Vector2 High, float Y)> _levels;

    public Landscape(IReadOnlyList<SceneLine> lines)
    {
        IEnumerable<Words> All(string what) => lines.Where(line => line.What == what).Select(line => line.Words);
        var land = All("land").First();
        (Low, High, Cell) = (PointOf(land, 0), PointOf(land, 2), land.Number("cell", 4));
        _rises = [.. All("rise").Select(words => (PointOf(words, 0), PointOf(words, 2), words.Value(4)))];
        _levels = [.. All("level").Select(words => (PointOf(words, 0), PointOf(words, 2), words.Number("y", 0)))];
        Roads = [.. All("road").Select(Course.Of)];
        Rivers = [.. All("river").Select(Course.Of)];
    }

    public Vector2 Low { get; }

    public Vector2 High { get; }

    public float Cell { get; }

    public List<Course> Roads { get; }

    public List<Course> Rivers { get; }

    public static Vector2 PointOf(Words words, int first) => new(words.Value(first), words.Value(first + 1));

    /// <summary>The same number from 0 to 1 for the same place, on every machine.</summary>
    public static float Chance(int x, int z, int seed)
    {
        uint mixed = unchecked((uint)(x * 374761393 + z * 668265263 + seed * 1442695041));
        mixed = unchecked((mixed ^ (mixed >> 13)) * 1274126177);
        return ((mixed ^ (mixed >> 16)) & 0xFFFF) / 65536f;
    }

    public void Level(Vector2 middle, float reach) => _levels.Add((middle - new Vector2(reach), middle + new Vector2(reach), 0));

    /// <summary>Whether something of that reach would stand in nobody's way.</summary>
    public bool IsFree(Vector2 place, float reach) =>
        WayGap(place, reach) >= reach && _levels.TrueForAll(level => Gap(place, level) >= reach);

    /// <summary>How far it is to the nearest road or river, up to <paramref name="most"/>.</summary>
    public float WayGap(Vector2 place, float most) =>
        Roads.Concat(Rivers).Aggregate(most, (least, course) => course.Gap(place, least));

    public float HeightAt(Vector2 place)
    {
        float height = 0,
            slope = Slope * Cell;
        foreach (var (middle, reach, top) in _rises)
        {
            height += top * Eased(1 - ((place - middle) / reach).Length());
        }

        height *= height > 0 ? Eased((WayGap(place, slope + Cell) - Cell) / slope) : 1;
        return _levels.Aggregate(height,
            (before, level) => float.Lerp(level.Y, before, Eased((Gap(place, level) - Cell) / slope)));
    }

    /// <summary>
    /// Uneven triangles, each a shade of its own (hardly so on the plain),
    /// under the one picture of the whole land.
    /// </summary>
    public Mesh ToMesh()
    {
        int across = (int)MathF.Ceiling((High.X - Low.X) / Cell),
            along = (int)MathF.Ceiling((High.Y - Low.Y) / Cell);
        var corners = Enumerable.Range(0, (across + 1) * (along + 1))
            .Select(i => Corner(i % (across + 1), i / (across + 1))).ToArray();
        var faces = new List<Vector3>();
        for (int z = 0; z < along; z++)
        {
            for (int x = 0; x < across; x++)
            {
                int a = z * (across + 1) + x,
                    b = a + across + 1;
                int[] order = Chance(x, z, 3) < .5f ? [a, b, b + 1, a, b + 1, a + 1] : [a, b, a + 1, a + 1, b, b + 1];
                faces.AddRange(order.Select(corner => corners[corner]));
            }
        }

        var mesh = new Mesh
        {
            Points = [.. faces],
            Normals = [.. faces.Select((_, i) => FaceMesh.Normal(faces[i / 3 * 3], faces[i / 3 * 3 + 1], faces[i / 3 * 3 + 2]))],
            Uv = [.. faces.Select(point => (new Vector2(point.X, point.Z) - Low) / (High - Low))],
            Colours = [.. faces.Select((_, i) => 1 - (faces[i / 3 * 3].Y == 0 ? .025f : .07f) * Chance(i / 3, 0, 4))
                .Select(light => new Color(light, light, light))],
            Triangles = [.. Enumerable.Range(0, faces.Count)],
        };
        mesh.RecalcBounds();
        return mesh;
    }

    static float Eased(float part) => Math.Clamp(part, 0, 1) is var t ? t * t * (3 - 2 * t) : 0;

    static float Gap(Vector2 place, (Vector2 Low, Vector2 High, float Y) level) =>
        Vector2.Distance(place, Vector2.Clamp(place, level.Low, level.High));

    Vector3 Corner(int x, int z)
    {
        var place = Vector2.Clamp(
            Low + new Vector2(x + .6f * Chance(x, z, 1) - .3f, z + .6f * Chance(x, z, 2) - .3f) * Cell, Low, High);
        return new(place.X, HeightAt(place), place.Y);
    }
}
