using System.Numerics;
using Shared;
using velmorprotocol;
using static Shared.EActivityrRewardState;
using static Client.EHolidayActivityItemType;

namespace Client;

/// <summary>What the holiday's window shows.</summary>
public partial class SYSHoliday
{
    /// <summary>The value of a column that switches its panel off.</summary>
    private const int Off = -1;

    private static readonly string[] _shopIcons = ["UI/_Word/icon_Shop01_Tex", "UI/_Word/icon_Shop02_Tex"];

    public List<ComRewardPanelData> GetHolidayPanelData() =>
        [.. Enumerable.Range(0, (int)EHAIT_Count).Select(type => GetHolidayPanelDataByType((EHolidayActivityItemType)type))
            .OfType<ComRewardPanelData>()];

    public ComRewardPanelData? GetHolidayPanelDataByType(EHolidayActivityItemType eType)
    {
        m_kConfigItem = CSVHoliday.Instance().GetItem(Settings);
        if (m_kConfigItem is not { } row || m_kHolidayInfo is not { } info
            || CSVActivity.Instance().GetItem(ActivityId) is not { } activity)
        {
            return null;
        }

        var panel = eType switch
        {
            EHAIT_Introduce => Poster(activity.strGBBasePic),
            EHAIT_Level when row.nChallengeCount != Off => Levels(row),
            EHAIT_Store when GetAllShop() is { Count: > 0 } shops => Shops(row, shops, activity),
            EHAIT_HotEvent when IsEasterEggOpen() => Poster(row.strEggActivityBg),
            EHAIT_GuildReward when row.nMinValueGetGuildReward != Off => Goals(eType, row, info),
            EHAIT_ServerReward when row.nMinValueGetServerReward != Off => Goals(eType, row, info),
            _ => null,
        };
        panel?.strBannerName = ConstString.Lan($"UI_Holiday0{(int)eType}");
        return panel;
    }

    /// <summary>The goals of the guild or the server, and how far they are.</summary>
    public List<ComRewardData> GetRewardData(EHolidayActivityItemType eType)
    {
        if (m_kHolidayInfo is not { } info || m_kConfigItem is not { } row)
        {
            return [];
        }

        var isGuild = eType == EHAIT_GuildReward;
        var (total, claimed, kind) = isGuild
            ? (info.guild_contribution, info.guild_rewarded, ERewardBoxType.ERB_HOLIDAY_GUILD)
            : (info.server_contribution, info.server_rewarded, ERewardBoxType.ERB_HOLIDAY_SERVER);
        var hasDoneHisPart = isGuild
            ? info.self_guild_contribution >= row.nMinValueGetGuildReward
            : info.self_jifen >= row.nMinValueGetServerReward;
        return
        [
            .. CSVPhaseReward.Instance().m_kItems.Values.Where(goal => goal.nType == (int)kind)
                .Select((goal, place) => new ComRewardData
                {
                    eState = ((claimed >> place) & 1) == 1 ? EABT_Finish
                        : total >= goal.nLimit && hasDoneHisPart ? EABT_Enable
                        : EABT_Disable,
                    strTitle = ConstString.LanFormat("UI_Holiday22", ConstString.Lan(isGuild ? "UI_Holiday10" : "UI_Holiday11"),
                        goal.nLimit, total),
                    kListData = SYSInfoSystem.Instance().GetComRewardResData(goal.sReward1, goal.sReward2, goal.sReward3),
                    kListIntParams = [goal.id],
                    nNeedValue = goal.nLimit,
                    nMyValue = total,
                    m_kEventClickButton = isGuild ? OnReqGuildReward : OnReqServerReward,
                }),
        ];
    }

    public bool HasHolidayReward(EHolidayActivityItemType eType) =>
        GetRewardData(eType).Exists(static goal => goal.eState == EABT_Enable);

    /// <summary>Battles are left there, or a chest can be opened.</summary>
    private bool FairsCall => GetHolidayChallengeCount() > 0 || SYSLevelSystem.Instance().HasChest(EGuanQiaType.CQ_Holiday);

    /// <summary>All points start over with each week.</summary>
    private static string TimeLeft()
    {
        var now = UT_TimeSystem.ServerTimeToDate();
        var daysSinceMonday = ((int)now.DayOfWeek + 6) % 7;
        return ConstString.LanFormat("Holiday_TimeLeft",
            UT_TimeSystem.Instance().FormatCountdown((int)(now.Date.AddDays(7 - daysSinceMonday) - now).TotalSeconds, false));
    }

    private static ComRewardPanelData Poster(string picture, ComRewardData? buttons = null) =>
        new()
        {
            ePanelType = ComRewardPanelType.ECRPT_Advertising,
            strTexBanner = picture,
            kListReward = [buttons ?? new ComRewardData()],
        };

    private ComRewardPanelData Levels(CSVHoliday.Item row)
    {
        var panel = Poster(row.strChallengeBg, new ComRewardData
        {
            kListIntParams = [(int)FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.CQ_Holiday],
            kListstrParams = ["UI/_Word/icon_Shop03_Tex"],
            kListBtnPos = [new Vector3(-14, 0, -5)],
            m_kEventClickButton = ShowHolidayUI,
        });
        panel.bShowPormpt = FairsCall;
        return panel;
    }

    private ComRewardPanelData Shops(CSVHoliday.Item row, List<int> shops, CSVActivity.Item activity) =>
        Poster(row.strBg, new ComRewardData
        {
            kListIntParams = [.. shops.SelectMany(shop => new[] { (int)FULLSCREENUI.UI_SMarket, shop, activity.nParam1 })],
            kListstrParams = [.. _shopIcons.Take(shops.Count)],
            m_kEventClickButton = ShowHolidayUI,
        });

    private ComRewardPanelData Goals(EHolidayActivityItemType type, CSVHoliday.Item row, SCHolidayInfo info)
    {
        var isGuild = type == EHAIT_GuildReward;
        return new ComRewardPanelData
        {
            strBannerContent = TimeLeft(),
            ePanelType = isGuild ? ComRewardPanelType.ECRPT_PersonalScore : ComRewardPanelType.ECRPT_GroupScore,
            strTexBanner = isGuild ? row.strGuildRewardBg : row.strServerRewardBg,
            kListIntParams = isGuild
                ? [info.self_guild_contribution, info.guild_contribution]
                : [info.self_jifen, info.server_contribution],
            kListStringParams = ["", "", ConstString.Lan(isGuild ? "UI_Holiday06" : "UI_Holiday08"), ConstString.Lan(isGuild
                ? "UI_Holiday07"
                : "UI_Holiday09")],
            nConditionParam = isGuild ? row.nMinValueGetGuildReward : row.nMinValueGetServerReward,
            Hindrance = isGuild && SYSGuild.Instance().OnGetGuildBaseInfo() is not { guild_info.id: not 0 }
                ? ConstString.Lan("Holiday_Guildless")
                : "",
            kListReward = GetRewardData(type),
            bShowPormpt = HasHolidayReward(type),
        };
    }
}
