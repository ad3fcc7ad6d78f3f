using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// Picks the triangles of a mesh that a camera can see.
/// That takes far less than a slow device needs to find out the same.
/// </summary>
internal sealed class Faces
{
    /// <summary>Triangles that follow each other mostly lie together, so each run of this many gets one box.</summary>
    private const int Run = 48;

    private static readonly Frustum _frustum = new();

    private readonly int[] _triangles;
    private readonly Vector4[] _planes;
    private readonly Bounds[] _runs;

    public Faces(Mesh mesh)
    {
        var points = mesh.Points;
        _triangles = mesh.Triangles;
        _planes = new Vector4[_triangles.Length / 3];
        _runs = new Bounds[(_planes.Length + Run - 1) / Run];
        Vector3 low = default, high = default;
        for (int i = 0; i < _planes.Length; i++)
        {
            var (a, b, c) = (points[_triangles[i * 3]], points[_triangles[(i * 3) + 1]], points[_triangles[(i * 3) + 2]]);
            var front = Vector3.Cross(b - a, c - a);
            _planes[i] = new Vector4(front, -Vector3.Dot(front, a));
            low = Vector3.Min(Vector3.Min(i % Run == 0 ? a : low, a), Vector3.Min(b, c));
            high = Vector3.Max(Vector3.Max(i % Run == 0 ? a : high, a), Vector3.Max(b, c));
            _runs[i / Run] = Bounds.Between(low, high);
        }
    }

    /// <summary>
    /// Writes the corners of the item's triangles that lie in the view and face it,
    /// and answers how many corners those are.
    /// </summary>
    public int Pick(in DrawItem item, CameraView view, Span<int> into)
    {
        _frustum.Set(item.Matrix * view.ViewProjection);
        Matrix4x4.Invert(item.Matrix, out var toMesh);
        var eye = new Vector4(Vector3.Transform(view.Position, toMesh), 1);
        var (first, corners) = item.Mesh!.Part(item.Part);
        int end = (first + corners) / 3;
        int count = 0;
        for (int i = first / 3; i < end;)
        {
            int runEnd = Math.Min(end, ((i / Run) + 1) * Run);
            for (i = _frustum.Sees(_runs[i / Run]) ? i : runEnd; i < runEnd; i++)
            {
                // Written anyway and overwritten if it looks away: a branch here would be guessed wrong half of the time.
                into[count] = _triangles[i * 3];
                into[count + 1] = _triangles[(i * 3) + 1];
                into[count + 2] = _triangles[(i * 3) + 2];
                count += 3 * (Vector4.Dot(_planes[i], eye) > 0 ? 1 : 0);
            }
        }

        return count;
    }
}
