using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// Turns solids into meshes of the engine. Its x runs the other way, its colours are those of the screen, and a vertex alpha of 0
/// marks what shines by itself. Faces are flat, so vertices are shared only within a plane.
/// </summary>
public static class FaceMesh
{
    // The surfaces that a solid's faces may have.
    public const byte Plain = 0;
    public const byte Water = 1;

    /// <summary>Too thin to have a side: it takes light like the ground it grows from.</summary>
    public const byte Grass = 2;
    public const byte Metal = 3;

    /// <summary>Triangles of one material follow each other; the parts are in the order of <see cref="Surfaces"/>.</summary>
    public static Mesh Of(Solid solid)
    {
        var mesh = new Builder();
        var parts = new List<int>();
        foreach (var surface in Surfaces(solid))
        {
            parts.Add(mesh.Triangles.Count);
            foreach (var face in solid.T.Where(face => face.Mat == surface && HasArea(face)))
            {
                var (a, b, c) = (Place(face.A), Place(face.C), Place(face.B));
                var normal = surface == Grass ? Vector3.UnitY : Normal(a, b, c);
                mesh.Add(a, normal, Colour(face.CA, face.Em));
                mesh.Add(b, normal, Colour(face.CC, face.Em));
                mesh.Add(c, normal, Colour(face.CB, face.Em));
            }
        }

        return mesh.ToMesh([.. parts]);
    }

    /// <summary>The surfaces that a solid has.</summary>
    public static byte[] Surfaces(Solid solid) => [.. solid.T.Select(face => face.Mat).Distinct().Order()];

    /// <summary>The tip of a cone leaves faces that have none.</summary>
    public static bool HasArea(Tri face) => Vector3.Cross(face.B - face.A, face.C - face.A).LengthSquared() > 1e-14f;

    public static Vector3 Place(Vector3 p) => p with { X = -p.X };

    public static Vector3 Normal(Vector3 a, Vector3 b, Vector3 c) =>
        Vector3.Cross(b - a, c - a) is var n && n.LengthSquared() > 1e-16f ? Vector3.Normalize(n) : Vector3.UnitY;

    public static Color Colour(Vector3 linear, float shine)
    {
        static float Part(float x) => MathF.Pow(Math.Clamp(x, 0, 1), 1 / 2.2f);
        return new Color(Part(linear.X), Part(linear.Y), Part(linear.Z), 1 - Math.Clamp(shine, 0, 1));
    }

    sealed class Builder
    {
        readonly Dictionary<(Vector3, Vector3, Color), int> _known = [];
        readonly List<Vector3> points = [],
            _normals = [];
        readonly List<Color> _colours = [];

        public List<int> Triangles { get; } = [];

        public void Add(Vector3 point, Vector3 normal, Color colour)
        {
            if (!_known.TryGetValue((point, normal, colour), out int index))
            {
                _known.Add((point, normal, colour), index = points.Count);
                points.Add(point);
                _normals.Add(normal);
                _colours.Add(colour);
            }

            Triangles.Add(index);
        }

        public Mesh ToMesh(int[] parts)
        {
            var mesh = new Mesh
            {
                Points = [.. points],
                Normals = [.. _normals],
                Colours = [.. _colours],
                Triangles = [.. Triangles],
                PartStarts = parts,
            };
            mesh.RecalcBounds();
            return mesh;
        }
    }
}
