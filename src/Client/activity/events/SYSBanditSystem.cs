namespace Client;

/// <summary>The bandit event.</summary>
public class SYSBanditSystem : Singleton<SYSBanditSystem>
{
    public void Init()
    {
    }

    public void SetAnniverBanditIdAndGetRankData(int id) => Unfinished.Request();
    public int GetAnniverRankAwardMail(int rank) => 0;
    public velmorprotocol.BanditInfo? GetBanditInfo() => null;
}
