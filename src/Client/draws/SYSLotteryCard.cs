namespace Client;

/// <summary>Card draws.</summary>
public class SYSLotteryCard : Singleton<SYSLotteryCard>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }
}
