namespace Client;

/// <summary>Card draws.</summary>
public class SYSLotteryCard : Singleton<SYSLotteryCard>
{
    public static bool m_CardIsAutoLock = true;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public List<int> GetLotteryCardPhotoList(int eType, List<int> kSeries, List<int> kQuality, List<int> kMiliType, List<int> kGender, List<int> kCountry)
    {
        Unfinished.Request();
        return [];
    }

    public string GetLotteryCardPhotoRatioByCardID(int nCardID) => "";
    public void LockCardOnGet(int guid) => Unfinished.Request();
}
