using System.Numerics;

namespace Client;

/// <summary>The player's runes.</summary>
public class SYSRuneSystem : Singleton<SYSRuneSystem>
{
    public Dictionary<int, RuneInfo> m_kRuneMap = [];
    public static int INVALID_GUID;

    /// <summary>How the frame is turned at each of the six positions.</summary>
    public static readonly Vector3[] PosRotation = [new(0, 0, 0), new(0, 0, 45), new(0, 0, 90), new(0, 0, 180), new(0, 0, 225), new(0, 0, 270)];

    public int MAX_RUNE_COUNT => SYSInfoSystem.Instance().GetBagLimit(SYSInfoSystem.EExpandType.EET_RUNE);

    public void Init()
    {
    }

    public void Exit()
    {
    }

    public bool CheckCeiling() => true;
    public Dictionary<int, RuneInfo> GetRuneList() => m_kRuneMap;
    public RuneInfo? GetOneRune(int guid) => m_kRuneMap.GetValueOrDefault(guid);
    public string GetRuneNameByCsvID(int csvID) => "";
    public string GetRuneDescByCsvID(int csvID) => "";
    public int GetDataDirty() => 0;
    public int GetDataDirtyFlag(ItemDataTypeIndex eType) => 0;
    public bool HasNotice() => false;
    public UIRuneTip? GetUIRuneTip(bool bRoot) => null;

    public bool GetCardRuneBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus)
    {
        nRealBonus = 0;
        return false;
    }
    public RuneInfo? ParseRune(velmorprotocol.Item? item) => null;

    public int GetExBuZhenAreaID(List<velmorprotocol.WarriorDesc>? warriors) => 0;
    public int GetExBuZhenAreaIDByPSkill(int nPSkill) => 0;
    public int[] GetRuneUpgradeCost(int nLevel, int nQuality) => [0, 0];
    public int GetRuneUpgradeMaxLevel() => 0;
    public int GetRuneSecondAttrsMaxNum(int nQuality) => 4;
    public int GetRuneSecondAttrMaxValue(int nId, int nQuality) => 0;
    public int GetEnchantCost(int nQuality) => -1;
    public int GetRefineCost(int nQuality) => -1;
    public RuneInfo? GetRuneInfoByCsvID(int nId) => null;
}
