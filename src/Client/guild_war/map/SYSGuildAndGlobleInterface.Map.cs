using System.Globalization;
using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>
/// Roads and buildings of the map. They are read once, from the names and places of a template's children: <c>City3</c> a
/// building, <c>3-5-0</c> the first point of the road from 3 to 5, <c>Battle_5_3_6</c> a spot at 5 for those who come from 3 or
/// 6, whose defender stands at its place and whose attacker at its scale.
/// </summary>
public partial class SYSGuildAndGlobleInterface
{
    private const string City = "City";
    private const string Battle = "Battle";
    private const int KeyOfStart = 100;

    private readonly Dictionary<int, PathData> m_kPathMapM = [];
    private readonly Dictionary<int, CityPoint> m_kCityMap = [];

    /// <summary>All roads by <see cref="GetPathKey"/>.</summary>
    public Dictionary<int, PathData> m_kPathMap
    {
        get
        {
            if (m_kPathMapM.Count == 0 && ResourceMgr.SyncLoadResource("Prefab/Path_Points_Prefab", true, false) is { } points)
            {
                Read(points.Transform);
                CaculatePath();
                Scenes.Destroy(points);
            }

            return m_kPathMapM;
        }
    }

    public static int GetPathKey(int iSrcID, int iDstID) => (iSrcID * KeyOfStart) + iDstID;

    public PathData? GetPath(int iSrcID, int iDstID) => m_kPathMap.GetValueOrDefault(GetPathKey(iSrcID, iDstID));

    /// <summary>The spot at which somebody fights who has come this way.</summary>
    /// <param name="id">0 for any.</param>
    public BattlePair? GetBattlePos(int from, int to, int id)
    {
        if (GetPath(from, to) is { } road)
        {
            return id == 0 ? road.GetBattlePosRandom() : road.GetBattlePos(id);
        }

        var building = m_kCityMap.GetValueOrDefault(to);
        return id == 0 ? building?.GetRandomPos() : building?.GetBattlePos(id);
    }

    /// <summary>The middle of a building.</summary>
    public Vector3 GetPlacePos(int iPlace) => m_kCityMap.GetValueOrDefault(iPlace)?.m_kCenterPos ?? default;

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private void Read(Transform points)
    {
        var centres = new Vector3[WarSystem.m_siCityCount + 1];
        foreach (var point in points)
        {
            if (point.Owner.Name.Contains(City, StringComparison.Ordinal))
            {
                centres[Number(point.Owner.Name[City.Length..])] = point.LocalPosition;
            }
        }

        foreach (var point in points)
        {
            var name = point.Owner.Name;
            if (name.Contains(Battle, StringComparison.Ordinal))
            {
                var (defence, attack) = (point.LocalPosition, point.LocalScale);
                int[] ids = [.. name.Split('_').Skip(1).Select(Number)];
                AddBattlePos(ids[0], defence, attack);
                Array.ForEach(ids[1..], from => AddBattlePos(from, ids[0], defence, attack));
            }
            else if (!name.Contains(City, StringComparison.Ordinal))
            {
                int[] road = [.. name.Split('-').Select(Number)];
                AddPath(road[0], road[1], road[2], point.LocalPosition, centres[road[0]], centres[road[1]]);
            }
        }
    }

    private void AddBattlePos(int iSrcID, Vector3 point1, Vector3 point2) => Place(iSrcID).AddBattlePos(point1, point2);

    private void AddBattlePos(int iSrcID, int iDstID, Vector3 point1, Vector3 point2) =>
        Road(iSrcID, iDstID, false).AddBattlePoint(point1, point2);

    private void AddPath(int iSrcID, int iDstID, int iIndex, Vector3 point, Vector3 srcCenter, Vector3 dstCenter)
    {
        var (there, back) = (Road(iSrcID, iDstID, false), Road(iDstID, iSrcID, true));
        there.AddPoint(iIndex, point);
        back.AddPoint(iIndex, point);
        (there.m_kCenterPos, back.m_kCenterPos) = (srcCenter, dstCenter);
        Place(iSrcID).m_kCenterPos = srcCenter;
    }

    private void CaculatePath()
    {
        foreach (var road in m_kPathMapM.Values)
        {
            road.CaculateLength();
        }
    }

    private CityPoint Place(int id)
    {
        if (!m_kCityMap.TryGetValue(id, out var place))
        {
            m_kCityMap[id] = place = new CityPoint { m_iID = id };
        }

        return place;
    }

    private PathData Road(int from, int to, bool back)
    {
        var key = GetPathKey(from, to);
        if (!m_kPathMapM.TryGetValue(key, out var road))
        {
            m_kPathMapM[key] = road = new PathData { m_iID = key, m_bBack = back };
        }

        return road;
    }
}
