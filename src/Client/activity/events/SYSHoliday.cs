using System.Numerics;
using Shared;
using velmorprotocol;
using static Client.EHolidayActivityItemType;

namespace Client;

/// <summary>The holiday: its points and goals, its levels and shops, and the gift boxes in the cities.</summary>
public partial class SYSHoliday : Singleton<SYSHoliday>
{
    private const int Settings = 1;
    private const int Decoration = 3;

    private SCHolidayInfo? m_kHolidayInfo;
    private SCHolidayGiftBoxInfo? m_kGiftBoxInfo;

    /// <summary>Blank until the panels are first built; null when the table has no such row.</summary>
    private CSVHoliday.Item? m_kConfigItem = new();

    public void Init()
    {
        Listen<SCHolidayInfo>(ProtocolType.SC_GET_HOLIDAY_INFO, OnRecHolidayInfo);
        Listen<SCHolidayGiftBoxInfo>(ProtocolType.SC_GIFTBOX_INFO, OnRecGiftBoxInfo);
        Refuse(EGameEvent.GE_HOLIDAY_ACTIVITY_NOT_OPEN, "UI_Holiday12");
        Refuse(EGameEvent.GE_HOLIDAY_CHALLENGE_COUNT_NOT_ENOUGH, "UI_Holiday13");
        Refuse(EGameEvent.GE_HOLIDAY_CHALLENGE_LEVEL_NOT_OPEN, "UI_Holiday14");
        Refuse(EGameEvent.GE_HOLIDAY_CHALLENGE_BUY_COUNT_LIMIT, "UI_Holiday15");
        Refuse(EGameEvent.GE_HOLIDAY_CHALLENGE_BUY_COUNT_RES_LIMIT, "UI_Holiday16");
        Hear(EGameEvent.GE_HOLIDAY_GIFTBOX_INVALID, static told =>
        {
            if (told.intparam is [0, ..])
            {
                SYSInfoSystem.ToastKey("UI_Holiday18");
            }
        });
        Hear(EGameEvent.GE_HOLIDAY_CHALLENGE_COUNT, OnChallengeCount);
    }

    public bool IsHolidayOpen() => ActivityId != 0;

    /// <summary>The red dot of the main screen's button.</summary>
    public bool HasHolidayPormpt() => m_kHolidayInfo is not null
        && (GetHolidayChallengeCount() > 0 || HasHolidayReward(EHAIT_GuildReward) || HasHolidayReward(EHAIT_ServerReward));

    /// <summary>-1 until the server has sent it.</summary>
    public int GetHolidayChallengeCount() => m_kHolidayInfo?.left_challenge_count ?? -1;

    public void SetHolidayChallengeCount(int nCount) => m_kHolidayInfo?.left_challenge_count = nCount;

    public int GetHolidayChallengeBuyCount() => m_kHolidayInfo?.cur_challenge_buy_count ?? 0;

    public void SetHolidayChallengeBuyCount(int nCount) => m_kHolidayInfo?.cur_challenge_buy_count = nCount;

    public CSVHoliday.Item? GetHolidayConfigItem() => m_kConfigItem;

    public int GetHolidayMaxLevel() => m_kHolidayInfo?.unlock_mapid ?? 0;

    public SCHolidayGiftBoxInfo? GetGiftBoxInfo() => m_kGiftBoxInfo;

    public SCHolidayInfo? GetHolidayInfo() => m_kHolidayInfo;

    public List<int> GetOpenedShop() => m_kHolidayInfo?.shop_ids ?? [];

    public string GetOpendDesc() =>
        ConstString.LanFormat("UI_Holiday19", ConstString.Lan("UI_Holiday09"), m_kConfigItem?.nMinServerValue ?? 0);

    public List<int> GetAllShop() =>
        m_kConfigItem is { } row ? [.. new[] { row.nMarketId1, row.nMarketId2 }.Where(static shop => shop != 0)] : [];

    public bool IsEasterEggOpen() => m_kConfigItem is { } row && CellNumbers.All(row.strEgg ?? "").Contains(1);

    public void OnReqHolidayInfo() => Ask(new GameEvent(), ProtocolType.CS_GET_HOLIDAY_INFO, ProtocolType.SC_GET_HOLIDAY_INFO);

    public void OnReqGuildReward(int nId, int nParam2, List<int> kParam3) =>
        Ask(Wire.Numbers(nId), ProtocolType.CS_HOLIDAY_GET_GUILD_REWARD, ProtocolType.SC_GET_HOLIDAY_INFO);

    public void OnReqServerReward(int nId, int nParam2, List<int> kParam3) =>
        Ask(Wire.Numbers(nId), ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD, ProtocolType.SC_GET_HOLIDAY_INFO);

    public void OnReqBuyChallengeCount()
    {
        Send(new GameEvent(), ProtocolType.CS_BUY_CHALLENGE_COUNT);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForEvent((int)EGameEvent.GE_HOLIDAY_CHALLENGE_COUNT, 0.1f, 5);
    }

    public void OnReqGetGiftBox(int nBoxId) => Send(Wire.Numbers(nBoxId), ProtocolType.CS_GET_GIFTBOX_REWARD);

    public void ShowHoliday()
    {
        OnReqHolidayInfo();
        UIManager.Instance().ShowCommonRewardUI(null, ConstString.Lan("UI_System_Title07"), Decoration,
            MessageName.MN_Holiday_RefreshData, ECommonWindowSize.EWS_Big_Three);
    }

    /// <summary>For the buttons of the panels.</summary>
    public void ShowHolidayUI(int nWindow, int nParam1, List<int>? kParam)
    {
        // The holiday comes to new players too, before they have seen its shops.
        if (nWindow == (int)FULLSCREENUI.UI_SMarket
            && CSVSMarket.Instance().GetItem(nParam1) is { nSystemLimitId: not 0 and var system }
            && !SYSInfoSystem.Instance().IsOpened(system, false))
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc(system));
            return;
        }

        UIManager.Instance().ShowUIByParams(nWindow, nParam1, kParam);
    }

    private static int ActivityId => SYSActivitySystem.Instance().GetActivityIDByType(EActivityType.EAT_Holiday);

    /// <summary>Calls back only while the last event is still of this type.</summary>
    private static void Hear(EGameEvent type, Action<GameEvent> hear) =>
        MessageDispatcher.Instance().RegeditEventFunc((int)type, () =>
        {
            if (PlayerData.Instance().GetGameEvent() is { } told && told.eventtype == (int)type)
            {
                hear(told);
            }
        });

    private static void Refuse(EGameEvent type, string key) => Hear(type, _ => SYSInfoSystem.ToastKey(key));

    private void OnRecHolidayInfo(SCHolidayInfo? info)
    {
        m_kHolidayInfo = info;
        TellPanels();
    }

    private void OnRecGiftBoxInfo(SCHolidayGiftBoxInfo? info)
    {
        m_kGiftBoxInfo = info;
        MessageHelper.Broadcast(MessageName.MN_Holiday_GiftInfo);
    }

    private void OnChallengeCount(GameEvent told)
    {
        if (told.intparam is not [var left, var bought, ..])
        {
            return;
        }

        SetHolidayChallengeCount(left);
        SetHolidayChallengeBuyCount(bought);
        TellPanels();
    }

    private void TellPanels() => MessageHelper.Broadcast(MessageName.MN_Holiday_RefreshData, GetHolidayPanelData());
}
