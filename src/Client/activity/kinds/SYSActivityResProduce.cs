using Shared;

namespace Client;

/// <summary>The good harvest: the estates make more, and plundering costs less.</summary>
public class SYSActivityResProduce : SYSAcivityBase
{
    private float m_fPlunderParam;
    private float m_fRateParam;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        (m_fPlunderParam, m_fRateParam) = Estates.Harvest(kItem);
        return true;
    }

    public float GetActivityPlunderParam() => m_fPlunderParam;

    public float GetActitivyRateParam() => m_fRateParam;
}
