using Shared;

namespace Client;

/// <summary>What a screen checks before it asks the server: the reason against it, or an empty text.</summary>
public partial class SYSGuild
{
    private const int ThirdDonation = 2;

    /// <summary>A fault of a table, which no player should see.</summary>
    private const string NoRow = "error";

    private static ELanguage Language => CardLook.Language;

    /// <summary>Where words are separated by spaces, a sentence can't do without them.</summary>
    private static bool HasSpaces => Language is not (ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja);

    private static bool IsKorean => Language == ELanguage.ko;

    public string OnCheckName(string strName)
    {
        var longest = Language is ELanguage.en or ELanguage.th or ELanguage.vi
            ? GuildWords.LongestNameOfLetters
            : GuildWords.LongestName;
        return GuildWords.HasForbidden(strName, allowsSpaces: IsKorean, allowsBrackets: IsKorean) ? ConstString.Lan(
            "UI_Guild_Msg_InvalidName")
            : strName.Length < GuildWords.ShortestName || strName.Length > longest
                ? ConstString.LanFormat("UI_Guild_Msg_FormatName", GuildWords.ShortestName, longest)
            : SYSSensitiveWord.Instance().CheckSensitiveWord(strName) ? ConstString.Lan("UI_Guild_Msg_SensitiveName")
            : "";
    }

    /// <param name="eType">An <see cref="EGuildContentType"/>, but not the name.</param>
    public string OnCheckContent(string strName, int eType)
    {
        var longest = (EGuildContentType)eType switch
        {
            EGuildContentType.EGCT_Notice => GuildWords.LongestNotice,
            EGuildContentType.EGCT_Desc => IsKorean ? GuildWords.LongestKoreanDescription : GuildWords.LongestDescription,
            EGuildContentType.EGCT_Msg => GuildWords.LongestMessage,
            _ => 0,
        };
        var isForbidden = HasSpaces
            ? GuildWords.HasForbiddenSign(strName)
            : GuildWords.HasForbidden(strName, allowsSpaces: false, allowsBrackets: false);
        return isForbidden ? ConstString.Lan("UI_Guild_Content_Err01")
            : strName.Length < 1 || strName.Length > longest ? ConstString.LanFormat("UI_Guild_Content_Err02", longest)
            : SYSSensitiveWord.Instance().CheckSensitiveWord(strName) ? ConstString.Lan("UI_Guild_Content_Err03")
            : "";
    }

    /// <summary>What the hints say. A language may allow more.</summary>
    public int GetNameLimit(EGuildContentType eType, bool bMin) => bMin ? GuildWords.ShortestName : eType switch
    {
        EGuildContentType.EGCT_Notice => GuildWords.LongestNotice,
        EGuildContentType.EGCT_Desc => GuildWords.LongestDescription,
        EGuildContentType.EGCT_Msg => GuildWords.LongestMessage,
        EGuildContentType.EGCT_Name => GuildWords.LongestName,
        _ => 0,
    };

    public string CheckCreateCondition(int nType) => CSVGuildCreateCost.Instance().GetItem(nType) is not { } row ? NoRow
        : nType == BySouls ? Missing(souls: true, row.nCostCount)
        : nType == ByDiamonds ? Missing(souls: false, row.nCostCount)
        : "";

    /// <param name="nType">The choice, counted from 0.</param>
    public string CheckContributeCondition(int nType) => CSVGuildDonation.Instance().GetItem(nType + 1) is not { } row ? NoRow
        : nType is >= 0 and <= ThirdDonation ? Missing(souls: nType == 0, row.nDonationCount)
        : "";

    private static string Missing(bool souls, int price)
    {
        var purse = SYSInfoSystem.Instance();
        return (souls ? purse.GetCardSoul() : purse.GetMoney()) >= price
            ? ""
            : ConstString.Lan(souls ? "CardSoulNotEnough" : "MoneyNotEnough");
    }
}
