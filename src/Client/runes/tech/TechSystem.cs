using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The tech of the three arms: ranks of soldiers, the techs of each rank, and their levels.</summary>
public static class TechSystem
{
    public const int Qiang_Max_Zhanfa_Count = 2;
    public const int Gong_Max_Zhanfa_Count = 2;
    public const int Qi_Max_Zhanfa_Count = 4;

    /// <summary>By arm: the kind of its special attack.</summary>
    public static readonly int[] MiliSpAtkType = SoldierTechs.SpecialAttacks;

    /// <summary>By arm: the one that it is strong against.</summary>
    public static readonly EMiliType[] ResTarget = [EMiliType.MT_QiBing, EMiliType.MT_QiangBing, EMiliType.MT_GongBing];

    private const int TechNews = 1001;
    private const int NextRank = -1;
    private const int Percent = 100;
    private const float TechWaitShowsAfter = 0.3f;

    private static int m_nTechDirtyFlag;
    private static int m_nKungfuTechLevel;

    public static void Init() => SYSBroadcastSystem.Instance().RegisterParseFunc(TechNews, TechBroadcastParse);

    public static void UpdateOssLog()
    {
        var changes = PlayerData.Changes(DataTypeIndex.DTI_Tech);
        if (changes != m_nTechDirtyFlag)
        {
            m_nTechDirtyFlag = changes;
            OSSLog.Tech.UpgradePercent(Done(EMiliType.MT_QiangBing), Done(EMiliType.MT_GongBing), Done(EMiliType.MT_QiBing));
        }
    }

    /// <summary>The rank that the soldiers of the kungfu mode have, with all its techs.</summary>
    public static void SetKungfuTech(int nLevel) => m_nKungfuTechLevel = nLevel;

    /// <summary>What an arm has learned; none before the server has told.</summary>
    public static SCDataSoldiresTech.OneSoldireTech? Learned(EMiliType type, bool isKungfu = false) => isKungfu
        ? SoldierTechs.Complete(m_nKungfuTechLevel)
        : PlayerData.Instance().GetDataObject<SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)
            ?.soldires?.ElementAtOrDefault((int)type);

    public static CSVSoldier.Item? GetSoldierItem(EMiliType eType, int nSoldierLevel) =>
        SoldierTechs.Soldier((int)eType, nSoldierLevel);

    public static CSVTech.Item? GetTechItem(EMiliType eType, int nSoldierLevel, int nTechIndex) =>
        SoldierTechs.Tech(GetSoldierItem(eType, nSoldierLevel), nTechIndex);

    public static CSVTechLevel.Item? GetTechLevelItem(EMiliType eType, int nSoldierLevel, int nTechIndex, int nTechLevel) =>
        SoldierTechs.Level(GetTechItem(eType, nSoldierLevel, nTechIndex), nTechLevel);

    public static CSVSoldier.Item? GetCurrentSoldierItem(EMiliType eType) => GetSoldierItem(eType, Rank(eType));

    public static CSVSoldier.Item? GetNextSoldierItem(EMiliType eType) => GetSoldierItem(eType, Rank(eType) + 1);

    public static CSVTechLevel.Item? GetCurrentTechItem(EMiliType eType, int nTechIndex) =>
        GetCurrentTechLevelItem(eType, nTechIndex);

    public static CSVTechLevel.Item? GetCurrentTechLevelItem(EMiliType eType, int nTechIndex) =>
        GetTechLevelItem(eType, Rank(eType), nTechIndex, Level(eType, nTechIndex));

    public static CSVTechLevel.Item? GetNextTechLevelItem(EMiliType eType, int nTechIndex) =>
        GetTechLevelItem(eType, Rank(eType), nTechIndex, Level(eType, nTechIndex) + 1);

    public static List<CSVSoldier.Item> GetPlayerSoldierUpgradePath(EMiliType eType) =>
        [.. SoldierTechs.Soldiers((int)eType, Rank(eType))];

    public static List<CSVSoldier.Item> GetFullSoldierUpgradePath(EMiliType eType) =>
        [.. SoldierTechs.Soldiers((int)eType, SoldierTechs.Ranks)];

    public static List<CSVSoldier.Item> GetKungfuPlayerSoldierUpgradePath(EMiliType eType) =>
        [.. SoldierTechs.Soldiers((int)eType, m_nKungfuTechLevel)];

    public static List<CSVTechLevel.Item> GetPlayerTechUpgradePath(EMiliType eType) => Steps(eType, Learned(eType));

    public static List<CSVTechLevel.Item> GetFullTechUpgradePath(EMiliType eType) =>
        Steps(eType, SoldierTechs.Complete(SoldierTechs.Ranks));

    public static List<CSVTechLevel.Item> GetKungfuPlayerTechUpgradePath(EMiliType eType) => Steps(eType, Learned(eType, true));

    /// <summary>The ranks that are left behind.</summary>
    public static List<CSVTechLevel.Item> GetPlayerBeforeTechPath(EMiliType eType) =>
        Steps(eType, SoldierTechs.Complete(Rank(eType) - 1));

    /// <summary>Within the present rank.</summary>
    public static List<CSVTechLevel.Item> GetPlayerCurrentTechPath(EMiliType eType) => Steps(eType, Learned(eType), Rank(eType));

    public static List<CSVTechLevel.Item> GetPlayerCurrentTechPath(EMiliType eType, int nTechIndex) =>
        [.. Enumerable.Range(1, Level(eType, nTechIndex))
            .Select(level => GetTechLevelItem(eType, Rank(eType), nTechIndex, level)).OfType<CSVTechLevel.Item>()];

    /// <summary>Nothing is learned that a reset would take back.</summary>
    public static bool IsTechEmpty() => Enumerable.Range(0, SoldierTechs.Arms)
        .All(static arm =>
            Rank((EMiliType)arm) <= 1 && (Learned((EMiliType)arm)?.itemsLevel ?? []).TrueForAll(static level => level == 0));

    public static int GetZhanfaID(int nSoldireID, int nIndex) =>
        CSVSoldireTech.Instance().GetItem(nSoldireID)?.Tactics.At(nIndex) ?? 0;

    /// <summary>The soldiers of a row may use this tactic.</summary>
    /// <param name="nTechLevel">-1 for the level of the player's own soldiers.</param>
    public static bool IsOperationOpen(int nId, int nZhanfaId, int nTechLevel) =>
        CSVSoldireTech.Instance().GetItem(nId) is { } row
            && (nZhanfaId == row.nDefaultZhanfa || (nTechLevel == -1 ? Rank((EMiliType)row.nBaseType) : nTechLevel)
                >= UT_IniConfigSystem.Instance().GetIntValue("TrainingBook", "SpZhanfaLimitLevel",
                    CSVSoldireTech.LevelOfAllTactics));

    public static void SoldierUpgrade(EMiliType eType)
    {
        Wire.Ask(Upgrade(eType, NextRank), ProtocolType.CS_SOLDIRETECH_UPGRADE, ProtocolType.SC_SOLDIRES);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/Common/ceremony", false, 1, null);
    }

    public static void TechUpgrade(EMiliType eType, int nTechIndex)
    {
        Wire.Ask(Upgrade(eType, nTechIndex), ProtocolType.CS_SOLDIRETECH_UPGRADE, ProtocolType.SC_SOLDIRES, TechWaitShowsAfter);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/UIAudio/UpgradeAudio", false, 1, null);
    }

    public static void CleanTechPowerMoney() => Clean(ECleanTechType.CTT_Money);

    public static void CleanTechPowerCardSoul() => Clean(ECleanTechType.CTT_CardSoul);

    /// <summary>The share of their base that all generals of the arm gain.</summary>
    public static double GetAbilityBonus(EMiliType eType, ECardAbility eAbility, bool bKungfu)
    {
        var (force, intelligence, troops) = SoldierTechs.Shares((int)eType, Learned(eType, bKungfu));
        return new[] { force, intelligence, troops }.ElementAtOrDefault(eAbility.Index());
    }

    public static bool GetCardTechBonus(
        int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus)
    {
        var card = kTempCard ?? SYSCardSystem.Instance().FindOneCard(guid);
        nRealBonus = card is null ? 0
            : SoldierTechs.Bonus(card.Militype(), Learned((EMiliType)card.Militype(), card.GetKungfu()),
                Abilities.Each(nCurrentAbility))
                .Of(eCardAbility);
        return card is not null;
    }

    public static bool TechBroadcastParse(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = strParam is [var player] && intParam is [var arm, var level]
            && CSVTechConfig.Instance().GetItem(arm) is { } row
            ? UTF8String.GetTechBroadcastString(player, row.strName, level.ToString(CultureInfo.InvariantCulture))
            : "";
        return strOutput.Length > 0;
    }

    private static int Done(EMiliType type) =>
        GetPlayerTechUpgradePath(type).Count * Percent / Math.Max(1, GetFullTechUpgradePath(type).Count);

    private static int Rank(EMiliType type) => Learned(type)?.level ?? 0;

    private static int Level(EMiliType type, int techIndex) => (Learned(type)?.itemsLevel).At(techIndex);

    private static List<CSVTechLevel.Item> Steps(EMiliType type, SCDataSoldiresTech.OneSoldireTech? learned, int firstRank = 1) =>
        learned is null ? [] : [.. SoldierTechs.Steps((int)type, learned, firstRank)];

    private static CSSoldireTechUpgrade Upgrade(EMiliType type, int index) =>
        new() { prototype = (int)ProtocolType.CS_SOLDIRETECH_UPGRADE, militype = (int)type, itemindex = index };

    private static void Clean(ECleanTechType paidWith) =>
        Wire.Ask(new CSTechClean { nType = (int)paidWith }, ProtocolType.CS_TECH_CLEAN, ProtocolType.SC_SOLDIRES);
}
