using System.Numerics;

namespace Engine;

/// <summary>Up to four bones that move a vertex; the weights add up to 1.</summary>
public record struct BoneWeight(int Bone0, int Bone1, int Bone2, int Bone3, Vector4 Weights)
{
    public BoneWeight(int bone) : this(bone, 0, 0, 0, new Vector4(1, 0, 0, 0)) { }
}

/// <summary>
/// Triangles, clockwise seen from their front.
/// The setters copy, and an array keeps its length in between, so a mesh can be renewed every frame without garbage.
/// </summary>
public sealed class Mesh : Asset
{
    private Vector3[] _points = [];
    private Vector3[] _normals = [];
    private Vector2[] _uv = [];
    private Color[] _colours = [];
    private int[] _triangles = [];
    private BoneWeight[] _weights = [];
    private Matrix4x4[] _bindPoses = [];
    private int[] _partStarts = [0];

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public Vector3[] Points
    {
        get => _points;
        set => Take(ref _points, value);
    }

    public Vector3[] Normals
    {
        get => _normals;
        set => Take(ref _normals, value);
    }

    public Vector2[] Uv
    {
        get => _uv;
        set => Take(ref _uv, value);
    }

    public Color[] Colours
    {
        get => _colours;
        set => Take(ref _colours, value);
    }

    public int[] Triangles
    {
        get => _triangles;
        set => Take(ref _triangles, value);
    }

    public BoneWeight[] Weights
    {
        get => _weights;
        set => Take(ref _weights, value);
    }

    /// <summary>For each bone, the matrix from the mesh to the bone in its bind pose.</summary>
    public Matrix4x4[] BindPoses
    {
        get => _bindPoses;
        set => Take(ref _bindPoses, value);
    }

    /// <summary>Where the triangles of each part start. Each part is drawn with the material of its number.</summary>
    public int[] PartStarts
    {
        get => _partStarts;
        set => Take(ref _partStarts, value);
    }

    public Bounds Bounds { get; set; }

    public void RecalcBounds() => Bounds = Bounds.Around(_points);

    public void Clear()
    {
        _points = _normals = [];
        _uv = [];
        _colours = [];
        _triangles = [];
        _weights = [];
        _bindPoses = [];
        _partStarts = [0];
        Bounds = default;
        Version++;
    }

    /// <summary>The triangles of one part, as a range of <see cref="Triangles"/>.</summary>
    public (int First, int Count) Part(int i)
    {
        var first = _partStarts[i];
        return (first, (i + 1 < _partStarts.Length ? _partStarts[i + 1] : _triangles.Length) - first);
    }

    private void Take<T>(ref T[] own, T[] value)
    {
        if (own.Length != value.Length)
        {
            own = new T[value.Length];
        }
        value.CopyTo(own, 0);
        Version++;
    }
}
