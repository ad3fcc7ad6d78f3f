using System.Numerics;

namespace Client;

/// <summary>A round spot on one map that tells the player's figure when it comes in.</summary>
public class SimpleTriger(int iMapID, Vector3 kCenter, SimpleTriger.eTrigerType eType, CityPlayer kPlayer)
{
    public enum eTrigerType
    {
        TT_TUITU = 0,
    }

    public static float m_fRadius = 2;

    public int m_iMapID = iMapID;
    public Vector3 m_kTrigerCenter = kCenter;
    public eTrigerType m_eType = eType;
    public CityPlayer m_kPlayer = kPlayer;
    public bool m_bPreInTriger;

    public void Update(Vector3 kPos)
    {
        bool wasInside = m_bPreInTriger;
        m_bPreInTriger = CityHelper.CurrentMap() == m_iMapID
            && CityHelper.GetHorizontalDistance(kPos, m_kTrigerCenter) < m_fRadius;
        if (m_bPreInTriger && !wasInside)
        {
            m_kPlayer.PositionTriger(m_eType);
        }
    }
}
