using Shared;
using velmorprotocol;

namespace Client;

// What the screens read.
public partial class SYSCupCountrySystem
{
    public CCPlayer? getMyselfInfo() => m_MyInfo;

    public int getMyselfPlayerID() => unchecked((int)PlayerData.Instance().GetPlayerID());

    public int getMyselfFaction() => m_MyInfo?.faction ?? 0;

    public int GetMySelfZhangong() => Math.Max(0, m_MyInfo?.zhangong ?? 0);

    /// <summary>Where the player is; where his team started, while he is in one.</summary>
    public int getMyselfCityID() => m_MyInfo is null ? 0 : findSelfTeam() is { } team ? team.fromCity
        : GetMyFactionState() == ECCMyFactionState.E_CC_MFS_JOINSZ ? m_MyInfo.joinShanzeiCity : m_MyInfo.city;

    /// <summary>The country holds no city any more.</summary>
    public bool IsDeadFaction() => !IsShanZeiFaction() && !m_CitysDict.Values.Any(city => city.faction == m_MyInfo?.faction);

    public ECCMyFactionState GetMyFactionState() => IsDeadFaction()
        ? m_MyInfo is { isJoinedShanzei: false, joinShanzeiCity: > 0 }
            ? ECCMyFactionState.E_CC_MFS_JOINSZ
            : ECCMyFactionState.E_CC_MFS_DEAD
        : IsShanZeiFaction() ? ECCMyFactionState.E_CC_MFS_BESZ : ECCMyFactionState.E_CC_MFS_NORMAL;

    public Dictionary<int, CCCity> getAllCitys() => m_CitysDict;

    public CCCity? findCityByCityID(int cityID) => m_CitysDict.GetValueOrDefault(cityID);

    public int findCityFactionIDByCityID(int cityID) => findCityByCityID(cityID)?.faction ?? 0;

    public List<CCCity> findCityByFactionID(int factionID) => [.. m_CitysDict.Values.Where(city => city.faction == factionID)];

    public List<CCCity> findMyFactionCitys() => m_MyInfo is null ? [] : findCityByFactionID(m_MyInfo.faction);

    public List<int> findMyFactionCitysID() => findMyFactionCitys().ConvertAll(static city => city.csvID);

    public string GetCityName(int nCityId) => CSVCupCountryCitys.Instance().GetItem(nCityId)?.strName ?? "";

    public CSVCupCountryFaction.Item? GetFaction(int nFaction) => CSVCupCountryFaction.Instance().GetItem(nFaction);

    public string GetTeamBuffTexName(int nId) => CSVCupCountryTeamBuff.Instance().GetItem(nId)?.strTex ?? "";

    public Dictionary<int, CCMoveTeam> getAllMoveTeam() => m_MoveTeamDict;

    public CCMoveTeam? findMoveTeamByTeamID(int teamID) => m_MoveTeamDict.GetValueOrDefault(teamID);

    public int findTeamFactionByTeamID(int teamID) => findMoveTeamByTeamID(teamID)?.faction ?? 0;

    public CCMoveTeam? findSelfTeam() =>
        m_MyInfo is null
            ? null
            : m_MoveTeamDict.Values.FirstOrDefault(team => findTeammateByPlayerID(team, getMyselfPlayerID()) is not null);

    public CCPlayer? findTeammateByPlayerID(CCMoveTeam? team, int playerID) =>
        team?.players?.Find(player => player.playerID == playerID);

    public CCPlayer? findTeammateByPlayerID(int playerID) => findTeammateByPlayerID(findSelfTeam(), playerID);

    public CupCountryData GetCupCountryData() => m_countryData;

    public int getSeasonID() => m_countryData.m_kSeasonID;

    public CCState getSeasonState() => (CCState)m_countryData.m_kStageID;

    public int getWinFaction() => m_winFaction;

    public CCBattleData? GetBattleData() => m_battleData;

    public SCTopList? GetToplist() => m_toplist;

    /// <summary>The last ranking, unless that names another one of this war: windows share it.</summary>
    public SCTopList? ListOf(ECupCountryTopType kind) =>
        m_toplist is { } list && (list.topCsvID == (int)kind || !Enum.IsDefined((ECupCountryTopType)list.topCsvID)) ? list : null;

    public int GetToplistDirtyFlag() => m_topDirtyFlag;

    public CCFactionInfo? GetCountryInfo() => m_kCCFactionInfo;

    public CCDailyEventMessage? GetDailyEventsMessage() => m_kCCDailyEventMessage;

    public CCFactionSamepleInfoList? GetCCFactionSamepleInfoList() => kCCFactionSamepleInfoList;

    public CCAutoBuyBingli? GetAutoBingliData() => m_kAutoBingliData;

    public SCPvPInfo? GetPVPInfo() => m_kCupCountryPVPInfo;

    public CCGuildFlags? GetGuildFlags() => m_kGuildFlags;

    public List<CCRaoxiInfo> GetAllHarassingList() => m_kListRaoxi ?? [];

    /// <summary>The events of the day, in groups of three.</summary>
    public List<int>? getFoucusEventAffectedCitysName() => m_focusEventInfo;

    public int[] GetShanzeiPeriod() => m_ShanzeiPeriod;

    public int getBuyBlCostLC() => m_BuyBlCostLc;

    public int[] getGiftRes() => m_GiftRes;

    /// <summary>Turns the list round: the server's is oldest first.</summary>
    public CCSelfBRecordList? GetBattleRecord()
    {
        m_kBattleRecord?.battleList?.Reverse();
        return m_kBattleRecord;
    }

    public List<int> GetHarassingEvent() => kHarassingEvent?.intparam ?? [];

    /// <summary>Refills of the player's troops that are still to come.</summary>
    public int GetAutoBingliCount() =>
        m_kAutoBingliData is { } ordered ? ordered.autoBuyBingliInitCount - ordered.autoBuyBingliFinishCount : 0;

    public void SetPVPFlag(bool flag) => m_bEnterPvP = flag;

    public bool GetPVPFlag() => m_bEnterPvP;

    public void SetFollowKingWillCount(int nCount) => m_MyInfo?.followKingWillCount = nCount;
}
