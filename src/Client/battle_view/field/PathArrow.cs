using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>Draws on the ground the ways that the player's troops will march, all in one mesh.</summary>
public class PathArrow : Component
{
    /// <summary>To each side of the middle line.</summary>
    public const float ARROW_WIDTH = 1.5f;
    public const float F_Y = .1f;

    /// <summary>Where the head starts in the picture.</summary>
    public const float ARROW_TAIL = .5546f;
    public const float TAIL_ALPHA_0 = ARROW_TAIL / 2;
    public const int ZHANFA_COUNT = 3;
    public const int MAX_ARROW_COUNT = 5;
    public const int POINT_COUNT_PER_ARROW = 5;

    /// <summary>An edge has the path's points, and before the tip the base of the head.</summary>
    private const int Edge = POINT_COUNT_PER_ARROW + 1, Corners = Edge * 2, HeadBase = Edge - 2, Tip = POINT_COUNT_PER_ARROW - 1;

    private static readonly float[] _alongPicture = [0, .5f, .5f, .5f, ARROW_TAIL, 1];

    private readonly Vector3[]?[] m_csvPoint = new Vector3[ZHANFA_COUNT][];
    private readonly Vector3[]?[] m_kTroopBasePoint = new Vector3[MAX_ARROW_COUNT][];
    private readonly Vector3[] m_ArrowVertices = new Vector3[MAX_ARROW_COUNT * Corners];
    private readonly Vector2[] m_ArrowUV = new Vector2[MAX_ARROW_COUNT * Corners];
    private readonly Mesh m_mesh = new();
    private float m_fArrowLength;
    private bool _changed;

    /// <summary>Slots and paths that don't exist draw nothing.</summary>
    public void ShowArrow(int nTroopIndex, Vector3 kTroopPosition, int nPath)
    {
        if (nTroopIndex is < 0 or >= MAX_ARROW_COUNT || m_csvPoint.ElementAtOrDefault(nPath - 1) is not { } path)
        {
            return;
        }

        var toTroop = kTroopPosition - Transform.Position;
        m_kTroopBasePoint[nTroopIndex] = Array.ConvertAll(path, point => point + toTroop);
        for (var k = 0; k < Edge; k++)
        {
            var point = Math.Min(k, Tip);
            var way = Ways.Between(path[Math.Max(point - 1, 0)], path[point])
                + Ways.Between(path[point], path[Math.Min(point + 1, Tip)]);
            var side = Ways.Unit(Vector3.Cross(way, Vector3.UnitY)) * ARROW_WIDTH;
            var middle = k == HeadBase ? path[Tip] - (way * m_fArrowLength) : path[point];
            m_ArrowVertices[(nTroopIndex * Corners) + k] = middle - side;
            m_ArrowVertices[(nTroopIndex * Corners) + Edge + k] = middle + side;
        }

        MoveArrow(nTroopIndex, toTroop with { Y = 0 });
    }

    public void MoveArrow(int nIndex, Vector3 kV)
    {
        foreach (ref var corner in m_ArrowVertices.AsSpan(nIndex * Corners, Corners))
        {
            corner += kV;
        }

        UpdateMesh();
    }

    public void EndPathState(int nTroopIndex)
    {
        m_ArrowVertices.AsSpan(nTroopIndex * Corners, Corners).Clear();
        _changed = true;
    }

    /// <summary>Slides the picture so that its faded tail ends under the marching troop.</summary>
    public void UpdateTroopPosition(int nTroopIndex, Vector3 kTroopPosition)
    {
        if (m_kTroopBasePoint.ElementAtOrDefault(nTroopIndex) is not { } path)
        {
            return;
        }

        var at = Enumerable.Range(0, Tip)
            .LastOrDefault(k => path[k].X < kTroopPosition.X && kTroopPosition.X < path[k + 1].X, -1);
        if (at < 0)
        {
            return;
        }

        float To(int point) => Enumerable.Range(0, point).Sum(k => Vector3.Distance(path[k], path[k + 1]));
        void Set(int k, float u) =>
            m_ArrowUV[(nTroopIndex * Corners) + k].X = m_ArrowUV[(nTroopIndex * Corners) + Edge + k].X = u;

        var length = To(at + 1) - To(at);
        var gone = length * (kTroopPosition.X - path[at].X) / (path[at + 1].X - path[at].X);
        var (left, behind) = (length - gone, To(at) + gone);
        var ahead = To(Tip) - m_fArrowLength - behind;
        for (var k = 0; k < Tip; k++)
        {
            Set(k, k <= at ? To(k) / behind * TAIL_ALPHA_0 : TAIL_ALPHA_0 * (1 + ((To(k) - behind) / ahead)));
        }

        var slope = TAIL_ALPHA_0 / 2 / MathF.Max(gone, left);
        Set(at, TAIL_ALPHA_0 - (slope * gone));
        Set(at + 1, TAIL_ALPHA_0 + (slope * left));
        _changed = true;
    }

    public void UpdateMesh()
    {
        (m_mesh.Points, m_mesh.Uv, _changed) = (m_ArrowVertices, m_ArrowUV, false);
        m_mesh.RecalcBounds();
    }

    protected override void OnCreated()
    {
        for (var path = 0; path < ZHANFA_COUNT; path++)
        {
            m_csvPoint[path] = CSVPathDef.Instance().GetItem(path + 1) is { } row
                ? [new(row.fx0, F_Y, row.fz0), new(row.fx1, F_Y, row.fz1), new(row.fx2, F_Y, row.fz2), new(row.fx3, F_Y, row.fz3),
                    new(row.fx4, F_Y, row.fz4)]
                : null;
        }

        List<int> triangles = [];
        for (var corner = 0; corner < m_ArrowUV.Length; corner++)
        {
            var onLeftEdge = corner % Corners < Edge;
            m_ArrowUV[corner] = new Vector2(_alongPicture[corner % Edge], onLeftEdge ? 1 : 0);
            if (corner % Corners < Edge - 1)
            {
                triangles.AddRange([corner, corner + Edge, corner + 1, corner + 1, corner + Edge, corner + Edge + 1]);
            }
        }

        var picture = ResourceMgr.SyncLoadTexture("UI/Common/jiantou", false);
        m_fArrowLength = ARROW_WIDTH * 2 * (1 - ARROW_TAIL) * (picture == null ? 1 : (float)picture.Width / picture.Height);
        UpdateMesh();
        m_mesh.Triangles = [.. triangles];
        var drawn = Owner.Add<MeshDrawable>();
        (drawn.Mesh, drawn.CastsShadow) = (m_mesh, false);
        drawn.SharedMaterial = new Material(ResourceMgr.FindShader("Unlit/Transparent")) { MainTexture = picture };
    }

    protected override void OnAfterFrame()
    {
        if (_changed)
        {
            UpdateMesh();
        }
    }
}
