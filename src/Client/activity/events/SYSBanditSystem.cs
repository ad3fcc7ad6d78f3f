using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The season of the bandit hunt, and the teams that lead it.</summary>
public class SYSBanditSystem : Singleton<SYSBanditSystem>
{
    private const int RankingAward = 1;
    private const int TopOfAnniversary = 3;

    private SCTopList kSCTopList = new();
    private BanditInfo? m_kBanditInfo;
    private int m_nDirtyFlag;

    /// <summary>The anniversary's boss whose awards are shown.</summary>
    private int m_nAnniverBanditId;

    public void Init()
    {
        // Its messages come through the scripts and the rankings.
    }

    public void SetBanditInfoData(BanditInfo? kInfo)
    {
        m_kBanditInfo = kInfo;
        m_nDirtyFlag++;
    }

    public BanditInfo? GetBanditInfo() => m_kBanditInfo;

    public int GetBanditInfoDirtyFlag() => m_nDirtyFlag;

    public bool GetIsNotice() => m_kBanditInfo is { bNoticed: true };

    public void SetIsNotice(bool bNoticed) => m_kBanditInfo?.bNoticed = bNoticed;

    /// <summary>What a battle for a level costs now, in military orders.</summary>
    public int GetOrders(CSVLevel.Item kLevel) => BanditRules.Orders(kLevel, m_kBanditInfo is { bIsHappy: true });

    public void ReqRankingListData() => SYSRankingSystem.Instance().RequestUpdate((int)ERankType.ERT_Bandit);

    public void SetRankingListData(SCTopList? kList)
    {
        kSCTopList = kList ?? new SCTopList();
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_BanditRankingList);
    }

    public List<GlobalPlayer>? GetTopRankTeam() => kSCTopList.topItems is [var first, ..] ? first.kTeamPlayer : null;

    public void SetAnniverBanditIdAndGetRankData(int nId)
    {
        m_nAnniverBanditId = nId;
        SYSRankingSystem.Instance().RequestAnniverRankData(1, TopOfAnniversary, (int)ERankType.ERT_AnniverBandit);
    }

    public List<GlobalPlayer>? GetAnniverTopRankTeam() =>
        SYSRankingSystem.Instance().GetRankItems((int)ERankType.ERT_AnniverBandit) is not { } rows ? null :
        [
            .. rows.Take(TopOfAnniversary).Select(static row => new GlobalPlayer
            {
                iPlayerId = row.playerID, iServerId = row.serverId, strName = row.playername, avatarInfo = row.avatarInfo,
            }),
        ];

    /// <summary>0 for a place without an award.</summary>
    public int GetAnniverRankAwardMail(int nRank) => CSVAnniverSaryTeamAward.Instance().m_kItems.Values
        .FirstOrDefault(row => row.nAnniverSaryTeamId == m_nAnniverBanditId && row.nType == RankingAward && row.nParam1 >= nRank)
        ?.nAwardMail ?? 0;
}
