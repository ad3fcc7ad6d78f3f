using Shared;

namespace Client;

/// <summary>The tech of the soldier types.</summary>
public static class TechSystem
{
    public static void Init()
    {
    }

    public static void UpdateOssLog()
    {
    }

    public static void SetKungfuTech(int nLevel) => m_nKungfuTechLevel = nLevel;

    private static int m_nKungfuTechLevel;

    public static velmorprotocol.SCDataSoldiresTech.OneSoldireTech? Learned(EMiliType type, bool isKungfu) => isKungfu ? SoldierTechs.Complete(m_nKungfuTechLevel)
        : PlayerData.Instance().GetDataObject<velmorprotocol.SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)?.soldires?.ElementAtOrDefault((int)type);

    public static int GetZhanfaID(int nSoldireID, int nIndex) => CSVSoldireTech.Instance().GetItem(nSoldireID)?.Tactics.ElementAtOrDefault(nIndex) ?? 0;

    /// <param name="nTechLevel">-1 for the level of the player's own soldiers.</param>
    public static bool IsOperationOpen(int nId, int nZhanfaId, int nTechLevel)
    {
        if (CSVSoldireTech.Instance().GetItem(nId) is not { } row)
        {
            return false;
        }

        var soldiers = PlayerData.Instance().GetDataObject<velmorprotocol.SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)?.soldires;
        var level = nTechLevel == -1 ? soldiers?.ElementAtOrDefault(row.nBaseType)?.level ?? 0 : nTechLevel;
        return nZhanfaId == row.nDefaultZhanfa
            || level >= UT_IniConfigSystem.Instance().GetIntValue("TrainingBook", "SpZhanfaLimitLevel", CSVSoldireTech.LevelOfAllTactics);
    }

    public static bool GetCardTechBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus)
    {
        nRealBonus = 0;
        return false;
    }

    public static CSVTechLevel.Item? GetNextTechLevelItem(int nType, int nTechIndex) => null;
}
