using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>Three meshes show a layer: its free cells, the occupied ones, and those of six-star generals.</summary>
public partial class Grid
{
    private const float AreaHeight = 0.1f;
    private const int RenderQueue = 3010;

    private static readonly Color _occupiedColour = new(90 / 255f, 204 / 255f, 90 / 255f, 1);
    private static readonly Color _sixStarColour = new(1, 1, 0, 1);

    // Where the six corners of a patch's two triangles lie on its texture.
    private static readonly Vector2[] _cellCorners = [new(1, 0), new(1, 1), new(0, 1), new(1, 0), new(0, 1), new(0, 0)];
    private static readonly Vector2[] _areaCorners = [new(0, 0), new(1, 0), new(1, 1), new(0, 0), new(1, 1), new(0, 1)];

    private readonly SceneObject m_kGridRoot;
    private readonly Patches _free;
    private readonly Patches _occupied;
    private readonly Patches _sixOccupied;
    private Vector3 m_lastPos;

    public SceneObject? GetRootObj() => m_kGridRoot.OrNull();

    public void ShowGrid(bool showState) => GetRootObj()?.SetActive(showState);

    public void SetScale(float scale) => GetRootObj()?.Transform.LocalScale = new Vector3(scale);

    public void SetGridPos(Vector3 newPos)
    {
        GetRootObj()?.Transform.Position += newPos - m_lastPos;
        m_lastPos = newPos;
    }

    public void SetGridColor(Color colour) => _free.Material.Color = colour;

    public void SetOccupiedColor(Color colour) => _occupied.Material.Color = colour;

    public void SetGridMaterialRenderQueue(int renderQueue) => _free.Material.Queue = _occupied.Material.Queue = renderQueue;

    public void ReleaseResource() => Scenes.Destroy(GetRootObj());

    private void Redraw()
    {
        // A covered cell shrinks to a point, so that this mesh keeps its size.
        _free.Show(Enumerable.Range(0, GetGridCount()).SelectMany(cell =>
            IsOccupied(Row(cell), Column(cell))
                ? new Vector3[_cellCorners.Length]
                : Corners(new OccupiedArea(Row(cell), Column(cell), 1, 1))));
        _occupied.Show(m_kOccupied.Values.SelectMany(Corners));
        _sixOccupied.Show(m_kSixOccupied.Values.SelectMany(Corners));
    }

    private Vector3[] Corners(OccupiedArea area)
    {
        var (near, far) = (GetLocalGridPos(area.FirstRow, area.FirstColumn),
            GetLocalGridPos(area.FirstRow + area.Rows, area.FirstColumn + area.Columns));
        return [near, near with { Z = far.Z }, far, near, far, far with { Z = near.Z }];
    }

    /// <summary>Rectangles of one look.</summary>
    private sealed class Patches
    {
        private readonly Mesh _mesh = new();
        private readonly Vector2[] _corners;

        public Patches(SceneObject root, string name, float height, string? texture, Color colour, Vector2[] corners)
        {
            _corners = corners;
            Material = new Material(ResourceMgr.FindShader("MRVM/UI-Unlit")) { Color = colour, Queue = RenderQueue };
            if (texture is not null && (Material.MainTexture = ResourceMgr.SyncLoadTexture(texture, false)) is null)
            {
                DebugEx.LogError(" Load Failed ! " + texture);
            }

            var child = MotorTools.AddChild(root, new SceneObject(name))!;
            child.Transform.LocalPosition = new Vector3(0, height, 0);
            var drawable = child.Add<MeshDrawable>();
            (drawable.Mesh, drawable.SharedMaterial, drawable.CastsShadow) = (_mesh, Material, false);
        }

        public Material Material { get; }

        public void Show(IEnumerable<Vector3> points)
        {
            _mesh.Points = [.. points];
            if (_mesh.Uv.Length != _mesh.Points.Length)
            {
                _mesh.Triangles = [.. Enumerable.Range(0, _mesh.Points.Length)];
                _mesh.Uv = [.. _mesh.Triangles.Select(corner => _corners[corner % _corners.Length])];
            }

            _mesh.RecalcBounds();
        }
    }
}
