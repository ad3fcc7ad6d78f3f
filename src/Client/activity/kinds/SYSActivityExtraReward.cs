using Shared;

namespace Client;

/// <summary>Gives an extra reward for a number of draws of some kinds.</summary>
public class SYSActivityExtraReward : SYSAcivityBase
{
    private readonly List<int> m_LotType = [];
    private int m_nRewardType;
    private int m_nRewardNum;
    private int m_nLotCount;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        m_LotType.AddRange(ExtraReward.Draws(kItem));
        (m_nRewardType, m_nRewardNum, m_nLotCount) = (kItem.nParam9, kItem.nParam10, kItem.nParam1);
        return true;
    }

    public bool GetLotTypeState(int nType) => m_LotType.Contains(nType);

    public int GetRewardType() => m_nRewardType;

    public int GetRewardNum() => m_nRewardNum;

    public int GetLotCount() => m_nLotCount;
}
