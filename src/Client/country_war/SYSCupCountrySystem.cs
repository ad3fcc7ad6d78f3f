using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The country war.</summary>
public class SYSCupCountrySystem : Singleton<SYSCupCountrySystem>
{
    public bool m_bEnterPvP;
    public bool m_kReEnter;

    public void Init()
    {
    }

    public bool GetPVPFlag() => m_bEnterPvP;
    public void SetPVPFlag(bool flag) => m_bEnterPvP = flag;
    public void ReqQueryInfo() => Unfinished.Request();
    public string GetCupCountryResourceName(int eType) => "";
    public string GetCupCountryResourceTexName(int eType) => "";
    public velmorprotocol.CCPlayer? getMyselfInfo() => null;
    public int getMyselfFaction() => 0;
    public int getMyselfPlayerID() => 0;
    public int getMyselfCityID() => 0;
    public velmorprotocol.CCFactionInfo? GetCountryInfo() => null;
    public string GetCityName(int nCityId) => "";
    public velmorprotocol.CCBattleData? GetBattleData() => null;

    public void CheckProtectState() => Unfinished.Request();
    public void ReqRewardZhanGong() => Unfinished.Request();
    public void ReqCloseUI() => Unfinished.Request();
    public void ReqBuyResource() => Unfinished.Request();
    public void ReqBuyBingli() => Unfinished.Request();
    public void ReqFocusEventInfo() => Unfinished.Request();
    public void ReqOpenFocusEvent() => Unfinished.Request();
    public void OnReqAutoZhuJunCancel() => Unfinished.Request();
    public CSVCupCountryFaction.Item? GetFaction(int nFaction) => null;
    public string OnCheckContent(string strName, int nLimit) => "";

    public int MoveRobberCost;

    public int GetMaxBingliByZhanli(velmorprotocol.CCPlayer? player) => 0;
    public void InitPathFinder() => Unfinished.Request();
    public bool IsShanZeiFaction() => false;
    public bool IsJoinShanzeiTeam() => false;
    public bool IsCanAllyRobber() => false;
    public bool IsAllyRobber(int nID) => false;
    public int getSeasonID() => 0;
    public ulong GetCCServerTime() => UT_TimeSystem.Instance().GetServerTime();
    public int GetMySelfZhangong() => 0;
    public CSVCupCountryJunjieConf.Item? getJunjieItem(int zhangong) => CSVCupCountryJunjieConf.Instance().RankOf(zhangong);

    public float getExpPercent(int zhangong, out int thisLevelExp, out int nextLevelExp)
    {
        thisLevelExp = 0;
        nextLevelExp = 0;
        return 0;
    }

    public int GetAutoBingliCount() => 0;
    public int GetCreateTeamMinBingli() => 0;
    public velmorprotocol.SCTopList? GetToplist() => null;
    public velmorprotocol.CCDailyEventMessage? GetDailyEventsMessage() => null;
    public velmorprotocol.CCFactionSamepleInfoList? GetCCFactionSamepleInfoList() => null;
    public velmorprotocol.CCSelfBRecordList? GetBattleRecord() => null;
    public bool IsBattleZhangongDouble() => false;
    public Dictionary<int, velmorprotocol.CCCity> getAllCitys() => [];
    public velmorprotocol.CCCity? findCityByCityID(int cityID) => null;
    public List<int> findMyFactionAllAdjacentCitys() => [];
    public Dictionary<int, Vector3>? getCityBuildingList() => null;
    public int GetCityDistance(int iFromCity, int iTarCity) => 0;
    public bool IsRobberGathering(int tarID) => false;
    public bool IsRobberAttacking(int tarID) => false;
    public bool GetCountryIsInProtected(int faction) => false;
    public Dictionary<int, velmorprotocol.CCMoveTeam> getAllMoveTeam() => [];
    public velmorprotocol.CCMoveTeam? findMoveTeamByTeamID(int teamID) => null;
    public List<velmorprotocol.CCRaoxiInfo> GetAllHarassingList() => [];
    public void InitCupCountryDictionary() => Unfinished.Request();
    public void updateCity(velmorprotocol.CCCity? city) => Unfinished.Request();
    public List<int>? SearchPath(int fromCity, int tarCity) => null;
    public Vector3 getVector3(string strPath) => default;
    public CSVCupCountryConf.Item? GetCupCountryConf() => null;
    public int GetCupCountryResource(int eType) => 0;
    public string CheckCupCountryResource(int nNeedNum, int nType) => "";
    public string GetNeedResourcesString(int[] res) => "";
    public int GetResLimit(int nIndex) => 0;
    public int[] getGDP() => new int[3];
    public int getBuyBlCostLC() => 0;
    public int getBuyResCost(int stall) => 0;
    public int[] getGiftRes() => new int[3];
    public int GetHarassingResources() => 0;
    public int[] GetShanzeiPeriod() => new int[5];
    public int GetZengBingLimit(int eType, int nCityId) => 0;
    public int GetBingliBuffParam(int nBuffId) => 0;
    public string GetTeamBuffTexName(int nId) => "";
    public int myselfOwnQixie() => (int)eCCQixieType.E_CC_QX_COUNT;
    public bool[] findMyOwnQixieBuff() => new bool[4];
    public string GetBuffDescription(int qixieID) => "";
    public CSVCupCountryFollowKingWill.Item? GetFollowKingWillItem(int nCount) => CSVCupCountryFollowKingWill.Instance().TierOf(nCount);
    public Dictionary<int, CSVCupCountryServers.Item> GetCurSeasonServersDict() => [];
    public CSVCupCountryServers.Item? GetCSVCupCountryServersItemByServerID(int nServerID) => null;
    public string GetCreatureName(int playerId, int side, int type, int index) => "";
    public int GetCreatureZhanli(int side, int playerId) => 0;
    public string? getNowFocusEventCityIDList() => null;
    public List<int>? getFoucusEventAffectedCitysName() => null;

    public SceneObject? ShowMap(SceneObject? parent, Vector3 pos)
    {
        Unfinished.Request();
        return null;
    }

    public void ShowCCCommonGetRewardTip(int res1, int res2, int res3) => Unfinished.Request();
    public void cameraLookAtPosition(Vector3 tarPosition, bool direct) => Unfinished.Request();
    public void cameraMoveToMyCity() => Unfinished.Request();
    public void QuerySelfFactionTeamsFromCity(int fromCityID, int nTargetId) => Unfinished.Request();
    public void ReqGoSelfCity(int cityID, bool isShanZeiMove) => Unfinished.Request();
    public void ReqJoinTeam(int nQiXieID, int nTeamId, int nCityID, int nMinZhanLi) => Unfinished.Request();
    public void ReqCreateQiXie(int qiXieType) => Unfinished.Request();
    public void ReqZhuCheng(int stall, int resourceType) => Unfinished.Request();
    public void OnReqKickMember(int nPlayerID) => Unfinished.Request();
    public void OnReqQuitTeam(int nPlayerID) => Unfinished.Request();
    public void ReqModifyQixie(int qixieID) => Unfinished.Request();
    public void ReqAttackRobber(int detachTroops) => Unfinished.Request();
    public void ReqToplist(int eType) => Unfinished.Request();
    public void ReqReceiveEventReward(int eventID) => Unfinished.Request();
    public void OnReqSelectBuff(int nId) => Unfinished.Request();
    public void OnReqSetZhujunCount(int nCount, int nLimit) => Unfinished.Request();
    public void OnReqBattleRecord() => Unfinished.Request();
    public void OnReqHarassing(int nCityID) => Unfinished.Request();
    public void OnReqHarassingAttackConfirm(int nCityID, int nType) => Unfinished.Request();
    public void OnReqFinishEvent(int nParam) => Unfinished.Request();
    public void OnReqCityBuff(int nCityId) => Unfinished.Request();
    public void SendApplyElect(string strDeclare, int nDeposit) => Unfinished.Request();
    public void SendVoteCandidate(int nPlayerID) => Unfinished.Request();
    public void SendImpeachKing() => Unfinished.Request();
    public void SendAppointOfficer(int nType, int nPlayerID) => Unfinished.Request();
    public void SendSetOfficerTag(int nActionType, int nTagType, int nCityID) => Unfinished.Request();
    public void SendEditCCDeclare(string strDeclare) => Unfinished.Request();
    public void ReqAllyRobber(int nTarCityId) => Unfinished.Request();
    public void ReqAssistRobber(int tarId, int detachBingli) => Unfinished.Request();
    public void ReqJoinRobber(int tarId) => Unfinished.Request();
    public void SendCountryInfoQuery() => Unfinished.Request();
    public void ReqImmediatelyAttack() => Unfinished.Request();
    public void SendQueryDailyEvents() => Unfinished.Request();
    public void SendShanZeiFactionInfoQuery() => Unfinished.Request();
    public void SendShanZeiJoinBook(int nFaction) => Unfinished.Request();
}
