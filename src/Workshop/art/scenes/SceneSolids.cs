using System.Numerics;

namespace Workshop;

/// <summary>Everything that stands in a scene, as solids: large things once for each kind, the rest together with the ground.</summary>
public sealed class SceneSolids
{
    public sealed record Standing(string Mesh, Words Words, Spot Spot);

    readonly Dictionary<string, Solid> kinds = [];

    public SceneSolids(SceneVariant scene)
    {
        var lines = scene.Lines.ToList();
        var ground = new Ground(lines, Option(lines, "reach", 66));
        (Land, Water) = ground.Make();
        var rest = new Solid();
        var all = new Solid();
        foreach (var line in lines.Where(line => Things.All.ContainsKey(line.What)))
        {
            var spot = Spot.Of(line.Words);
            var key = KindOf(line.Words);
            if (!kinds.TryGetValue(key, out var solid))
            {
                kinds.Add(key, solid = Things.All[line.What](line.Words));
            }

            all.Append(solid, PlaceOf(spot));
            if (Things.Large.Contains(line.What))
            {
                Large.Add(new Standing(MeshOf(line.What, key), line.Words, spot));
            }
            else
            {
                rest.Append(solid, PlaceOf(spot));
            }

            if (Things.Blocking.Contains(line.What))
            {
                Blocks.Add(Footprint(solid, spot));
            }
        }

        (Rest, All) = (rest, all);
    }

    public Solid Land { get; }

    public Solid Water { get; }

    public Solid Rest { get; }

    /// <summary>All that can throw shadows.</summary>
    public Solid All { get; }

    public List<Standing> Large { get; } = [];

    /// <summary>What walkers go around, seen from above.</summary>
    public List<Vector2[]> Blocks { get; } = [];

    public static float Option(List<SceneLine> lines, string name, float fallback) => lines.Find(line => line.What == name)?.Words.Value(0) ?? fallback;

    /// <summary>The large things of a scene by the name of their mesh, without placing anything.</summary>
    public static IEnumerable<(string Mesh, Words Words)> Kinds(SceneVariant scene) =>
        scene.Lines.Where(line => Things.Large.Contains(line.What)).Select(line => (MeshOf(line.What, KindOf(line.Words)), line.Words)).DistinctBy(kind => kind.Item1);

    static string KindOf(Words words) => words.Name + " " + string.Join(' ', words.Options.Where(option => option.Key is not ("size" or "y")).OrderBy(option => option.Key, StringComparer.Ordinal).Select(option => $"{option.Key}={option.Value}"));

    static string MeshOf(string what, string kind) => $"{what}_{InputDigests.OfText(kind)[..6]}";

    internal static Matrix4x4 PlaceOf(Spot spot) => Matrix4x4.CreateScale(spot.Size) * Matrix4x4.CreateRotationY(-spot.Facing * MathF.PI / 180) * Matrix4x4.CreateTranslation(-spot.X, spot.Y, spot.Z);

    /// <summary>The rectangle that a thing covers at the height of a walker.</summary>
    internal static Vector2[] Footprint(Solid solid, Spot spot)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var point in solid.T.SelectMany(face => new[] { face.A, face.B, face.C }).Where(point => point.Y < 1.3f))
        {
            low = Vector2.Min(low, new Vector2(-point.X, point.Z));
            high = Vector2.Max(high, new Vector2(-point.X, point.Z));
        }

        var turn = Matrix3x2.CreateScale(spot.Size) * Matrix3x2.CreateRotation(-spot.Facing * MathF.PI / 180) * Matrix3x2.CreateTranslation(spot.X, spot.Z);
        return [.. new[] { low, new(low.X, high.Y), high, new(high.X, low.Y) }.Select(corner => Vector2.Transform(corner, turn))];
    }
}
