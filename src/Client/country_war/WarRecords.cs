using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A road of the map as it is drawn, from the city with the smaller id to the other.</summary>
public class CCMoveTeamPath
{
    public int[] key = new int[2];
    public List<Vector3>? pathList;

    public CCMoveTeamPath()
    {
    }

    public CCMoveTeamPath(int[] key, List<Vector3> pathList) => (this.key, this.pathList) = (key, pathList);
}

/// <summary>How a city stood when the player's team set out for it.</summary>
public class CCPrebattleData(int cityID, int preFaction, int[] ownBuff)
{
    public int m_kCityID = cityID;
    public int m_kPreFaction = preFaction;

    /// <summary>For each engine, and for all three: 1 when the country's cities strengthened it.</summary>
    public int[] m_kOwnBuff = ownBuff;
}

/// <summary>The times of a season, in seconds since 1970.</summary>
public class CupCountryData
{
    public int m_kSeasonID;

    /// <summary>A <see cref="CCState"/>.</summary>
    public int m_kStageID;

    public int m_kWarStart;
    public int m_kWarEnd;
    public int m_kSeasonEnd;
    public int m_masterServerTimeDelta;
}

/// <summary>Somebody's ride to another city of his country.</summary>
public class CCGoSelfCityModel
{
    public int m_kPlayerID;
    public string m_kPlayerName = "";

    /// <summary>One list of points for each road of the way.</summary>
    public List<List<Vector3>> m_kMovePointList = [];

    public List<float>? m_kCityToCityDistance;
    public float m_kAllDistance;

    /// <summary>Seconds.</summary>
    public float m_kGoSelfCityArriveUseTime;

    public float m_kGoSelfCityGoTime;
    public float m_kGoSelfCityArriveTime;
    public SceneObject? m_kGoSelfCityModel;
}
