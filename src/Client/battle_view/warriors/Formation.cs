using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The places of a troop's soldiers around their commander, whose own is slot 0.</summary>
public class Formation
{
    public enum eFormationType { FT_QI, FT_QIANG, FT_GONG }

    /// <summary>Soldiers without a row in the table stand in file behind the last, this far apart.</summary>
    private const float FileGap = 2;

    private readonly int m_nPosInUse;
    private readonly List<Vector3> m_lsSoldirePosL = [default];
    private readonly List<Vector3> m_lsSoldirePosG;
    private Vector3 m_kCommanderPosG;
    private Vector3 m_kCommanderDirG;

    /// <param name="bBuzhen">The closer order of the formation field.</param>
    public Formation(eFormationType eType, Vector3 vPos, Vector3 vDir, int nPosInUse, bool bBuzhen)
    {
        m_nPosInUse = nPosInUse;
        m_lsSoldirePosL.AddRange(CSVFormation.Instance().m_kItems.Values.Where(row => row.nMiliType == (int)eType)
            .Select(row => bBuzhen ? new Vector3(row.fExX, 0, row.fExZ) : new Vector3(row.fX, 0, row.fZ)));
        while (m_lsSoldirePosL.Count < nPosInUse)
        {
            m_lsSoldirePosL.Add(m_lsSoldirePosL[^1] - (Vector3.UnitZ * FileGap));
        }

        m_lsSoldirePosG = [.. m_lsSoldirePosL];
        (m_kCommanderPosG, m_kCommanderDirG) = (vPos, vDir);
        UpdateGloabalData();
    }

    /// <summary>As the commander sees them.</summary>
    public IReadOnlyList<Vector3> Slots => m_lsSoldirePosL;

    /// <summary>False when he stands as he stood.</summary>
    public bool SetCammanderPosAndDir(Vector3 kPos, Vector3 kDir)
    {
        if (kPos == m_kCommanderPosG && kDir == m_kCommanderDirG)
        {
            return false;
        }

        (m_kCommanderPosG, m_kCommanderDirG) = (kPos, kDir);
        UpdateGloabalData();
        return true;
    }

    public void UpdateGloabalData()
    {
        var turn = Geo.Facing(m_kCommanderDirG);
        for (var i = 0; i < m_nPosInUse; i++)
        {
            m_lsSoldirePosG[i] = m_kCommanderPosG + Vector3.Transform(m_lsSoldirePosL[i], turn);
        }
    }

    public Vector3 GetPosG(int nIndex) => m_lsSoldirePosG[nIndex];
}
