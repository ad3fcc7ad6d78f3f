using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>Draws the blob shadows of up to 150 figures in one mesh. Each user takes a slot and moves its quad.</summary>
public class ShadowPool : Component
{
    public enum SHADOWTYPE { ST_ATTACH_FEET, ST_ATTACH_GROUND_ZERO }

    public enum ShadowMaterial { SM_TEXTURE, SM_ATLAS }

    public const int INVALID_SHADOW_ID = -1;
    public const int SHADOW_COUNT = 150;
    public const int VERTICE_PER_SHADOW = 4;
    public const int UV_PER_SHADOW = 4;
    public const int TRIANGLE_PER_SHADOW = 2;
    public const int VERTICE_PER_TRIANGLE = 3;
    public const float COUNT_PER_TEXTURE = 4;
    public const float SHADOW_POSITION_Y = 0.01f;
    public const float SHADOW_RADIUS = 0.7f;

    /// <summary>Chosen by each scene; users set their cells again when it changes.</summary>
    public ShadowMaterial m_eMtlType;

    private readonly bool[] m_bShadowUsed = new bool[SHADOW_COUNT];
    private readonly Vector3[] m_vertices = new Vector3[SHADOW_COUNT * VERTICE_PER_SHADOW];
    private readonly Vector2[] m_UVTemp = new Vector2[SHADOW_COUNT * UV_PER_SHADOW];
    private readonly int[] m_triangles = new int[SHADOW_COUNT * TRIANGLE_PER_SHADOW * VERTICE_PER_TRIANGLE];
    private readonly Mesh m_mesh = new();
    private MeshDrawable? _drawn;
    private Material? m_textureShadowMtl;
    private Material? m_atlasShadowMtl;
    private bool _changed = true;

    public int m_ShadowUsegeCount { get; private set; }

    public static int GetVerticeIndexByShadowIndex(int n) => n * VERTICE_PER_SHADOW;

    public static int GetUVIndexByShadowIndex(int n) => n * UV_PER_SHADOW;

    public static int GetTriagleArrayIndexByShadowIndex(int n) => n * TRIANGLE_PER_SHADOW * VERTICE_PER_TRIANGLE;

    /// <summary>Takes a slot; -1 when none is free.</summary>
    public int ApplyShadow(int miliIndex)
    {
        var slot = Array.IndexOf(m_bShadowUsed, false);
        if (slot >= 0)
        {
            m_bShadowUsed[slot] = true;
            m_ShadowUsegeCount++;
            ResetUV(miliIndex, slot);
        }

        return slot;
    }

    /// <summary>Shows one cell of the soldiers' atlas, or all of the plain picture.</summary>
    public void ResetUV(int miliIndex, int shadowIndex)
    {
        if (miliIndex is < 0 or >= (int)COUNT_PER_TEXTURE || shadowIndex is < 0 or >= SHADOW_COUNT)
        {
            return;
        }

        var (from, to) = m_eMtlType == ShadowMaterial.SM_ATLAS
            ? (miliIndex / COUNT_PER_TEXTURE, (miliIndex + 1) / COUNT_PER_TEXTURE)
            : (0, 1);
        var first = GetUVIndexByShadowIndex(shadowIndex);
        (m_UVTemp[first], m_UVTemp[first + 1], m_UVTemp[first + 2], m_UVTemp[first + 3]) =
            (new(from, 0), new(from, 1), new(to, 1), new(to, 0));
        _changed = true;
    }

    public void UpdateShadowPosition(int nShadowID, Vector3 vShadowPosition, SHADOWTYPE eType, float radius)
    {
        var (right, forward) = (Vector3.UnitX * radius, Vector3.UnitZ * radius);
        UpdateShadowPosition(
            nShadowID, vShadowPosition - right - forward, vShadowPosition + right - forward, vShadowPosition + right + forward,
            vShadowPosition - right + forward, eType);
    }

    public void UpdateShadowPosition(int nShadowID, Vector3 ld, Vector3 rd, Vector3 ru, Vector3 lu, SHADOWTYPE eType)
    {
        if (IsTaken(nShadowID))
        {
            var height = SHADOW_POSITION_Y + (eType == SHADOWTYPE.ST_ATTACH_FEET ? ld.Y : 0);
            Place(nShadowID, ld with { Y = height }, lu with { Y = height }, ru with { Y = height }, rd with { Y = height });
        }
    }

    public void ReleaseShadow(int nShadowID)
    {
        if (IsTaken(nShadowID))
        {
            Place(nShadowID, default, default, default, default);
            m_bShadowUsed[nShadowID] = false;
            m_ShadowUsegeCount--;
        }
    }

    public void ReleaseAll()
    {
        for (var slot = 0; slot < SHADOW_COUNT; slot++)
        {
            ReleaseShadow(slot);
        }
    }

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void PrintShadowCount()
    {
    }

    protected override void OnCreated()
    {
        for (var slot = 0; slot < SHADOW_COUNT; slot++)
        {
            var (corner, first) = (GetVerticeIndexByShadowIndex(slot), GetTriagleArrayIndexByShadowIndex(slot));
            ((int[])[corner, corner + 1, corner + 2, corner, corner + 2, corner + 3]).CopyTo(m_triangles, first);
            ResetUV(0, slot);
        }
    }

    protected override void OnFirstFrame()
    {
        m_textureShadowMtl = Look("Unlit/Transparent", "Misc/default_shadow_tex");
        m_atlasShadowMtl = Look("MRVM/Fake Shadow", "Misc/shadow_soldier");
        _drawn = Owner.GetOrAdd<MeshDrawable>();
        (m_mesh.Points, m_mesh.Triangles, _drawn.Mesh) = (m_vertices, m_triangles, m_mesh);
        _drawn.CastsShadow = false;
    }

    protected override void OnAfterFrame()
    {
        var look = m_eMtlType == ShadowMaterial.SM_ATLAS ? m_atlasShadowMtl : m_textureShadowMtl;
        if (_drawn!.SharedMaterial != look)
        {
            _drawn.SharedMaterial = look;
        }

        if (_changed)
        {
            (m_mesh.Points, m_mesh.Uv, _changed) = (m_vertices, m_UVTemp, false);
            m_mesh.RecalcBounds();
        }
    }

    private static Material Look(string shader, string picture) =>
        new(ResourceMgr.FindShader(shader)) { MainTexture = ResourceMgr.SyncLoadTexture(picture, false) };

    private bool IsTaken(int slot) => slot is >= 0 and < SHADOW_COUNT && m_bShadowUsed[slot];

    private void Place(int slot, Vector3 leftDown, Vector3 leftUp, Vector3 rightUp, Vector3 rightDown)
    {
        var first = GetVerticeIndexByShadowIndex(slot);
        (m_vertices[first], m_vertices[first + 1], m_vertices[first + 2], m_vertices[first + 3]) =
            (leftDown, leftUp, rightUp, rightDown);
        _changed = true;
    }
}
