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

    public void LockCardOnGet(int guid) => Unfinished.Request();
}
