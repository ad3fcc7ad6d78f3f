using Shared;
using velmorprotocol;
using static Client.EReturnUIType;

namespace Client;

/// <summary>Welcomes a player who was away for long, and lets him name the friend who called him back.</summary>
public class SYSPlayerReturn : Singleton<SYSPlayerReturn>
{
    /// <summary>Until when the answer to a named friend is awaited; 0 when none is.</summary>
    public ulong m_setCallerExpireTime;

    private const int SecondsToAnswer = 4;
    private const float WaitEndsAfter = 3;

    private PlayerReturnMsg? m_returnInfo;
    private int m_nCurDay;
    private int m_player_identity;

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_PLAYER_RETURN_INFO, OnRecvReturnInfo);
        Listen<GameEvent>(ProtocolType.SC_PLAYER_SET_CALLER_QUERY, OnRecvBindInfoQuery);
        Listen<GameEvent>(ProtocolType.SC_PLAYER_RETURN_SET_CALLER, OnRecvBindInfo);
    }

    public PlayerReturnMsg? GetReturnInfo() => m_returnInfo;

    public int GetCallerID() => m_returnInfo?.callerPlayerID ?? 0;

    /// <summary>In the alliance activity: 1 returns, 2 invites.</summary>
    public int GetPlayerIdentity() => m_player_identity;

    public void SetPlayerIdentity(int nIdentity) => m_player_identity = nIdentity;

    public int GetLastRecordTime() => m_nCurDay;

    public void SetLastRecordTime(int nDay) => m_nCurDay = nDay;

    public bool isReturnPlayer() =>
        m_returnInfo is { returnType: not 0 } info && info.closeDate >= UT_TimeSystem.Instance().GetServerTime();

    /// <summary>The month card of returning players.</summary>
    public bool isReturnLunaOpen(CSVShopMoney.Item kItem) => isReturnPlayer() && kItem.iIsLunaCard == 2;

    public List<PlayerReturnItem> GetReturnItems(bool daily) => m_returnInfo is { returnType: not 0, returnItems: { } items }
        ? items.FindAll(item => RowOf(item) is { } row && row.nIsDaily == 1 == daily)
        : [];

    public bool IsHaveRewardToGet(bool daily) =>
        GetReturnItems(daily).Exists(static item => !item.rewarded && item.count >= RowOf(item)!.nNeedCount);

    /// <summary>Until the event ends, or 0.</summary>
    public int SecondsLeft() => (int)Math.Max(0, (m_returnInfo?.closeDate ?? 0) - (long)UT_TimeSystem.Instance().GetServerTime());

    public ComRewardPanelData GetPlayerReturnComRewardData(EReturnUIType eType)
    {
        var hub = SYSInfoSystem.Instance();
        var isDaily = eType == ERT_DAILY;
        var items = GetReturnItems(isDaily);
        return new ComRewardPanelData
        {
            strBannerName = ConstString.Lan(isDaily ? "UI_PLAYER_RETURN_DAILY" : "UI_PLAYER_RETURN_7DAY"),
            ePanelType = ComRewardPanelType.ECRPT_StageReward,
            kListStringParams =
            [
                ConstString.LanFormat("UI_PLAYER_RETURN_LEFT_DAYS",
                    UT_TimeSystem.Instance().FormatCountdown(SecondsLeft(), true)),
                ConstString.Lan("UI_PLAYER_RETURN_DAILY_REFRESH_TIME"),
            ],
            bShowPormpt = items.Count > 0 && IsHaveRewardToGet(isDaily),
            kListReward =
            [
                .. from item in items
                   let row = RowOf(item)
                   select new ComRewardData
                   {
                       strTitle = hub.GetComRewardTitle(EComSystemType.ECST_JiFen, row.nQuestType, item.count, row.nNeedCount,
                           row.nBeginDay, 0)
                           + (SYSServerSystem.Instance().BeConnectLan ? $"  CSVID = {row.id}" : ""),
                       eState = hub.GetComRewardState(item.count, row.nNeedCount, item.rewarded, row.nQuestType),
                       kListData = hub.GetComRewardResData(row.nReward1, row.nReward2, row.nReward3),
                       kListIntParams = [row.id],
                       m_kEventClickButton = OnReqReward,
                   },
            ],
        };
    }

    public void OnReqReturnInfo() => Send(new GameEvent(), ProtocolType.CS_PLAYER_RETURN_INFO);

    public void OnReqReward(int nParam1, int nParam2, List<int> nParam3) => SendGetRewardMsg(nParam1);

    public void SendGetRewardMsg(int nQuestId) => Send(Wire.Numbers(nQuestId), ProtocolType.CS_PLAYER_RETURN_GET_REWARD);

    public void SendBindCaller(int nPlayerId)
    {
        Send(Wire.Numbers(nPlayerId), ProtocolType.CS_PLAYER_RETURN_SET_CALLER);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_PLAYER_SET_CALLER_QUERY, 0, WaitEndsAfter);
        m_setCallerExpireTime = UT_TimeSystem.Instance().GetServerTime() + SecondsToAnswer;
    }

    public void SendBindCallerConfirm() => Send(new GameEvent { intparam = [] }, ProtocolType.CS_PLAYER_SET_CALLER_CONFIRM);

    /// <summary>For the open window: true once if no answer has come.</summary>
    public bool TakeBindTimeout()
    {
        if (m_setCallerExpireTime == 0 || UT_TimeSystem.Instance().GetServerTime() < m_setCallerExpireTime)
        {
            return false;
        }

        m_setCallerExpireTime = 0;
        return true;
    }

    public PlayerReturnMsg? parseResp(Stream kStream) => Wire.Read<PlayerReturnMsg>(kStream);

    public void OnConfirmBind() => SendBindCallerConfirm();

    public void OnCancel()
    {
        // The named friend is simply forgotten.
    }

    private static CSVPlayerReturnQuest.Item? RowOf(PlayerReturnItem item) => CSVPlayerReturnQuest.Instance().GetItem(item.csvID);

    private void OnRecvReturnInfo(int iMsgType, Stream kStream)
    {
        m_returnInfo = parseResp(kStream);
        ScriptMgr.Instance().CallLuaFunction("system_player_return", "on_recv_return_info", m_returnInfo);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_PlayerReturn);
        if (m_nCurDay == 0)
        {
            m_nCurDay = UT_TimeSystem.ServerTimeToDate().Day;
        }
    }

    private void OnRecvBindInfoQuery(GameEvent? answer)
    {
        m_setCallerExpireTime = 0;
        if (answer is null)
        {
            return;
        }

        if (answer.eventtype == 0)
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat("UI_PLAYER_RETURN_BIND_QUERY", answer.strparam?.FirstOrDefault()), OnConfirmBind, OnCancel);
            return;
        }

        DebugEx.Log($"Invalid caller query:{answer.eventtype}");
        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan((EGameEvent)answer.eventtype switch
        {
            EGameEvent.GE_PLAYER_RETURN_ZHANLI => "UI_PLAYER_RETURN_ERROR_3",
            EGameEvent.GE_PLAYER_RETURN_AFK_DAYS => "UI_PLAYER_RETURN_ERROR_4",
            _ => "UI_PLAYER_CALLER_ERROR",
        }));
    }

    private void OnRecvBindInfo(GameEvent? answer)
    {
        m_setCallerExpireTime = 0;
        UIManager.Instance().ShowMessageUI(ConstString.LanFormat("UI_PLAYER_RETURN_BIND_OK", answer?.strparam?.FirstOrDefault()),
            MessageBoxType.Normal);
    }
}
