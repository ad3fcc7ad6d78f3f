namespace Client;

/// <summary>An activity that rewards what the player has done so often.</summary>
public class SYSActivityAccumulation : SYSAcivityBase
{
    public int GetCycRewardTimes(int nActivityID) => 0;
    public void OnReqAccumulationReward(int nActivityID, int nStep, List<int> kIndex, int nCount) => Unfinished.Request();
    public int GetActivityConcenrnType(int nActivityID) => 0;
}
