namespace Client;

/// <summary>The bandit event.</summary>
public class SYSBanditSystem : Singleton<SYSBanditSystem>
{
    public void Init()
    {
    }

    public void SetAnniverBanditIdAndGetRankData(int id) => Unfinished.Request();
    public int GetAnniverRankAwardMail(int rank) => 0;

    public velmorprotocol.SCTopList? m_kRankingListData;

    public void SetRankingListData(velmorprotocol.SCTopList? kList)
    {
        m_kRankingListData = kList;
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_BanditRankingList);
    }

    public velmorprotocol.BanditInfo? GetBanditInfo() => null;
}
