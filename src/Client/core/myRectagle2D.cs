using System.Numerics;

namespace Client;

/// <summary>An oriented rectangle on the ground, which can be tested for overlap with another one.</summary>
public class myRectagle2D
{
    /// <summary>A side of the rectangle.</summary>
    public class myEdge(Vector3 kPt0, Vector3 kPt1)
    {
        private Vector3 m_kPt0 = kPt0;
        private Vector3 m_kPt1 = kPt1;

        public Vector3 GetPt0() => m_kPt0;

        public Vector3 GetPt1() => m_kPt1;

        public void SetPoint(Vector3 kPt0, Vector3 kPt1)
        {
            m_kPt0 = kPt0;
            m_kPt1 = kPt1;
        }

        public Vector3 Perp()
        {
            Vector3 along = m_kPt1 - m_kPt0;
            along = along.Length() > 1e-5f ? Vector3.Normalize(along) : Vector3.Zero;
            return new Vector3(along.Z, 0, -along.X);
        }
    }

    public static int ms_nPoints = 4;
    private Vector3 m_kCenter;
    private readonly Vector3[] m_arrPointsLocal;
    private readonly Vector3[] m_arrPointsGlobal;
    private readonly myEdge[] m_arrEdge;

    public myRectagle2D(float fWidth, float fHeight, Vector3 kCenter)
    {
        m_kCenter = kCenter with { Y = 0 };
        Vector3 x = new(fWidth / 2, 0, 0);
        Vector3 z = new(0, 0, fHeight / 2);
        m_arrPointsLocal = [m_kCenter - x + z, m_kCenter - x - z, m_kCenter + x - z, m_kCenter + x + z];
        m_arrPointsGlobal = [.. m_arrPointsLocal];
        m_arrEdge = [.. m_arrPointsGlobal.Select(point => new myEdge(point, point))];
        UpdateEdgeArray();
    }

    public myEdge[] GetEdgeArray() => m_arrEdge;

    public Vector3[] GetPointArrayGlobal() => m_arrPointsGlobal;

    public void SetPosAndDir(Vector3 kPos, Vector3 kDir)
    {
        m_kCenter = kPos;
        Quaternion turn = FromForward(kDir);
        for (int i = 0; i < ms_nPoints; i++)
        {
            m_arrPointsGlobal[i] = kPos + Vector3.Transform(m_arrPointsLocal[i], turn);
        }

        UpdateEdgeArray();
    }

    public void UpdateEdgeArray()
    {
        for (int i = 0; i < ms_nPoints; i++)
        {
            m_arrEdge[i].SetPoint(m_arrPointsGlobal[i], m_arrPointsGlobal[(i + 1) % ms_nPoints]);
        }
    }

    public bool TestInterSection(myRectagle2D kOtherRect) =>
        !m_arrEdge.Concat(kOtherRect.m_arrEdge).Any(edge => Separates(edge.Perp(), kOtherRect));

    public static void ComputeInterval(Vector3[] arrPoint, Vector3 kNormal, out float fMin, out float fMax)
    {
        fMin = arrPoint.Min(point => Vector3.Dot(kNormal, point));
        fMax = arrPoint.Max(point => Vector3.Dot(kNormal, point));
    }

    // The shortest turn, which may also tilt, unlike the one that keeps the up axis.
    private static Quaternion FromForward(Vector3 direction)
    {
        Vector3 way = direction.Length() > 1e-5f ? Vector3.Normalize(direction) : Vector3.UnitZ;
        return way.Z < -0.99999f
            ? Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI)
            : Quaternion.Normalize(new Quaternion(Vector3.Cross(Vector3.UnitZ, way), 1 + way.Z));
    }

    private bool Separates(Vector3 normal, myRectagle2D other)
    {
        ComputeInterval(m_arrPointsGlobal, normal, out float min, out float max);
        ComputeInterval(other.m_arrPointsGlobal, normal, out float otherMin, out float otherMax);
        return otherMax < min || max < otherMin;
    }
}
