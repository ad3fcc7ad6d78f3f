using Shared;
using Widgets;

namespace Client;

/// <summary>What the gallery fills its pieces with.</summary>
internal static class GallerySamples
{
    /// <summary>Sample texts stay out of the game's string table.</summary>
    public static string Say(string english, string chinese) =>
        UILanguageSize.Language.StartsWith("zh", StringComparison.Ordinal) ? chinese : english;

    public static ResData Reward(ERewardType type, int id = 0, int count = 1) =>
        SYSInfoSystem.Instance().FillResData($"{(int)type}|{id}|{count}");

    /// <summary>The first plain goods of the resource table.</summary>
    public static List<ResData> Goods(int count) =>
    [
        .. CSVResources.Instance().m_kItems.Values.Skip(1)
            .Where(static row => row.strBorder.Contains("resborder", StringComparison.Ordinal)).Take(count)
            .Select(static (row, i) => Reward((ERewardType)row.nType, row.nSubType, i * i * 7 + 3)),
    ];

    public static void Tell(string english, string chinese) => SYSInfoSystem.Toast(Say(english, chinese));

    public static ComRewardData Row(EActivityrRewardState state, EGetRewardType way = EGetRewardType.ERT_Single, int price =
        0, int won = 0) => new()
        {
            strTitle = won > 0
                ? Say($"Win 10 battles ({won}/10)", $"获胜10场（{won}/10）")
                : Say("The quartermaster's bundle", "军需官的包裹"),
            kListData = Goods(4),
            eState = state,
            eCanChoose = way,
            nMaxChooseCount = way == EGetRewardType.ERT_Choose ? 2 : 0,
            ePriceType = price > 0 ? ERewardType.RT_Money : ERewardType.RT_None,
            nPriceNum = price,
            nNeedValue = won > 0 ? 10 : 0,
            nMyValue = won,
            kListIntParams = [1, 2, 3],
            kListBtnPos = [new(270, -200, 0)],
            kListstrParams = ["UI/_Word/icon_TeamBattle_Mode03"],
            m_kEventClickButton = static (_, _, _) => Tell("The request would leave now.", "此时将发出请求。"),
        };

    public static ComRewardPanelData Panel(ComRewardPanelType type, string name) => new()
    {
        ePanelType = type,
        strBannerName = name,
        strBannerContent = type == ComRewardPanelType.ECRPT_StageReward ? Say("3 days left", "剩余3天") : "",
        bShowPormpt = type == ComRewardPanelType.ECRPT_SingleReward,
        strTitle = type == ComRewardPanelType.ECRPT_SpecialReward ? "" : Say("Every victory counts", "每一胜都算数"),
        strTexBanner = type is ComRewardPanelType.ECRPT_SpecialReward or ComRewardPanelType.ECRPT_Advertising
            ? "UI/Common/bg_Poster_Tex"
            : "UI/Common/bg_Banner_Tex",
        kListStringParams = [Say("Ends on Sunday", "周日结束"), "", Say("My score", "我的积分"), Say("Our score", "全服积分")],
        kListIntParams = [1200, 98000],
        nConditionParam = 2000,
        kListReward = type is ComRewardPanelType.ECRPT_StageReward or ComRewardPanelType.ECRPT_PersonalScore
            ? [Row(EActivityrRewardState.EABT_Enable, won: 10), Row(EActivityrRewardState.EABT_Disable, won: 4),
                Row(EActivityrRewardState.EABT_Enable, price: 120), Row(EActivityrRewardState.EABT_Finish)]
            : [Row(EActivityrRewardState.EABT_Enable)],
    };
}
