using System.Globalization;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

// Ways over the map, the lines along which teams are drawn, and where the camera looks.
public partial class SYSCupCountrySystem
{
    private const string EndOfRoad = "NULL";

    // Where the camera stands relative to what it shows.
    private const float CameraHeight = 184.791f;
    private const float CameraAside = 23;
    private const float CameraBack = -180;
    private const float PanelsComeAfter = 0.3f;

    private static IEnumerable<CSVCupCountryPaths.Item> RoadRows => CSVCupCountryPaths.Instance().m_kItems.Values;

    public void InitPathFinder() => _initPathFinder(m_CitysDict.Count);

    /// <summary>The cities after the first, the last included. They all belong to one country.</summary>
    public List<int>? SearchPath(int fromCity, int tarCity)
    {
        var (from, to, way) =
            (m_pathHelper.GetNodeIndex(fromCity, false), m_pathHelper.GetNodeIndex(tarCity, false), new List<int>());
        return from < 0 || to < 0 || !m_pathHelper.m_pathFinder.Search(from, to, way)
            ? null
            : way.ConvertAll(m_pathHelper.GetIndexNode);
    }

    public int GetCityDistance(int iFromCity, int iTarCity) =>
        CSVCupCountryCitys.Instance().GetItem(iFromCity) is null || CSVCupCountryCitys.Instance().GetItem(iTarCity) is null
            ? 0
            : (int)Vector3.Distance(findCityBuildingByCityID(iFromCity), findCityBuildingByCityID(iTarCity));

    public Vector3 findCityBuildingByCityID(int cityID) => m_kCityBuildingList?.GetValueOrDefault(cityID) ?? default;

    public Dictionary<int, Vector3>? getCityBuildingList() => m_kCityBuildingList;

    /// <summary>A road joins the two, whoever holds them.</summary>
    public bool estimateAdjacentCitys(int cityID, int tarCityID) =>
        m_pathHelper.m_pathDict.GetValueOrDefault(Math.Min(cityID, tarCityID))?.Contains(Math.Max(cityID, tarCityID)) == true;

    /// <summary>Foreign cities next to those of the player's country.</summary>
    public List<int> findMyFactionAllAdjacentCitys()
    {
        var own = findMyFactionCitysID();
        return m_MyInfo is null ? [] : [.. m_CitysDict.Values
            .Where(city => city.faction != m_MyInfo.faction && own.Exists(mine => estimateAdjacentCitys(mine, city.csvID)))
            .Select(static city => city.csvID)];
    }

    /// <summary>The lines of a ride inside a country, one for each of its roads.</summary>
    public bool goToMyFactionCity(int fromCityID, int tarCityID, out List<List<Vector3>> rstPathList)
    {
        rstPathList = [];
        _goTarSelfCity = tarCityID;
        if (SearchPath(fromCityID, tarCityID) is not { } way)
        {
            return false;
        }

        way.Insert(0, fromCityID);
        for (var i = 1; i < way.Count; i++)
        {
            if (getPathList(way[i - 1], way[i], null)?[0] is not { Count: > 0 } line)
            {
                DebugEx.LogError($"不存在 城市{way[i - 1]} -> 城市{way[i]}的路径信息。");
                return false;
            }

            rstPathList.Add(line);
        }

        return way.Count > 1;
    }

    public void InitCupCountryDictionary()
    {
        _initPathDot();
        _initBuffDescription();
    }

    public List<Vector3> getPathDotList(CSVCupCountryPaths.Item _item) =>
    [
        .. new[]
        {
            _item.strPath1, _item.strPath2, _item.strPath3, _item.strPath4, _item.strPath5, _item.strPath6, _item.strPath7,
            _item.strPath8, _item.strPath9, _item.strPath10, _item.strPath11, _item.strPath12, _item.strPath13, _item.strPath14,
            _item.strPath15, _item.strPath16, _item.strPath17, _item.strPath18, _item.strPath19, _item.strPath20, _item.strPath21,
            _item.strPath22, _item.strPath23, _item.strPath24, _item.strPath25,
        }.TakeWhile(static cell => cell != EndOfRoad).Select(getVector3),
    ];

    public Vector3 getVector3(string strPath)
    {
        var parts = strPath.Split('|');
        var numbers = new float[3];
        if (parts.Length == 3
            && Enumerable.Range(0, 3).All(i => float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])))
        {
            return new Vector3(numbers[0], numbers[1], numbers[2]);
        }

        DebugEx.LogError($"请检查[{strPath}]坐标。");
        return default;
    }

    public bool containsInPathDotDict(int[] cityIDs) => getMoveTeamPathByKey(cityIDs) is not null;

    public CCMoveTeamPath? getMoveTeamPathByKey(int[]? key) =>
        key is not { Length: 2 } ? null : m_MoveTeamPathList.Find(path => path.key[0] == key[0] && path.key[1] == key[1]);

    /// <summary>The line of a road for each soldier of a march; the further ones keep their distance less exactly.</summary>
    public List<Vector3>[]? getPathList(int fromCityID, int tarCityID, Vector3[]? offset)
    {
        if (getMoveTeamPathByKey([Math.Min(fromCityID, tarCityID), Math.Max(fromCityID, tarCityID)])?.pathList is not { } line)
        {
            return null;
        }

        List<Vector3> points = [.. line];
        if (tarCityID < fromCityID)
        {
            points.Reverse();
        }

        return [.. (offset ?? [default]).Select((aside, i) => Moved(points, aside * (i == 0 ? 1 : Chance.Range(0.5f, 1.5f))))];
    }

    public List<Vector3>[] getPathList(List<Vector3> pathList, Vector3[]? offset) =>
        [.. (offset ?? [default]).Select(aside => Moved(pathList, aside))];

    public float getDistanceOfPathList(List<Vector3> _pathList) => _pathList.Zip(_pathList.Skip(1), Vector3.Distance).Sum();

    public void cameraMoveToMyCity()
    {
        if (m_MyInfo is null || m_kCityBuildingList?.TryGetValue(getMyselfCityID(), out var place) != true)
        {
            return;
        }

        cameraLookAtPosition(place, false);
        MessageHelper.Broadcast(MessageName.MN_CC_HideAllCityPanel, m_cameraMoveTime + PanelsComeAfter);
    }

    public void cameraLookAtPosition(Vector3 tarPosition, bool direct) => MessageHelper.Broadcast(
        direct ? MessageName.MN_CC_SetCameraPositionDirect : MessageName.MN_CC_SetCameraPosition,
        new Vector3(tarPosition.X + CameraAside, CameraHeight, tarPosition.Z + CameraBack));

    /// <summary>The small map of the countries.</summary>
    public UICupCountryMapColorControl? ShowMap(Transform parent, Vector3 pos)
    {
        if (TVG.ResourceMgr.SyncLoadResource("Prefab/CupCountryMap_Prefab", true, false) is not { } map)
        {
            return null;
        }

        MotorTools.AddChild(parent.Owner, map);
        map.SetLayerBelow(parent.Owner.Layer);
        map.Transform.LocalPosition = pos;
        map.SetActive(true);
        return map.Get<UICupCountryMapColorControl>();
    }

    private static List<Vector3> Moved(List<Vector3> line, Vector3 by) => line.ConvertAll(point => point - by);

    private void _initPathFinder(int cityCount)
    {
        m_pathHelper.Clear();
        foreach (var road in RoadRows.Where(static road => road.nFromCity != road.nTarCity))
        {
            var (near, far) = (Math.Min(road.nFromCity, road.nTarCity), Math.Max(road.nFromCity, road.nTarCity));
            if (!m_pathHelper.m_pathDict.TryGetValue(near, out var others))
            {
                m_pathHelper.m_pathDict[near] = others = [];
            }

            others.Add(far);
        }

        _refreshPathFinder(cityCount);
    }

    private void _refreshPathFinder(int cityCount)
    {
        List<stEdgeNode> edges = [.. from road in RoadRows
                                     where road.nFromCity != road.nTarCity && findCityByCityID(road.nFromCity) is { } near
                                         && findCityByCityID(road.nTarCity) is { } far && near.faction == far.faction
                                     select new stEdgeNode(m_pathHelper.GetNodeIndex(road.nFromCity, true),
                                         m_pathHelper.GetNodeIndex(road.nTarCity, true),
                                         GetCityDistance(road.nFromCity, road.nTarCity))];
        m_pathHelper.m_pathFinder.Init();
        m_pathHelper.m_pathFinder.MakeGraph(0, cityCount - 1, edges);
    }

    private void _initPathDot()
    {
        m_MoveTeamPathList.Clear();
        foreach (var road in RoadRows)
        {
            int[] key = [Math.Min(road.nFromCity, road.nTarCity), Math.Max(road.nFromCity, road.nTarCity)];
            if (containsInPathDotDict(key))
            {
                DebugEx.LogError($"CSVCupCountryPaths中有{key[0]}{key[1]}相同路径，请检查.");
                continue;
            }

            var points = getPathDotList(road);
            if (road.nFromCity > road.nTarCity)
            {
                points.Reverse();
            }

            m_MoveTeamPathList.Add(new CCMoveTeamPath(key, points));
        }
    }
}
