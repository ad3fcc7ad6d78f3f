using Shared;

namespace Client;

/// <summary>The top arena.</summary>
public class SYSTopArenaSystem : Singleton<SYSTopArenaSystem>
{
    private ETopArenaBuzhenMode m_eBuzhenMode;
    private int m_nLastBuduiPlan;

    public void Init()
    {
    }

    public int Get_Max_TopArena_Count() => 0;
    public velmorprotocol.SCTopArena? GetSCTopArenaData() => null;
    public void ReqBuyChance() => Unfinished.Request();
    public ETopArenaBuzhenMode GetBuzhenMode() => m_eBuzhenMode;
    public void SetBuzhenMode(ETopArenaBuzhenMode eMode) => m_eBuzhenMode = eMode;
    public int GetLastBuduiPlan() => m_nLastBuduiPlan;
    public void SetLastBuduiPlan(int nPlan) => m_nLastBuduiPlan = nPlan;
    public void ReqDoBattle() => Unfinished.Request();
    public void ReqCancelBattle() => Unfinished.Request();
    public void ReqInfo() => Unfinished.Request();
    public void ReqRankingListData_Last() => Unfinished.Request();
    public int GetUsingDefendPlanIndex() => 0;
    public velmorprotocol.SCTopList? GetRankingListData() => null;
    public velmorprotocol.SCTopList? GetRankingListData_Last() => null;

    public void SetRankingListData(velmorprotocol.SCTopList? kList) => Unfinished.Request();
    public void SetRankingListData_Last(velmorprotocol.SCTopList? kList) => Unfinished.Request();
    public string GetTopArenaTitleForRich(int nRatio) => "";
    public CSVTopArenaTitle.Item? GetCSVTopArenaTitleItemByScore(int nScore) => null;
}
