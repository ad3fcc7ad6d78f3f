using Shared;

namespace Client;

/// <summary>One step of an activity's rewards.</summary>
public class ActivityData
{
    public EActivityType eActivityType;
    public string strDesc = "";
    public List<ResData> kListData = [];
    public int nMaxChooseCount;
    public int nCurNum;
    public int nGoalNum;
    public EActivityrRewardState eState;

    public bool iFinish => eState == EActivityrRewardState.EABT_Finish;
}
