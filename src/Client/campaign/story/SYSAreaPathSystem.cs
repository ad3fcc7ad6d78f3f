using System.Numerics;
using Shared;

namespace Client;

/// <summary>The ways from one map to another, and where the player is walking to.</summary>
public class SYSAreaPathSystem
{
    public class CAreaPathItem
    {
        public int m_iID;
        public int m_iCurMapID;
        public int m_iTargetMapID;
    }

    /// <summary>The ways out of one map.</summary>
    public class CMapEnterInfo
    {
        public int m_iCurMapID;
        public List<CAreaPathItem> m_MapPathItemList = [];
    }

    public static SYSAreaPathSystem? ms_kAreaPathSystem;

    public int m_kGotoDestMapID;
    public int m_iGotoDestNpcId;
    public ENPCTYPE m_eGotoDesNpcType;
    public List<CAreaPathItem> m_MapPathItemList = [];
    public List<CMapEnterInfo> m_MapEnterInfoList = [];
    public List<int> m_MapHoldList = [];

    private const int MostItems = 99;
    private const int None = -1;

    public static SYSAreaPathSystem Instance() => ms_kAreaPathSystem ??= new SYSAreaPathSystem();

    public void Init()
    {
        m_MapPathItemList.Clear();
        m_MapEnterInfoList.Clear();
        for (int id = 1; id <= MostItems && CSVAreaPath.Instance().GetItem(id) is { } row; id++)
        {
            CAreaPathItem item = new() { m_iID = row.id, m_iCurMapID = row.nCurMapID, m_iTargetMapID = row.nTargetMapID };
            m_MapPathItemList.Add(item);
            AddItemToMapEnterInfo(item);
        }
    }

    public void Exit() => ms_kAreaPathSystem = null;

    public void AddItemToMapEnterInfo(CAreaPathItem kItem)
    {
        if (EnterInfoOf(kItem.m_iCurMapID) is not { } info)
        {
            m_MapEnterInfoList.Add(info = new CMapEnterInfo { m_iCurMapID = kItem.m_iCurMapID });
        }

        info.m_MapPathItemList.Add(kItem);
    }

    /// <summary>The way to take out of the current map; -1 when none leads there.</summary>
    public int GetEnterID(int nCurMap, int nTargetMap)
    {
        m_MapHoldList.Clear();
        return Search(nCurMap, nTargetMap);
    }

    public int GetEnterID(CMapEnterInfo kInfo, int nTargetMap) =>
        kInfo.m_MapPathItemList.Find(p => p.m_iTargetMapID == nTargetMap)?.m_iID ?? None;

    public bool IsHoldMap(int nMap) => m_MapHoldList.Contains(nMap);

    public Vector3 GetEnterPos(int nCurMap, int nTargetMap)
    {
        int target = SYSSceneHelp.Instance().IsActivityScene((ELevel)nCurMap) ? 0 : nTargetMap;
        return CSVAreaPath.Instance().GetItem(GetEnterID(nCurMap, target)) is { } row
            ? new Vector3(row.fX, row.fY, row.fZ)
            : default;
    }

    private CMapEnterInfo? EnterInfoOf(int map) => m_MapEnterInfoList.Find(i => i.m_iCurMapID == map);

    private int Search(int map, int target)
    {
        if (EnterInfoOf(map) is not { } info)
        {
            return None;
        }

        if (GetEnterID(info, target) is var straight && straight != None)
        {
            return straight;
        }

        if (IsHoldMap(map))
        {
            return None;
        }

        m_MapHoldList.Add(map);
        return info.m_MapPathItemList.Find(p => Search(p.m_iTargetMapID, target) > 0)?.m_iID ?? None;
    }
}
