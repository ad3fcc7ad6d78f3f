using Shared;
using velmorprotocol;
using static Shared.ERankType;

namespace Client;

/// <summary>Asking for the rows. Guilds and the arena belong to other systems, whose changes are watched.</summary>
public partial class UITopRank
{
    public int m_nSGuildListFlag = GuildChanges;

    /// <summary>Seconds before the arena is asked again.</summary>
    public ulong m_nCDTime = 12;

    public ulong m_nLastReqTime;

    private static int GuildChanges => PlayerData.Changes(DataTypeIndex.DTI_GuildList);

    private static ulong Now => UT_TimeSystem.Instance().GetServerTime();

    public void OnReqRankData(ERankType nType)
    {
        DebugEx.Log($"[TopList] OnReqRankData -> nType={nType}");
        switch (nType)
        {
            case ERT_Arena when m_nLastReqTime != 0 || m_nParam1 == (int)ERT_Arena:
                RefreshRank((int)m_eType);
                return;
            case ERT_Arena:
                m_nLastReqTime = Now;
                break;
        }

        Rankings.Ask(nType);
        ShowState("WaitingForMessage");
    }

    protected override void OnEveryFrame()
    {
        if (m_nSGuildListFlag != GuildChanges)
        {
            RefreshRank((int)ERT_Guild);
            m_nSGuildListFlag = GuildChanges;
        }

        if (m_nLastReqTime != 0 && PlayerData.Instance().GetDataObject<ArenaAsset>(DataTypeIndex.DTI_ArenaAesst) is not null
            && Now - m_nLastReqTime >= m_nCDTime)
        {
            m_nLastReqTime = 0;
        }
    }
}
