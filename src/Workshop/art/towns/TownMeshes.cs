using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// Cuts a town into plots, so that only those in view are drawn. A vertex knows how much sky it sees, and in its texture
/// coordinates how far the wind moves it and how much light the lanterns give it; their whole parts say which thing it belongs
/// to, so that one that hides the player can go as a whole.
/// </summary>
public sealed class TownMeshes(Town town)
{
    public const int Plots = Columns * Rows;

    const int Columns = 7,
        Rows = 10;

    const float PlotSize = 11,
        LanternReach = 6.8f,
        WindowReach = 3.6f;

    /// <summary>The camera always looks north. These are the corners of its widest picture.</summary>
    static readonly Vector3[] Sight = [new(-1.5f, .6f, 1), new(1.5f, .6f, 1), new(-2.1f, -1.3f, 1), new(2.1f, -1.3f, 1)];

    readonly Lock _cutting = new();
    readonly WalkMap _streets = new(town.Outline, [], -1.5f);
    readonly List<TownLight> _lights = Town.LightsOf(town.Standing);
    readonly ILookup<int, Tri> _plots = town.Standing.T.Concat(town.Land.T)
        .ToLookup(face => PlotOf(FaceMesh.Place(face.A) - town.Middle));
    Mesh[]? _meshes;

    public Town Town => town;

    public Mesh Festive => All()[Plots];

    public Mesh Plot(int plot) => All()[plot];

    // All at once: the pictures of the sky take 190 MB for each town, and go with the last mesh that needs them.
    Mesh[] All()
    {
        lock (_cutting)
        {
            return _meshes ??= Cut(new OpenSky(Near(town), 1536));
        }
    }

    Mesh[] Cut(OpenSky open) =>
        [.. Enumerable.Range(0, Plots).Select(plot => _plots[plot]).Append(town.Festive.T)
            .AsParallel().AsOrdered().Select(faces => Of(faces, open))];

    Mesh Of(IEnumerable<Tri> faces, OpenSky open)
    {
        var known = new Dictionary<(Vector3, Vector3, Vector3), int>();
        var corners = new List<(Vector3 Point, Vector3 Normal, Color Colour, Vector2 Uv)>();
        var triangles = new List<int>();
        foreach (var face in faces.Where(FaceMesh.HasArea))
        {
            var normal = face.Mat == FaceMesh.Grass ? Vector3.UnitY : FaceMesh.Normal(face.A, face.B, face.C);
            if (!Array.Exists(Sight, way => Vector3.Dot(way, normal) < 0) || (normal.Y < -.9f && face.A.Y < 2))
            {
                continue;
            }

            // Light shines through leaves and cloth.
            normal = face.Mat == Town.Swaying ? Vector3.Normalize(normal + new Vector3(0, .6f, -.2f)) : normal;
            foreach (var (point, colour) in new[] { (face.A, face.CA), (face.C, face.CC), (face.B, face.CB) })
            {
                // Faces that are nearly level with each other share their corners.
                var key = (point, Vector3.Round(normal * 2.2f), colour);
                if (!known.TryGetValue(key, out int index))
                {
                    known.Add(key, index = corners.Count);
                    float sky = face.Em > 0 || face.Mat == FaceMesh.Grass
                        ? 1
                        : open.Light(Vector3.Lerp(point, (face.A + face.B + face.C) / 3, .15f), normal),
                        sway = face.Mat == Town.Swaying ? Math.Clamp(point.Y / 3, 0, 1) : 0;
                    sky = MathF.Pow(sky, face.Mat == Town.Swaying ? .5f : .75f);
                    corners.Add((FaceMesh.Place(point), FaceMesh.Place(normal), FaceMesh.Colour(colour * sky, face.Em),
                        Packed(face.Thing, sway, Lamplight(point, normal))));
                }

                triangles.Add(index);
            }
        }

        var mesh = new Mesh
        {
            Points = [.. corners.Select(corner => corner.Point)],
            Normals = [.. corners.Select(corner => corner.Normal)],
            Colours = [.. corners.Select(corner => corner.Colour)],
            Uv = [.. corners.Select(corner => corner.Uv)],
            Triangles = [.. triangles],
        };
        mesh.RecalcBounds();
        return mesh;
    }

    /// <summary>Without the far hills, which would make the pictures of the sky coarse.</summary>
    static Solid Near(Town town)
    {
        var near = new Solid();
        near.T.AddRange(town.Standing.T.Where(face => Vector3.Distance(FaceMesh.Place(face.A), town.Middle) < 56));
        return near;
    }

    /// <summary>
    /// The shader of the towns takes this apart: quarters of a metre to the side;
    /// half metres into the depth, times 16, and half the width in half metres.
    /// </summary>
    Vector2 Packed(ushort thing, float sway, float light)
    {
        var whole = Vector2.Zero;
        if (thing > 0)
        {
            var tall = town.Tall[thing - 1];
            whole = new(MathF.Round(tall.X * 4), MathF.Round(tall.Y * 2) * 16 + Math.Clamp(MathF.Ceiling(tall.Z * 2), 1, 15));
        }

        return whole + Vector2.Min(new(sway, light), new(.99f));
    }

    static int PlotOf(Vector3 fromMiddle)
    {
        var from = fromMiddle / PlotSize;
        return (int)Math.Clamp(from.Z + Rows / 2f, 0, Rows - 1) * Columns
            + (int)Math.Clamp(from.X + Columns / 2f, 0, Columns - 1);
    }

    /// <summary>Many lanterns together are hardly brighter than a few, and no street is quite dark.</summary>
    float Lamplight(Vector3 point, Vector3 normal)
    {
        float sum = point.Y < 1 && _streets.IsOpen(new(-point.X, point.Z)) ? .08f : 0;
        foreach (var light in _lights)
        {
            var way = light.Place - point;
            float far = way.Length() + .01f,
                near = 1 - far / (light.IsLantern ? LanternReach : WindowReach);
            if (near > 0)
            {
                sum += near * near * (light.IsLantern ? .95f : .5f) * MathF.Max(0, .35f + .65f * Vector3.Dot(normal, way) / far);
            }
        }

        return 1 - MathF.Exp(-sum);
    }
}
