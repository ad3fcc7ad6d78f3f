using Shared;
using velmorprotocol;
using static Client.MessageName;
using static Shared.ProtocolType;

namespace Client;

// Robbers, raids, events, officers, rankings and records.
public partial class SYSCupCountrySystem
{
    public void ReqAttackRobber(int detachTroops) => OrderAndWait(CC_ATTACK_SZ, detachTroops);

    public void ReqAssistRobber(int tarId, int detachBingli) => OrderAndWait(CC_SHANZEI_ASSIST, tarId, detachBingli);

    public void ReqAllyRobber(int nTarCityId) => OrderAndWait(CC_SHANZEI_ALLY, nTarCityId);

    public void ReqJoinRobber(int tarId) => OrderAndWait(CC_SHANZEI_JOIN, tarId);

    public void SendShanZeiFactionInfoQuery() => Order(CC_SHANZEI_FACTION_INFO);

    public void SendShanZeiJoinBook(int nFaction) => Order(CC_SHANZEI_JOIN_BOOK, nFaction);

    public void OnReqHarassing(int nCityID)
    {
        m_nHarassingCity = nCityID;
        Order(CC_RAO_XI_QUERY);
    }

    public void OnReqHarassingAttackConfirm(int nCityID, int nType) => Order(CC_RAO_XI_GO, nCityID, nType);

    /// <param name="nParam">The chosen answer; 0 to go on.</param>
    public void OnReqFinishEvent(int nParam) => Order(CC_RAO_XI_TALK, nParam);

    public void ReqFocusEventInfo() => Order(CC_QUERY_EVENT);

    public void ReqReceiveEventReward(int eventID) => Order(CC_EVENT_REWARD, eventID);

    public void ReqOpenFocusEvent() => Order(CC_SYNC_OPEN_EVENT);

    public void SendQueryDailyEvents() => Order(CC_QUERY_DAILY_EVENTS);

    public void SendApplyElect(string strDeclare, int nDeposit) =>
        Send(new GameEvent { intparam = [nDeposit], strparam = [strDeclare] }, CC_OFFICER_ELECT_KING);

    public void SendVoteCandidate(int nPlayerID) => Order(CC_OFFICER_VOTE_CANDIDATE, nPlayerID);

    public void SendImpeachKing() => Order(CC_OFFICER_IMPEACH_KING);

    /// <param name="nPlayerID">0 dismisses whoever holds the office.</param>
    public void SendAppointOfficer(int nType, int nPlayerID) => Order(CC_OFFICER_APPOINT, nType, nPlayerID);

    /// <param name="nActionType">An <see cref="ECCTagAction"/>.</param>
    /// <param name="nTagType">An <see cref="ECCTagAim"/>.</param>
    public void SendSetOfficerTag(int nActionType, int nTagType, int nCityID) =>
        Order(CC_OFFICER_TAG_CITY, nActionType, nTagType, nCityID);

    public void SendEditCCDeclare(string strDeclare) => Send(new GameEvent { strparam = [strDeclare] }, CC_OFFICER_SET_DECLARE);

    public void SendCountryInfoQuery() => Order(CC_SYNC_FACTION_INFO);

    public void ReqToplist(ECupCountryTopType eType)
    {
        if (m_initOver)
        {
            Order(CC_TOP_INFO, (int)eType);
        }
    }

    public void ReqRewardZhanGong() => Order(CC_REWARD_ZHANGONG);

    public void OnReqBattleRecord() => Order(CC_QUERY_SELF_BATTLE_RECORDS);

    private void ListenToAffairs()
    {
        Hear<GameEvent>(CC_ATTACK_SZ, OnFightRobber);
        Hear<GameEvent>(CC_SHANZEI_ASSIST, OnRecAssistRobber);
        Hear<GameEvent>(CC_SHANZEI_ALLY, OnRecAllyReward);
        Hear<CCFactionSamepleInfoList>(CC_SHANZEI_FACTION_INFO, OnRecShanZeiFactionInfo);
        Hear<GameEvent>(CC_RAO_XI_QUERY, OnRecHarassingQuery);
        Hear<CCRaoxiInfo>(CC_RAO_XI_GO, OnRecNewHarassingList);
        Hear<GameEvent>(CC_RAO_XI_TALK, OnRecHarassingEvent);
        Listen<GameEvent>(CC_NOTIFY_CLIENT, OnRecCupCountryNotice);
        Hear<GameEvent>(CC_QUERY_EVENT, OnRecFoucusEvent);
        Hear<GameEvent>(CC_EVENT_REWARD, OnRecReceiveEventReward);
        Hear<GameEvent>(CC_SYNC_OPEN_EVENT, OnRecSyncFocusEvent);
        Hear<CCDailyEventMessage>(CC_QUERY_DAILY_EVENTS, OnRecDailyEventsMessage);
        Hear<GameEvent>(CC_OFFICER_ELECT_KING, static _ => Tell("UI_CupCountry_Notice119"));
        Hear<GameEvent>(CC_OFFICER_VOTE_CANDIDATE, static _ => Succeeded("UI_CupCountry_Notice73"));
        Hear<GameEvent>(CC_OFFICER_IMPEACH_KING,
            static answer => Succeeded(answer.intparam.At(0) != 0 ? "UI_CupCountry_Notice85" : "UI_CupCountry_Notice86"));
        Hear<GameEvent>(CC_OFFICER_APPOINT,
            static answer => Succeeded(answer.intparam.At(0) != 0 ? "UI_CupCountry_Notice84" : "UI_CupCountry_Notice83"));
        Hear<GameEvent>(CC_OFFICER_SET_DECLARE, static _ => Tell("UI_CupCountry_Notice118"));
        Hear<CCFactionInfo>(CC_SYNC_FACTION_INFO, OnRecCountryInfo);
        Hear<SCTopList>(CC_TOP_INFO, OnRecTop);
        Hear<GameEvent>(CC_REWARD_ZHANGONG, RecRewardZhanGong);
        Hear<CCSelfBRecordList>(CC_QUERY_SELF_BATTLE_RECORDS, OnRecBattleRecord);
        Hear<CCPlayback>(CC_QUERY_PLAYBACK, OnRecZhanbao);
    }

    private static void Succeeded(string key) => SYSInfoSystem.Toast(ConstString.Lan(key) + ConstString.Lan("UI_Success"));

    // The two answers place their values differently.
    private void OnFightRobber(GameEvent answer) => TellOfRobbers(answer, static values =>
        [(int)ECCRobberActionType.E_CC_RAT_ATTACK, values[2] - values[1], values[3], values[4]]);

    private void OnRecAssistRobber(GameEvent answer) => TellOfRobbers(answer, static values =>
        [(int)ECCRobberActionType.E_CC_RAT_ASSIST, values[1] - values[2], values[0], values[4]]);

    private void TellOfRobbers(GameEvent answer, Func<List<int>, int[]> result)
    {
        const int Values = 7;
        if (m_initOver)
        {
            MessageHelper.Broadcast(MN_CC_RobberRewards, answer.intparam is { Count: Values } values ? result(values) : null);
        }
    }

    private void OnRecAllyReward(GameEvent news)
    {
        if (!m_initOver || news.intparam is not [var player, var id, var merit, ..])
        {
            return;
        }

        if (findCityByCityID(id) is { } city)
        {
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        }

        if (m_MyInfo is not null && player == getMyselfPlayerID())
        {
            m_MyInfo.zhangong += merit;
            MessageHelper.Broadcast(MN_CC_UpdateSelfInfo);
            Advise("UI_CupCountry_Notice59", GetCityName(id), merit);
        }
    }

    private void OnRecShanZeiFactionInfo(CCFactionSamepleInfoList list)
    {
        kCCFactionSamepleInfoList = list;
        MessageHelper.Broadcast(MN_CC_ShanZeiFactionInfo);
    }

    private void OnRecHarassingQuery(GameEvent answer)
    {
        var windows = UIManager.Instance();
        if (answer.intparam is [var offer, ..] && !windows.IsUIOpened(FULLSCREENUI.UI_CupCountry_Harassing))
        {
            windows.ShowUI(FULLSCREENUI.UI_CupCountry_Harassing, 0, 0)
                ?.Get<UICupCountryHarassing>()?.SetData(m_nHarassingCity, offer);
        }
    }

    private void OnRecNewHarassingList(CCRaoxiInfo raid)
    {
        if (IsInWar)
        {
            (m_kListRaoxi ??= []).Add(raid);
            MessageHelper.Broadcast(MN_CC_GetNewHarassingTeam, raid);
        }
    }

    private void OnRecHarassingEvent(GameEvent news)
    {
        kHarassingEvent = news;
        if (news.intparam is not [var quest, ..] values)
        {
            return;
        }

        var isOpen = UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_CupCountry_Event);
        if (quest != 0)
        {
            MessageHelper.Broadcast(isOpen ? MN_CC_UpdateHarassingEvent : MN_CC_ShowHarassingEvent, new List<int>(values));
        }
        else if (isOpen)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Event);
        }
    }

    private void OnRecCupCountryNotice(GameEvent news)
    {
        if (IsInWar && CSVCupCountryCitys.Instance().GetItem(news.intparam.At(0)) is { } city)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_CupCountry_Harassing20", city.strName));
        }
    }

    public bool HasEventGift =>
        (m_focusEventInfo ?? []).Chunk(3).Any(static group => group is [_, _, (int)ECCEventReward.Claimable]);

    private void OnRecFoucusEvent(GameEvent answer)
    {
        (m_focusEventInfo, m_nowFocusEventCityList) = (answer.intparam, answer.uintparam);

        // The screen that draws the events needs this, too.
        SetZhanGongDoubled();
        MessageHelper.Broadcast(MN_CC_INITFOUCUSEVENT);
        if (HasEventGift)
        {
            MessageHelper.Broadcast(MN_CC_FOCUSEVENTCANRECEIVE, true);
        }
    }

    private void OnRecReceiveEventReward(GameEvent answer)
    {
        if (m_initOver)
        {
            MessageHelper.Broadcast(MN_CC_FOCUSEVENTRECEIVED, answer.intparam.At(0));
            MessageHelper.Broadcast(MN_CC_FOCUSEVENTCANRECEIVE, false);
            if (CSVCupCountryEvent.Instance().GetItem(answer.intparam.At(0))?.arrRewards is [var iron, var wood, var grain, ..])
            {
                ShowCCCommonGetRewardTip(iron, wood, grain);
            }

            ReqOpenFocusEvent();
        }
    }

    private void OnRecSyncFocusEvent(GameEvent news)
    {
        if (news is { eventtype: not 0, intparam: [_, var end, ..] })
        {
            m_kFocusEventCloseTime = UT_TimeSystem.CTimeToDate((ulong)end);
            MessageHelper.Broadcast(MN_CC_SYNCFOCUSEVENT, news.intparam);
        }

        ReqFocusEventInfo();
    }

    private void OnRecDailyEventsMessage(CCDailyEventMessage chronicle)
    {
        m_kCCDailyEventMessage = chronicle;
        MessageHelper.Broadcast(MN_CC_DailyEventMessage);
    }

    private void OnRecCountryInfo(CCFactionInfo country)
    {
        m_kCCFactionInfo = country;
        MessageHelper.Broadcast(MN_CC_SYNC_FACTION_INFO);
    }

    private void OnRecTop(SCTopList list)
    {
        if (m_initOver)
        {
            m_toplist = list;
            MessageHelper.Broadcast(MN_CC_TopDataUpdate);
        }
    }

    private void RecRewardZhanGong(GameEvent answer)
    {
        if (answer.intparam is not [_, _, var merit, var place, var rank, _, ..])
        {
            return;
        }

        if (m_rewardInfo is not null)
        {
            (m_rewardInfo.selfZhangong, m_rewardInfo.selfTopRank, m_rewardInfo.selfJunjie) = (merit, place, rank);
        }

        m_lCityIds = answer.uintparam;
        MessageHelper.Broadcast(MN_CC_CupCountryRewardZhanGong);
    }

    private void OnRecBattleRecord(CCSelfBRecordList list)
    {
        m_kBattleRecord = list;
        MessageHelper.Broadcast(MN_CC_GetFightReport);
    }

    private void OnRecZhanbao(CCPlayback answer)
    {
        if (m_initOver && answer.playback is { Count: > 0 } changes)
        {
            m_lSituationChanges = changes;
        }
    }
}
