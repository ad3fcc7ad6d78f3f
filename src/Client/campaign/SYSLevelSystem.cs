using System.Numerics;

namespace Client;

/// <summary>The campaign levels.</summary>
public class SYSLevelSystem : Singleton<SYSLevelSystem>
{
    private Dictionary<int, int> _lastLevels = [];

    public void Init() => _lastLevels = Shared.CSVLevel.Instance().m_kItems.Values.CountBy(static row => row.nType).ToDictionary(static kind => kind.Key, static kind => kind.Value - 1);

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public int GetMaxLevelIndexByType(int nType) => _lastLevels.GetValueOrDefault(nType, -1);
    public int GetLastTuiTuType() => -1;
    public int GetLevelNPCZhanli(int iLevel) => 0;

    public List<int> GetLevelWarriors(int iLevel) => Shared.CSVLevel.Instance().GetItem(iLevel) is { } row
        ? [.. new[] { row.nWarrior0, row.nWarrior1, row.nWarrior2, row.nWarrior3, row.nWarrior4 }.Where(id => id > 0)]
        : [];

    public List<int> GetLevelNeutralWarriors(int level) => [.. Shared.CSVMasterLevel.Instance().GetItem(level)?.arrExWarriors.Where(id => id != 0) ?? []];
    public bool IsMasterGuanQiaByLevel(int level) => Shared.CSVLevel.Instance().GetItem(level) is { } row && IsMasterGuanQia(row.nType);
    public bool IsMasterGuanQia(int nType) => nType is 9 or 10;
    public bool IsGlobalBossGuanQia(int nType) => nType == 5;
    public int GetCurLevelIndexByType(int nType) => -1;
    public void SetCurLevelIndexByType(int nType, int nIndex) => Unfinished.Request();
    public void SetLastTuiTuType(int nType) => Unfinished.Request();
    public bool HasGetReward(int nIndex) => false;
    public List<ResData> GetLevelReward(int nLevel) => [];

    public string GetTuituRewardState(int nMapID) => "";
    public string GetMasterTuiTuRewardState(int nMapID) => "";
    public string GetSpeedTuituRewardState() => "";

    public List<Vector3> GetLevelStrategyParam(int nCSVID) => [];
}
