using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>A light in a street, in the room of the solids.</summary>
public readonly record struct TownLight(Vector3 Place, Vector3 Colour, bool IsLantern);

/// <summary>What stands in a town, by day and by night alike, and where people can go: within the corners of its "walk" line.</summary>
public sealed class Town
{
    public const string Folder = "content/towns";

    /// <summary>Surface of what the wind moves.</summary>
    public const byte Swaying = 4;

    /// <summary>How far walkers keep off what stands.</summary>
    public const float Margin = .35f;

    const float GroundMargin = 14;

    public Town(SceneText text)
    {
        var corners = text.Lines.First(line => line.What == "walk").Words;
        Outline = [.. Enumerable.Range(0, corners.Count / 2).Select(i => new Vector2(corners.Value(i * 2), corners.Value(i * 2 + 1)))];
        var (low, high) = (Outline.Aggregate(Vector2.Min), Outline.Aggregate(Vector2.Max));
        Middle = new Vector3((low.X + high.X) / 2, 0, (low.Y + high.Y) / 2 + 4);
        var ground = new Ground(text.Lines, 140) { IsNear = (x, z) => x > low.X - GroundMargin && x < high.X + GroundMargin && z > low.Y - 8 && z < high.Y + GroundMargin };
        (Land, Water) = ground.Make();

        var around = new WalkMap(Outline, [], 0);
        foreach (var line in text.Lines.Where(line => TownThings.Find(line.What) is not null))
        {
            var (spot, solid) = (Spot.Of(line.Words), TownThings.Find(line.What)!(line.Words));
            var placed = new Solid();
            placed.Append(solid, SceneSolids.PlaceOf(spot));
            byte surface = TownThings.Swaying.Contains(line.What) ? Swaying : default;
            (line.When == "festive" ? Festive : Standing).T.AddRange(placed.T.Select(face => face with { Mat = surface }));
            if (line.What == "bridge")
            {
                Arches.Add(new Vector4(spot.X, spot.Z, line.Words.Number("wide", 4.6f) / 2, line.Words.Number("length", 6) / 2));
            }
            else if (!TownThings.Open.Contains(line.What) && line.When == "" && SceneSolids.Footprint(solid, spot) is var block && block.Any(around.IsOpen))
            {
                Blocks.Add(block);
            }
        }
    }

    public Vector2[] Outline { get; }

    /// <summary>Of what is seen, in the scene.</summary>
    public Vector3 Middle { get; }

    public Solid Land { get; }

    public Solid Water { get; }

    public Solid Standing { get; } = new();

    /// <summary>Put up for holidays.</summary>
    public Solid Festive { get; } = new();

    public List<Vector2[]> Blocks { get; } = [];

    /// <summary>The bridges, as <see cref="WalkArea.Arches"/> has them.</summary>
    public List<Vector4> Arches { get; } = [];

    /// <summary>Faces that shine and lie together are one light. That of a window lies a little before it.</summary>
    public static List<TownLight> LightsOf(Solid solid)
    {
        var groups = new List<List<TownLight>>();
        foreach (var face in solid.T.Where(face => face.Em > 0 && FaceMesh.HasArea(face)))
        {
            bool isLantern = face.Em > Houses.Lit;
            var light = new TownLight((face.A + face.B + face.C) / 3 + FaceMesh.Normal(face.A, face.B, face.C) * (isLantern ? 0 : .9f), face.CA, isLantern);
            if (groups.Count > 0 && groups[^1][0].IsLantern == isLantern && Vector3.Distance(groups[^1][0].Place, light.Place) < (isLantern ? .7f : 1.2f))
            {
                groups[^1].Add(light);
            }
            else
            {
                groups.Add([light]);
            }
        }

        return [.. groups.Select(group => group[0] with { Place = group.Aggregate(Vector3.Zero, (sum, light) => sum + light.Place) / group.Count })];
    }
}
