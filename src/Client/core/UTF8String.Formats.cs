using System.Globalization;
using Shared;

namespace Client;

/// <summary>Localized sentences with their values filled in.</summary>
public static partial class UTF8String
{
    private static readonly Dictionary<ETroopRoles, string> _followers = new()
    {
        [ETroopRoles.TR_Forward] = "Forward",
        [ETroopRoles.TR_Counsellor] = "Counsellor",
        [ETroopRoles.TR_Maid] = "Maid",
        [ETroopRoles.TR_Assistant] = "Assistant",
    };

    private static readonly string[] _stoneUpgrades =
    [
        "GetDragonStoneUpgradeDescFormat", "GetTigerStoneUpgradeDescFormat", "GetRosefinchStoneUpgradeDescFormat",
        "GetRedtortoiseStoneUpgradeDescFormat",
    ];

    public static string GetFolloerDescText(
        bool bHasFollower, ETroopRoles eRole, string strFollowerName, string fValue, bool bOpen)
    {
        if (!_followers.TryGetValue(eRole, out string? role))
        {
            return "";
        }

        if (!bOpen || !bHasFollower)
        {
            return bOpen
                ? L($"GetFolloerDescText{role}")
                : Format($"GetFolloerDescText{role}Open", TroopRoles.OpeningLevel(eRole));
        }

        string value = eRole == ETroopRoles.TR_Maid ? fValue : "+" + fValue;
        return Format($"GetFolloerDescText{role}Format", Colored(strFollowerName, "[ff3c00]"), Colored(value, "[ffdb00]"));
    }

    public static string GetTimeDes(int iTimeSpanFromNon) => iTimeSpanFromNon switch
    {
        < 60 => L("UI_Mail_LessThanOneMin"),
        < 3600 => (iTimeSpanFromNon / 60) + L("TimeDesMinite"),
        < UT_TimeSystem.SecondsPerDay => (iTimeSpanFromNon / 3600) + L("TimeDesHour"),
        < 10 * UT_TimeSystem.SecondsPerDay => (iTimeSpanFromNon / UT_TimeSystem.SecondsPerDay) + L("TimeDesDay"),
        _ => L("TimeDesDays"),
    };

    public static string GetDecomposeDesc(int nCount) => Format("DecomposeDescFormat", nCount);

    public static string GetChatRankDesc(int nRankType, int nRankNum) =>
        GetRankDesc(nRankType) is { Length: > 0 } name ? Format("UI_RankCurNum", name, nRankNum) : "";

    public static string GetCoopDesc(string strCommanderName, double fBonus, bool bHasCoop) =>
        Format("UI_CardDetail_Notice01", Colored(strCommanderName, "[ff3c00]"), (int)(fBonus * 100),
            bHasCoop ? "[FFCC33]" : "[CFCFCF]");

    public static string GetTechBroadcastString(string strPlayer, string strMiliName, string strLevel) =>
        Format("TechBroadcastFormat", strPlayer, strMiliName, strLevel);

    public static string GetGoldCardBroadcastString(string strPlayer, string strCardName) =>
        Format("GoldBroadcastFormat", strPlayer, strCardName);

    public static string GetAdvanceCardBroadcastString(
        string strPlayer, string strQualityName, string strAdvLevelName, string strCardName) =>
            Format("AdvanceCardBroadcastFormat", strPlayer, strQualityName, strCardName, strAdvLevelName);

    public static string BattleDefeatCardSoulDesc(string strCardSoul, string strTopLevel) =>
        Format("BattleDefeatCardSoulDescFormat", L("Master"), strCardSoul, strTopLevel);

    public static string BattleDefeatTechPowerDesc(string strTechPower) =>
        Format("BattleDefeatTechPowerDescFormat", L("Master"), strTechPower);

    public static string BattleDefeatCardDesc(string strGoldCount, string strSilveryCout, string strBlackCount) =>
        Format("BattleDefeatCardDescFormat", L("Master"), strGoldCount, L("Piece"), strSilveryCout, strBlackCount);

    public static string BattleDefeatRetinueDesc(string strRetinueCount) =>
        Format("BattleDefeatRetinueDescFormat", L("Master"), strRetinueCount);

    public static string BattleDefeatWarriorDesc() => Format("BattleDefeatWarriorDescFormat");

    public static string BattleDefeatStrategyDesc() => L("BattleDefeatStrategyDescString");

    public static string ActivitySFSZhanliAdd(int nLevel, float fAdd) => Format(
        "ActivitySFSZhanliAddFormat3",
        Colored(Format("ActivitySFSZhanliAddFormat1", fAdd), "[fff800]"),
        SYSInfoSystem.Instance().GetZhanliLevelTitle(nLevel));

    public static string ActivityGoldCardPercentDesc(int nPercent) => Format("ActivityGoldCardPercentDescFormat", nPercent);

    public static string ActivitySFSTianjiangAdd(int nLuck) =>
        L("ActivitySFSTianjiangAddFormat2") + Colored($"{nLuck}", "[ff0000]");

    public static string GetStoneDesc(string sStoneType, int nLevel, int nStar, int nWuli, int nZhili, int nBingli) =>
        sStoneType + Format("StoneLevel", nLevel, nStar) + L("Colon")
        + (nWuli != 0 ? $"{L("Wuli")}+{nWuli} " : "")
        + (nZhili != 0 ? $"{L("Zhili")}+{nZhili} " : "")
        + (nBingli != 0 ? $"{L("Bingli")}+{nBingli}" : "");

    public static string GetStoneUpgradeDesc(ECardStoneType eStoneType, int nLevel, int nStar, int nStone, int nCardSoul) =>
        _stoneUpgrades.ElementAtOrDefault((int)eStoneType) is { } key ? Format(key, nLevel, nStar, nStone, nCardSoul) : "";

    private static string Format(string key, params object[] args) => TextFormat.Fill(L(key), args);

    private static string Colored(string text, string color) => UT_UIHelper.AddColor(text, color, false);
}
