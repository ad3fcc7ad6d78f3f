namespace Client;

/// <summary>The rankings.</summary>
public class SYSRankingSystem : Singleton<SYSRankingSystem>
{
    public ulong m_nLoginStartTime;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public ulong GetStartTime() => m_nLoginStartTime;
    public void SetLoginStartTime(ulong nTime) => m_nLoginStartTime = nTime;
    public int GetUpdateTime(int nRankType) => 0;
    public int GetResetTime(int nRankType) => 0;
    public int GetMyRank(int nRankType) => -1;
    public int GetRankIdByActivity(int activityID) => 0;
    public void RequestUpdate(int nRankType) => Unfinished.Request();
    public string GetRankDesc(int nType) => "";
    public string GetRankName(int nType) => "";
}
