using System.Numerics;
using Engine;

namespace Client;

/// <summary>A team, a raid or the player's own troop as it walks over the map.</summary>
public class CCTeamModel
{
    /// <summary>-1 for a walk against robbers, 0 for a raid.</summary>
    public int m_kTeamID;

    public int m_kTeamFaction;
    public int fromCityID;
    public int tarCityID;
    public SceneObject[] m_kTeamModels = [];

    /// <summary>The way of each soldier.</summary>
    public List<Vector3>[] m_kPathPointList = [];

    /// <summary>The lengths of the first soldier's way, piece by piece.</summary>
    public float[] m_kPathDistances = [];

    public float m_kPathDistance;
    public float m_kGoTime;
    public float m_kNeedTime;
    public int m_nBuffId;

    /// <summary>Who sent a raid.</summary>
    public int m_nCreatorId;
}
