namespace Client;

/// <summary>The troops of the drill mode.</summary>
public class SYSYanwuBudui : Singleton<SYSYanwuBudui>
{
    public YanwuCardInfo? FindCardInfoByGuid(int guid) => null;
}
