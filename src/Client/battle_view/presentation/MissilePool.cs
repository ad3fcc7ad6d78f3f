using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// Draws hundreds of arrows in one mesh, each as two crossed quads.
/// Its users take a slot and say where that arrow is.
/// </summary>
public abstract class MissilePool : Component
{
    public const int UsualCount = 365;
    public const int VERTICES_COUNT_PER_ARROW = 8;

    /// <summary>Both sides of both quads.</summary>
    private static readonly int[] _faces = [0, 1, 2, 0, 2, 1, 1, 3, 2, 1, 2, 3, 5, 4, 7, 5, 7, 4, 4, 6, 7, 4, 7, 6];

    /// <summary>Gravity, seconds between volleys, and seconds that a flight takes longer; for those who shoot.</summary>
    public float m_fG = 98, m_Speed, m_DurationDiff;

    private readonly Mesh m_mesh = new();
    private Vector3[] m_ArrowVertices = [];
    private Vector2[] m_ArrowUV = [];
    private bool[] m_bArrowIsUsed = [];
    private bool _changed;

    /// <summary>Half the length of an arrow, and its width as a share of that.</summary>
    protected abstract (float Length, float Width) Shape { get; }

    public bool ArrowIDIsValid(int nArrowID) => nArrowID >= 0 && nArrowID < m_bArrowIsUsed.Length && m_bArrowIsUsed[nArrowID];

    /// <summary>The arrow stays as it lies; one without speed isn't seen.</summary>
    public void ReleaseArrow(int index)
    {
        if (ArrowIDIsValid(index))
        {
            m_bArrowIsUsed[index] = false;
        }
    }

    public virtual void UpdateArrowAvatar(int nArrowID, Vector3 kPosition, Vector3 kVel)
    {
        if (!ArrowIDIsValid(nArrowID))
        {
            return;
        }

        var along = Ways.Unit(kVel) * Shape.Length;
        var flat = Vector3.Cross(along, Vector3.UnitY) * Shape.Width;
        var upright = Vector3.Cross(flat, along) * Shape.Width;
        var (tip, tail) = (kPosition + along, kPosition - along);
        ReadOnlySpan<Vector3> corners =
            [tip + flat, tip - flat, tail + flat, tail - flat, tip + upright, tip - upright, tail + upright, tail - upright];
        corners.CopyTo(m_ArrowVertices.AsSpan(nArrowID * VERTICES_COUNT_PER_ARROW));
        _changed = true;
    }

    protected override void OnAfterFrame()
    {
        if (_changed)
        {
            (m_mesh.Points, m_mesh.Uv, _changed) = (m_ArrowVertices, m_ArrowUV, false);
            m_mesh.RecalcBounds();
        }
    }

    protected void Build(int count, Material? material)
    {
        m_ArrowVertices = new Vector3[count * VERTICES_COUNT_PER_ARROW];
        m_ArrowUV = new Vector2[m_ArrowVertices.Length];
        m_bArrowIsUsed = new bool[count];
        (m_mesh.Points, m_mesh.Uv) = (m_ArrowVertices, m_ArrowUV);
        m_mesh.Triangles = [.. Enumerable.Range(0, count)
            .SelectMany(slot => _faces.Select(corner => corner + (slot * VERTICES_COUNT_PER_ARROW)))];
        var drawn = Owner.Add<MeshDrawable>();
        (drawn.Mesh, drawn.SharedMaterial, drawn.CastsShadow) = (m_mesh, material, false);
    }

    /// <summary>The lowest free slot; -1 when there is none.</summary>
    protected int Take(Rect picture)
    {
        var slot = Array.IndexOf(m_bArrowIsUsed, false);
        if (slot >= 0)
        {
            m_bArrowIsUsed[slot] = true;
            Paint(slot, picture);
        }

        return slot;
    }

    /// <summary>The tail lies at the picture's X, the tip at its Right.</summary>
    protected void Paint(int slot, Rect picture)
    {
        Vector2 e0 = new(picture.X, picture.Y), e1 = new(picture.X, picture.Top), e2 = new(picture.Right, picture.Top),
            e3 = new(picture.Right, picture.Y);
        ReadOnlySpan<Vector2> corners = [e3, e2, e0, e1, e2, e3, e1, e0];
        corners.CopyTo(m_ArrowUV.AsSpan(slot * VERTICES_COUNT_PER_ARROW));
        _changed = true;
    }
}
