using Shared;
using velmorprotocol;
using static Client.ENewPlayerUIType;

namespace Client;

/// <summary>The welcomes of new characters and of new servers.</summary>
public partial class SYSNewPlayer : Singleton<SYSNewPlayer>
{
    /// <summary>How many places of a ranking are shown.</summary>
    public const int MAX_Rank_Count = 20;

    /// <summary>The last morning that has a gift.</summary>
    public int nMaxLoginDays;

    private NewPlayerActiMsg? m_kNewPlayerInfo;
    private NewPlayerActiMsg? m_kNewServerInfo;
    private bool m_bNewPlayerHasReward;
    private bool m_bNewServerHasReward;

    private static IEnumerable<CSVPlayerReturnQuest.Item> Rows => CSVPlayerReturnQuest.Instance().m_kItems.Values;

    public void Init()
    {
        Listen<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO, OnRecNewPlayerInfo);
        Listen<NewPlayerActiMsg>(ProtocolType.SC_NEW_SERVER_ACTI_INFO, OnRecNewServerInfo);
        nMaxLoginDays = Rows.Where(static row => IsOf(row, ENP_Login)).Select(static row => row.nBeginDay).DefaultIfEmpty().Max();
    }

    public bool IsNewPlayerActOpen() => m_kNewPlayerInfo is { isOpen: 1 };

    public bool IsNewServerActOpen() => m_kNewServerInfo is { isOpen: 1 };

    public int GetCurDays() => m_kNewPlayerInfo?.curDay ?? 0;

    public int GetNewServerCurDay() => m_kNewServerInfo?.curDay ?? 0;

    public bool IsNewPlayerActHaveRewardToGet() => m_bNewPlayerHasReward;

    public bool IsNewServerActHaveRewardToGet() => m_bNewServerHasReward;

    public bool IsNewPlayerActHaveRewardToGet(ENewPlayerUIType eType, int nDay) =>
        GetNewPlayerItems(eType).Exists(item => !item.rewarded && Row(item) is { } row && item.count >= row.nNeedCount
            && (eType == ENP_Login || row.nBeginDay == nDay));

    public List<PlayerReturnItem> GetNewPlayerItems(ENewPlayerUIType eType) =>
        m_kNewPlayerInfo is { isOpen: not 0, progressItems: { } items }
            ? items.FindAll(item => Row(item) is { } row && IsOf(row, eType))
            : [];

    /// <summary>Relies on the table's order: its rows ascend by day.</summary>
    public int GetNewPlayerTaskDays()
    {
        var days = 0;
        foreach (var row in Rows.Where(static row => row.nNewSerActiType == (int)ENP_Tast))
        {
            days += row.nBeginDay > days ? 1 : 0;
        }

        return days == 0 ? 7 : days;
    }

    public List<ComRewardPanelData> GetNewCharComRewardPanelData()
    {
        m_bNewPlayerHasReward = false;
        return
        [
            GetNewPlayerComRewardData(ENP_Login, 0),
            .. Enumerable.Range(1, GetNewPlayerTaskDays()).Select(day => GetNewPlayerComRewardData(ENP_Tast, day)),
        ];
    }

    public ComRewardPanelData GetNewPlayerComRewardData(ENewPlayerUIType eType, int nDay)
    {
        var hub = SYSInfoSystem.Instance();
        var isLogin = eType == ENP_Login;
        var panel = new ComRewardPanelData
        {
            strBannerName = isLogin
                ? ConstString.Lan("UI_NewPlayer_01")
                : ConstString.LanFormat("UI_NewPlayer_02", hub.GetChineseNum(nDay)),
            strBannerContent =
                GetCurDays() < nDay ? hub.SetColor(ConstString.LanFormat("UI_NewPlayer_04", nDay), ETextColor.ETC_Red) : "",
            strTexBanner = isLogin ? "UI/Activity/New/New_activity03_tex" : "UI/Activity/New/New_activity04_tex",
            strTexItemBg = isLogin ? "UI/Bg/bg_NewActivity_Button01_Tex" : "UI/Bg/bg_NewActivity_Button02_Tex",
            ePanelType = ComRewardPanelType.ECRPT_StageReward,
            kListStringParams = [ConstString.Lan("UI_NewPlayer_03")],
            kListReward = [.. Rows.Where(row => IsOf(row, eType) && (isLogin || row.nBeginDay == nDay || row.nBeginDay == 0))
                .Select(row => RewardOf(eType, row))],
        };
        m_bNewPlayerHasReward |= panel.kListReward.Exists(static row => row.eState == EActivityrRewardState.EABT_Enable);
        panel.bShowPormpt = panel.kListReward.Count > 0 && IsNewPlayerActHaveRewardToGet(eType, nDay);
        return panel;
    }

    public void OnReqNewPlayerInfo() =>
        Ask(new GameEvent(), ProtocolType.CS_NEW_PLAYER_ACTI_INFO, ProtocolType.SC_NEW_PLAYER_ACTI_INFO);

    public void OnReqNewServerInfo() =>
        Ask(new GameEvent(), ProtocolType.CS_NEW_SERVER_ACTI_INFO, ProtocolType.SC_NEW_SERVER_ACTI_INFO);

    public void OnReqNewPlayerReward(int nParam1, int nParam2, List<int> nParam3) =>
        Ask(Wire.Numbers(nParam1), ProtocolType.CS_NEW_PLAYER_ACTI_REWARD, ProtocolType.SC_NEW_PLAYER_ACTI_INFO);

    private static CSVPlayerReturnQuest.Item? Row(PlayerReturnItem item) => CSVPlayerReturnQuest.Instance().GetItem(item.csvID);

    private static bool IsOf(CSVPlayerReturnQuest.Item row, ENewPlayerUIType type) =>
        row.nActivityType == (int)EWelcomeTask.Newcomer && row.nNewSerActiType == (int)type;

    private ComRewardData RewardOf(ENewPlayerUIType type, CSVPlayerReturnQuest.Item row)
    {
        var hub = SYSInfoSystem.Instance();
        var item = GetNewPlayerItems(type).Find(item => item.csvID == row.id) ?? new PlayerReturnItem();
        return new ComRewardData
        {
            strTitle = hub.GetComRewardTitle(EComSystemType.ECST_JiFen, row.nQuestType, item.count, row.nNeedCount,
                row.nBeginDay, 0),
            eState = hub.GetComRewardState(item.count, row.nNeedCount, item.rewarded, row.nQuestType),
            kListData = hub.GetComRewardResData(row.nReward1, row.nReward2, row.nReward3),
            kListIntParams = [row.id],
            nNeedValue = row.nNeedCount,
            nMyValue = item.count,
            m_kEventClickButton = OnReqNewPlayerReward,
        };
    }

    private void OnRecNewPlayerInfo(NewPlayerActiMsg? info)
    {
        m_kNewPlayerInfo = info;
        var panels = GetNewCharComRewardPanelData();
        MessageHelper.Broadcast(MessageName.MN_NewPlayer_RefreshData, IsNewPlayerActOpen() ? panels : []);
    }

    private void OnRecNewServerInfo(NewPlayerActiMsg? info)
    {
        m_kNewServerInfo = info;
        if (IsNewServerActOpen())
        {
            OnNewServerActivityUpdate();
        }
    }
}
