using System.Numerics;
using Shared;

namespace Client;

/// <summary>One row of rewards that can be taken or bought.</summary>
public class ComRewardData
{
    public delegate void OnReward(int nParam1, int nParam2, List<int> nParam3);

    public string strTitle = "";
    public List<ResData> kListData = [];
    public EActivityrRewardState eState;

    /// <summary>What besides the price keeps the player from it.</summary>
    public string strWhyNot = "";
    public ERewardType ePriceType;
    public int nPriceNum;
    public OnReward? m_kEventClickButton;
    public EGetRewardType eCanChoose;
    public int nMaxChooseCount;
    public List<int> kListIntParams = [];
    public List<string> kListstrParams = [];
    public List<Vector3> kListBtnPos = [];
    public int nNeedValue;
    public int nMyValue;

    public bool iFinish => eState == EActivityrRewardState.EABT_Finish;
}
