using Shared;

namespace Client;

/// <summary>A trial for the generals of some countries.</summary>
public class SYSActivityChallenge : SYSAcivityBase
{
    private const int Country_Num = 4;

    private List<int> m_nCountry = [];

    public override bool InitEx(CSVActivity.Item kItem)
    {
        m_nCountry = kItem.nParam1 switch
        {
            1 => [0, 1, 2, 3],
            >= 2 and <= 1 + Country_Num => [kItem.nParam1 - 1],
            _ => [],
        };
        return true;
    }

    public List<int> GetActivityState() => m_nCountry;

    public int GetCountryNum() => Country_Num;
}
