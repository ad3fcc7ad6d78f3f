using System.Globalization;
using System.Numerics;
using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>Measures the ground below a square and writes it as four models. D starts it.</summary>
[ClosedToScripts]
public sealed class DividTerrain : Component
{
    private const int m_nDividPoints = 61;
    private const int m_nDividCells = 60;
    private const int m_nParts = 2;
    private const int Cells = m_nDividCells / m_nParts;
    private const float LongestRay = 1000;

    /// <summary>The square's side; it begins at the origin.</summary>
    [Layout(Optional = true)] public float m_fTerrainWidth = 50;
    [Layout(Optional = true)] public float m_fRayHeight = 100;

    private readonly Vector3[] m_kVertices = new Vector3[m_nDividPoints * m_nDividPoints];

    private static string Folder => Path.Combine(Device.PersistentFolder, "obj");

    public void initVertices()
    {
        float step = m_fTerrainWidth / m_nDividCells;
        for (int i = 0; i < m_kVertices.Length; i++)
        {
            m_kVertices[i] = new Vector3(step * (i % m_nDividPoints), m_fRayHeight, step * (i / m_nDividPoints));
        }
    }

    public void hitTest()
    {
        foreach (ref Vector3 point in m_kVertices.AsSpan())
        {
            point.Y = Casts.First(new Ray(point, -Vector3.UnitY), out Hit hit, LongestRay) ? hit.Point.Y : 0;
        }
    }

    public void divide()
    {
        for (int part = 0; part < m_nParts * m_nParts; part++)
        {
            getChunkVetices(part / m_nParts, part % m_nParts);
        }
    }

    public void getChunkVetices(int nChunkRow, int nChunkColum)
    {
        int top = Cells * nChunkRow, left = Cells * nChunkColum;
        DebugEx.Log($"getChunkVertices: {nChunkRow},{nChunkColum}, {top}, {top + Cells}, {left}, {left + Cells}");
        var (points, places, faces) = (new StringBuilder(), new StringBuilder(), new StringBuilder());
        for (int i = top; i <= top + Cells; i++)
        {
            for (int j = left; j <= left + Cells; j++)
            {
                Vector3 point = m_kVertices[(i * m_nDividPoints) + j];
                points.Append(CultureInfo.InvariantCulture, $"v {point.X:G7} {point.Y:G7} {point.Z:G7}\n");
                places.Append(CultureInfo.InvariantCulture, $"vt {(float)j / Cells:G7} {(float)i / Cells:G7}\n");
            }
        }

        for (int cell = 0; cell < Cells * Cells; cell++)
        {
            // Points count from 1, and a row has one more of them than cells.
            int a = ((Cells + 1) * (cell / Cells)) + (cell % Cells) + 1, b = a + Cells + 1;
            faces.Append(CultureInfo.InvariantCulture, $"f {a}/{a} {b}/{b} {b + 1}/{b + 1} {a + 1}/{a + 1}\n");
        }

        Directory.CreateDirectory(Folder);
        File.WriteAllText(Path.Combine(Folder, $"{nChunkRow}{nChunkColum}.obj"), $"{points}{places}{faces}\n");
    }

    protected override void OnEveryFrame()
    {
        if (Keys.Released(Key.D))
        {
            initVertices();
            hitTest();
            divide();
        }
    }
}
