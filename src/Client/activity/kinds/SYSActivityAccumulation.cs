namespace Client;

/// <summary>An activity that rewards what the player has done so often.</summary>
public class SYSActivityAccumulation : SYSAcivityBase
{
    /// <summary>How often an amount is rewarded.</summary>
    public enum CYCLETYPE
    {
        CYCLE_TYPE_CYCLE = 0,
        CYCLE_TYPE_ONCE = 1,
        CYCLE_TYPE_STEP = 2,
        CYCLE_TYPE_IDEPENDENT = 3,
    }

    public int GetCycRewardTimes(int nActivityID) => 0;
    public void OnReqAccumulationReward(int nActivityID, int nStep, List<int> kIndex, int nCount) => Unfinished.Request();
    public int GetActivityConcenrnType(int nActivityID) => Shared.CSVActivity.Instance().GetItem(nActivityID)?.nParam2 ?? 0;
}
