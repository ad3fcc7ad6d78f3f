using System.Globalization;
using System.Text.RegularExpressions;

namespace Client;

/// <summary>Small texts that screens share, and checks of what players type.</summary>
public partial class SYSInfoSystem
{
    private const int CNT_SECTION_PER_CHAPTER = 12;

    private static readonly Dictionary<ETextColor, string> _colors = new()
    {
        [ETextColor.ETC_White] = "[FFFFFF]",
        [ETextColor.ETC_Yellow] = "[fed655]",
        [ETextColor.ETC_Gray] = "[999999]",
        [ETextColor.ETC_Red] = "[f64848]",
        [ETextColor.ETC_Green] = "[73ff72]",
        [ETextColor.ETC_ButtonGreen] = "[9fd6c8]",
        [ETextColor.ETC_ButtonYellow] = "[fdffd7]",
    };

    private static ELanguage? Language => Game.Instance()?.Data?.GetCurrentLanguage(true);

    public string SetColor(string strContent, ETextColor eType) =>
        _colors.TryGetValue(eType, out var color) ? $"{color}{strContent}[-]" : strContent;

    public string FormatTime(int nNum) => nNum > 9 ? Text(nNum) : "0" + Text(nNum);

    public string FormatFullTime(int nHour, int nMinute, int nSecond) =>
        $"{FormatTime(nHour)}:{FormatTime(nMinute)}:{FormatTime(nSecond)}";

    /// <summary>A number from 1 to 10 in words.</summary>
    public string GetChineseNum(int nNum) =>
        nNum is < 1 or > 10 ? "" : ConstString.Lan("UI_TopTeam_RoundNum").Split('|').ElementAtOrDefault(nNum - 1) ?? "";

    public string GetCommonChapterAndLevelName(int nId, bool bChapterOnly) => bChapterOnly
        ? ConstString.LanFormat("UI_ActivityNotice25", nId)
        : ConstString.LanFormat("UI_ActivityNotice25", nId / CNT_SECTION_PER_CHAPTER + 1)
            + ConstString.LanFormat("UI_ActivityNotice26", nId % CNT_SECTION_PER_CHAPTER + 1);

    public string GetCommonSpriteBgName(ECommonSpriteBgType eType, bool bSelect) => (eType, bSelect) switch
    {
        (ECommonSpriteBgType.ECSBT_VerticalBanner, true) => "Button_Page04_Tex",
        (ECommonSpriteBgType.ECSBT_VerticalBanner, false) => "Button_Page03_Tex",
        (ECommonSpriteBgType.ECSBT_HorizontalBanner, true) => "bg_ComBig02_Tex",
        (ECommonSpriteBgType.ECSBT_HorizontalBanner, false) => "bg_ComBig01_Tex",
        _ => "",
    };

    public string GetFormatTextByLimitLength(string strContent, int nLength) =>
        strContent.Length > nLength ? strContent[..nLength] + "..." : strContent;

    /// <summary>All whole numbers in a text.</summary>
    public List<int> ExtractString(string content) =>
        [.. Digits().Matches(content).Select(run => int.Parse(run.Value, CultureInfo.InvariantCulture))];

    public TipTextData GetNormalTextData(string strTitle, string strContent) =>
        new() { eType = ETipType.ETT_Text, strTitle = strTitle, strContent = strContent };

    /// <summary>What is wrong with a text that the player typed; empty when nothing is.</summary>
    public string CheckContent(string strContent, int nMin, int nMax)
    {
        var forbidden = Language == ELanguage.ko ? Marks() : MarksBlanksAndBrackets();
        return SYSSensitiveWord.Instance().CheckSensitiveWord(strContent) ? ConstString.Lan("UI_SystemNotice03")
            : forbidden.IsMatch(strContent.Trim()) ? ConstString.Lan("UI_SystemNotice02")
            : strContent.Length < nMin || strContent.Length > nMax ? ConstString.LanFormat("UI_SystemNotice04", nMin, nMax)
            : "";
    }

    /// <summary>What input fields drop from a name.</summary>
    public Regex GetRegex() => Language == ELanguage.ko ? MarksAndBlanks() : MarksBlanksAndBrackets();

    /// <summary>The shortest (0) or longest length of a name; alphabets need more room.</summary>
    public int GetNameLimit(int nType) => nType == 0 ? 2 : Language is ELanguage.en or ELanguage.th or ELanguage.vi ? 12 : 8;

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();

    [GeneratedRegex("""["'?|*/]""")]
    private static partial Regex Marks();

    [GeneratedRegex("""[\s"'?|*/]+""")]
    private static partial Regex MarksAndBlanks();

    [GeneratedRegex("""[\s"'?|*/\[\]]+""")]
    private static partial Regex MarksBlanksAndBrackets();
}
