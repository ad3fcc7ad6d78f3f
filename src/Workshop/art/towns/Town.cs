using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>A light in a street, in the space of the solids.</summary>
public readonly record struct TownLight(Vector3 Place, Vector3 Colour, bool IsLantern);

/// <summary>
/// What stands in a town, by day and by night alike, and where people can go:
/// within the corners of its "walk" line.
/// </summary>
public sealed class Town
{
    public const string Folder = "content/towns";

    /// <summary>Surface of what the wind moves.</summary>
    public const byte Swaying = 4;

    /// <summary>How far walkers keep off what stands.</summary>
    public const float Margin = .35f;

    public const float WaterLevel = -.42f;

    /// <summary>Nothing lower can hide a player from the camera.</summary>
    const float HidingHeight = 1.9f;

    const float GroundMargin = 14;

    public Town(SceneText text)
    {
        var corners = text.Lines.First(line => line.What == "walk").Words;
        Outline =
            [.. Enumerable.Range(0, corners.Count / 2).Select(i => new Vector2(corners.Value(i * 2), corners.Value(i * 2 + 1)))];
        var (low, high) = (Outline.Aggregate(Vector2.Min), Outline.Aggregate(Vector2.Max));
        Middle = new Vector3((low.X + high.X) / 2, 0, (low.Y + high.Y) / 2 + 4);
        var paved = new List<WalkMap>();
        var around = new WalkMap(Outline, [], 0);
        foreach (var line in text.Lines.Where(line => TownThings.Find(line.What) is not null))
        {
            var (spot, solid) = (Spot.Of(line.Words), TownThings.Find(line.What)!(line.Words));
            var placed = new Solid();
            placed.Append(solid, SceneSolids.PlaceOf(spot));
            byte surface = TownThings.Swaying.Contains(line.What) ? Swaying : default;
            ushort thing = Hiding(placed);
            (line.When == "festive" ? Festive : Standing).T.AddRange(placed.T.Select(face =>
                face with { Mat = surface, Thing = thing }));
            if (line.What == "paving")
            {
                paved.Add(new WalkMap(SceneSolids.Footprint(solid, spot), [], -.2f));
            }
            else if (line.What == "bridge")
            {
                Arches.Add(new Vector4(spot.X, spot.Z, line.Words.Number("wide", 4.6f) / 2, line.Words.Number("length", 6) / 2));
            }
            else if (!TownThings.Open.Contains(line.What) && line.When == ""
                && SceneSolids.Footprint(Upright(solid), spot) is var block && block.Any(around.IsOpen))
            {
                Blocks.Add(block);
            }
        }

        // Runners don't pass through those who stand about.
        foreach (var folk in text.Lines.Where(line => line is { What: "folk", When: "" })
            .Select(line => new Vector2(line.Words.Value(0), line.Words.Value(1))).Where(around.IsOpen))
        {
            const float Half = .1f;
            Blocks.Add([folk + new Vector2(-Half, -Half), folk + new Vector2(Half, -Half), folk + new Vector2(Half, Half),
                folk + new Vector2(-Half, Half)]);
        }

        (Land, Water) = new Ground(text.Lines, 140)
        {
            WaterLevel = WaterLevel,
            IsNear = (x, z) =>
                x > low.X - GroundMargin && x < high.X + GroundMargin && z > low.Y - 8 && z < high.Y + GroundMargin,
            IsBare = (x, z) => paved.Exists(pavement => pavement.IsOpen(new(x, z))),
        }.Make();
    }

    public Vector2[] Outline { get; }

    /// <summary>The middle of what is seen, in the space of the scene.</summary>
    public Vector3 Middle { get; }

    public Solid Land { get; }

    public Solid Water { get; }

    public Solid Standing { get; } = new();

    /// <summary>Put up for holidays.</summary>
    public Solid Festive { get; } = new();

    public List<Vector2[]> Blocks { get; } = [];

    /// <summary>
    /// Things that can hide a player: x and z of their middle, and half their width.
    /// A face names its own, counted from 1.
    /// </summary>
    public List<Vector3> Tall { get; } = [];

    /// <summary>The bridges, as <see cref="WalkArea.Arches"/> has them.</summary>
    public List<Vector4> Arches { get; } = [];

    /// <summary>Faces that shine and lie together are one light. That of a window lies a little before it.</summary>
    public static List<TownLight> LightsOf(Solid solid)
    {
        var groups = new List<List<TownLight>>();
        foreach (var face in solid.T.Where(face => face.Em > 0 && FaceMesh.HasArea(face)))
        {
            bool isLantern = face.Em > Houses.Lit;
            var light = new TownLight(
                (face.A + face.B + face.C) / 3 + FaceMesh.Normal(face.A, face.B, face.C) * (isLantern ? 0 : .9f),
                face.CA, isLantern);
            if (groups.Count > 0 && groups[^1][0].IsLantern == isLantern
                && Vector3.Distance(groups[^1][0].Place, light.Place) < (isLantern ? .7f : 1.2f))
            {
                groups[^1].Add(light);
            }
            else
            {
                groups.Add([light]);
            }
        }

        return [.. groups.Select(group =>
            group[0] with { Place = group.Aggregate(Vector3.Zero, (sum, light) => sum + light.Place) / group.Count })];
    }

    /// <summary>Adds it to the tall things if it is one, and gives its number.</summary>
    ushort Hiding(Solid placed)
    {
        if (!placed.T.Exists(face => MathF.Max(face.A.Y, MathF.Max(face.B.Y, face.C.Y)) > HidingHeight))
        {
            return 0;
        }

        var corners = placed.T.SelectMany(face =>
            new[] { FaceMesh.Place(face.A), FaceMesh.Place(face.B), FaceMesh.Place(face.C) }).ToList();
        var (low, high) = (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        Tall.Add(new((low.X + high.X) / 2, (low.Z + high.Z) / 2, (high.X - low.X) / 2));
        return (ushort)Tall.Count;
    }

    /// <summary>Without what lies on the ground.</summary>
    static Solid Upright(Solid solid)
    {
        var upright = new Solid();
        upright.T.AddRange(solid.T.Where(face => face.A.Y + face.B.Y + face.C.Y > .15f));
        return upright;
    }
}
