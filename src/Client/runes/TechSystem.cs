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

    public static void SetKungfuTech(int nLevel) => Unfinished.Request();
    public static int GetZhanfaID(int nTechId, int nIndex) => 0;
    public static bool IsOperationOpen(int nTechId, int nZhanfa, int nLevel) => false;

    public static bool GetCardTechBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus)
    {
        nRealBonus = 0;
        return false;
    }

    public static CSVTechLevel.Item? GetNextTechLevelItem(int nType, int nTechIndex) => null;
}
