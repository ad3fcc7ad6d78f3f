using System.Collections;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Takes pictures of a square of ground from above, tile by tile: each P goes on to the next.</summary>
[ClosedToScripts]
public sealed class UT_SnapShot : Component
{
    private const float m_fCamHeight = 20;
    private const int m_nParts = 4;
    private const int Side = 1024;
    private const float SecondsToSettle = 0.2f;

    /// <summary>The square's side; it begins at the origin.</summary>
    [Layout(Optional = true)] public float m_fMaxX = 50;

    private readonly Vector3[,] m_SnapPos = new Vector3[m_nParts, m_nParts];
    private int m_nCurR;
    private int m_nCurC = -1;
    private int m_nFinishedR = -1;
    private int m_nFinishedC = -1;

    private static string Folder => Path.Combine(Device.PersistentFolder, "png");

    public IEnumerator Snap(string strFile)
    {
        yield return new WaitSeconds(SecondsToSettle);
        saveToPng(strFile);
    }

    public void saveToPng(string strFile)
    {
        Capture.Screen(strFile);
        DebugEx.Log(strFile);
    }

    protected override void OnFirstFrame()
    {
        View.SetSize(Side, Side);
        float width = m_fMaxX / m_nParts, half = width / 2;
        Owner.Get<Camera>()!.FlatSize = half;
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2); // straight down
        for (int row = 0; row < m_nParts; row++)
        {
            for (int column = 0; column < m_nParts; column++)
            {
                m_SnapPos[row, column] = new Vector3((width * row) + half, m_fCamHeight, (width * column) + half);
            }
        }
    }

    protected override void OnEveryFrame()
    {
        if (!Keys.Released(Key.P))
        {
            return;
        }

        (m_nCurR, m_nCurC) = m_nCurC > m_nParts - 2 ? (m_nCurR + 1, 0) : (m_nCurR, m_nCurC + 1);
        if (m_nCurR >= m_nParts)
        {
            DebugEx.Log("finished!!!!");
        }
        else
        {
            Transform.Position = m_SnapPos[m_nCurR, m_nCurC];
        }
    }

    protected override void OnAfterFrame()
    {
        if ((m_nCurR, m_nCurC) == (m_nFinishedR, m_nFinishedC))
        {
            return;
        }

        Directory.CreateDirectory(Folder);
        string name = Path.Combine(Folder, $"{m_nCurR}{m_nCurC}");
        Texture picture = Texture.FromScreen(new Rect(0, 0, Side, Side));
        File.WriteAllBytes(name + "_.png", picture.ToPng());
        Scenes.Destroy(picture);
        saveToPng(name + ".png");
        (m_nFinishedR, m_nFinishedC) = (m_nCurR, m_nCurC);
    }
}
