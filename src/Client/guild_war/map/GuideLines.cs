using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>Draws a way over the ground as dots, all in one mesh.</summary>
public class GuideLines : Component
{
    public const int SHADOW_COUNT = 200;
    public const int VERTICE_PER_SHADOW = 4;
    public const int UV_PER_SHADOW = 4;
    public const int TRIANGLE_PER_SHADOW = 2;
    public const int VERTICE_PER_TRIANGLE = 3;
    public const int INVALID_SHADOW_ID = -1;
    public const float SHADOW_POSITION_Y = 1;
    public const float DOT_RADIUS = 1.5f;

    /// <summary>Dots per length of a dot's radius.</summary>
    public const float DOT_COUNT = .2f;

    public const string guildLineTex = "UI/Common/guide_dot_tex";

    private static readonly int[] _faces = [0, 1, 2, 0, 2, 3];
    private static readonly Vector2[] _corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    private readonly bool[] m_bShadowUsed = new bool[SHADOW_COUNT];
    private readonly Vector3[] m_vertices = new Vector3[SHADOW_COUNT * VERTICE_PER_SHADOW];
    private Mesh? m_mesh;

    /// <summary>Dots in use.</summary>
    public int m_ShadowUsegeCount { get; private set; }

    /// <summary>Where the corners of a dot begin in the mesh.</summary>
    public static int GetVerticeIndexByShadowIndex(int index) => index * VERTICE_PER_SHADOW;

    public static int GetUVIndexByShadowIndex(int index) => index * UV_PER_SHADOW;

    public static int GetTriagleArrayIndexByShadowIndex(int index) => index * TRIANGLE_PER_SHADOW * VERTICE_PER_TRIANGLE;

    /// <summary>The lowest free dot; -1 when there is none.</summary>
    public int AllocDot()
    {
        var dot = m_mesh == null ? INVALID_SHADOW_ID : Array.IndexOf(m_bShadowUsed, false);
        if (dot >= 0)
        {
            m_bShadowUsed[dot] = true;
            m_ShadowUsegeCount++;
        }

        return dot;
    }

    public void UpdateDotPosition(int nShadowID, Vector3 vShadowPosition, bool useY)
    {
        if (IsUsed(nShadowID))
        {
            var (x, y, z) = (vShadowPosition.X, useY ? vShadowPosition.Y : SHADOW_POSITION_Y, vShadowPosition.Z);
            Place(nShadowID, new(x - DOT_RADIUS, y, z - DOT_RADIUS), new(x - DOT_RADIUS, y, z + DOT_RADIUS),
                new(x + DOT_RADIUS, y, z + DOT_RADIUS), new(x + DOT_RADIUS, y, z - DOT_RADIUS));
        }
    }

    public void ReleaseDot(int nShadowID)
    {
        if (IsUsed(nShadowID))
        {
            Place(nShadowID, default, default, default, default);
            m_bShadowUsed[nShadowID] = false;
            m_ShadowUsegeCount--;
        }
    }

    public void ReleaseAll()
    {
        for (var dot = 0; dot < SHADOW_COUNT; dot++)
        {
            ReleaseDot(dot);
        }
    }

    /// <summary>Lays out a new way. If it is too long, its end is left out.</summary>
    public void Draw(IReadOnlyList<Vector3> way)
    {
        ReleaseAll();
        for (var i = 1; i < way.Count; i++)
        {
            var (from, to) = (way[i - 1], way[i]);
            var dots = (int)(Vector3.Distance(from, to) * DOT_COUNT / DOT_RADIUS);
            for (var k = 0; k < dots; k++)
            {
                UpdateDotPosition(AllocDot(), Vector3.Lerp(from, to, (float)k / dots), false);
            }
        }
    }

    protected override void OnFirstFrame()
    {
        m_mesh = new Mesh
        {
            Points = m_vertices,
            Uv = [.. Enumerable.Range(0, SHADOW_COUNT).SelectMany(static _ => _corners)],
            Triangles = [.. Enumerable.Range(0, SHADOW_COUNT)
                .SelectMany(static dot => _faces.Select(corner => corner + GetVerticeIndexByShadowIndex(dot)))],
        };
        var drawn = Owner.Add<MeshDrawable>();
        (drawn.Mesh, drawn.CastsShadow) = (m_mesh, false);
        drawn.SharedMaterial = new Material(ResourceMgr.FindShader("Unlit/Transparent"))
        {
            MainTexture = ResourceMgr.SyncLoadTexture(guildLineTex, false),
        };
    }

    protected override void OnAfterFrame()
    {
        if (m_mesh.OrNull() is { } mesh)
        {
            mesh.Points = m_vertices;
            mesh.RecalcBounds();
        }
    }

    private bool IsUsed(int dot) => (uint)dot < SHADOW_COUNT && m_bShadowUsed[dot];

    private void Place(int dot, params ReadOnlySpan<Vector3> corners) =>
        corners.CopyTo(m_vertices.AsSpan(GetVerticeIndexByShadowIndex(dot)));
}
