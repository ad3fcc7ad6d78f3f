using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>Who wears a rune, what its kind and its set are, what work on it costs, and its widgets.</summary>
public partial class SYSRuneSystem
{
    /// <summary>How the frame is turned at each of the six positions.</summary>
    public static readonly Vector3[] PosRotation =
        [new(0, 0, 0), new(0, 0, 45), new(0, 0, 90), new(0, 0, 180), new(0, 0, 225), new(0, 0, 270)];

    private const int SettingsRow = 1;
    private const int NotWorn = -1;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static CSVRuneConf.Item? Settings => CSVRuneConf.Instance().GetItem(SettingsRow);

    /// <summary>A new one for each troop plan.</summary>
    public List<RuneTroopInfo> GetAllRuneTroopInfo() => [.. Army.GetPlanTroops().Keys.Select(plan => GetRuneTroopInfo(plan)!)];

    public RuneTroopInfo? GetRuneTroopInfo(int plan) =>
        Army.GetPlanTroops().ContainsKey(plan) ? new(plan, Army.GetTroopData(plan)?.rune) : null;

    /// <summary>The position of a rune that the plan in use wears, or any plan; else -1.</summary>
    public int GetRuneTroopPos(int guid, bool bUsingPlan)
    {
        IEnumerable<int> plans = bUsingPlan ? [Army.GetUsingPlan()] : Army.GetPlanTroops().Keys;
        return GetOneRune(guid) is { } rune && plans.Any(plan => Army.GetTroopData(plan)?.rune?.Contains(guid) == true)
            ? rune.Pos
            : NotWorn;
    }

    /// <summary>A position of the plan in use is empty, and a rune for it lies unworn.</summary>
    public bool HasNotice() => GetRuneTroopInfo(Army.GetUsingPlan()) is { } worn
        && Enumerable.Range(1, (int)RUNE_CONST_NUM.MAX_RUNE_POS)
        .Any(position => !worn.dicRunesInfo.ContainsKey(position) && IsShowAddTip(position));

    public bool IsShowAddTip(int nPos) =>
        m_kRuneMap.Values.Any(rune => rune.Pos == nPos && GetRuneTroopPos(rune.Guid, false) == NotWorn);

    public int GetRuneCsvID(int nSet, int nPos, int nQuality)
    {
        var id = CSVRune.Instance().m_kItems.Values.FirstOrDefault(row => (row.nSet, row.nPos,
            row.nQuality) == (nSet, nPos, nQuality))?.id ?? 0;
        if (id == 0)
        {
            DebugEx.LogError($"Rune csvid doesn't exist. {nPos}|{nSet}|{nQuality}");
        }

        return id;
    }

    public RuneInfo? GetRuneInfoByCsvID(int csvID) =>
        CSVRune.Instance().GetItem(csvID) is { } row ? new(INVALID_GUID, row.nSet, row.nPos, row.nQuality, false) : null;

    public string GetRuneNameByCsvID(int csvID) => GetRuneInfoByCsvID(csvID)?.GetRuneName() ?? "";

    public string GetRuneDescByCsvID(int csvID) => GetRuneInfoByCsvID(csvID) is { } rune ? GetRuneSetDescForTip(rune.Set) : "";

    public string GetRuneSetIconTex(int nSetID) => CSVRuneSet.Instance().GetItem(nSetID)?.strIcon ?? "";

    /// <summary>The passive skills of two and of four pieces.</summary>
    public List<int> GetRuneSetEffect(int nSetID) =>
        CSVRuneSet.Instance().GetItem(nSetID) is { } row ? [row.nTwoEffect, row.nFourEffect] : [];

    public string GetRuneSetEffectDescByPSkill(int nPSkillID) => CSVPassiveSkill.Instance().GetItem(nPSkillID)?.strDesc ?? "";

    public List<string> GetRuneSetEffectDesc(int nSetID) =>
        [.. GetRuneSetEffect(nSetID).Select(GetRuneSetEffectDescByPSkill).Where(static text => text.Length > 0)];

    public string GetRuneSetDescForTip(int nSetID)
    {
        var effects = GetRuneSetEffect(nSetID).ConvertAll(GetRuneSetEffectDescByPSkill);
        return effects is [var two, var four] ? $"{Headed("UI_Rune_SetTip03", two)}\n\n{Headed("UI_Rune_SetTip04", four)}" : "";

        static string Headed(string key, string text) => text.Length == 0 ? "" : ConstString.Lan(key, true) + text;
    }

    public bool IsSameTypeAttr(int nTargetKey, int nConsumeKey) =>
        CSVRuneAttr.Instance().GetItem(nTargetKey) is { } target
        && CSVRuneAttr.Instance().GetItem(nConsumeKey)?.nPassive == target.nPassive;

    public CSVRuneUpgrade.Item? GetUpgradeCsvItemByLevel(int level) => RunePrices.Level(level);

    public int GetRuneUpgradeMaxLevel() => RunePrices.LastLevel;

    /// <summary>Card souls and stones that all levels up to this one cost together.</summary>
    public int[] GetRuneUpgradeCost(int level, int quality)
    {
        var (souls, stones) = RunePrices.UpTo(level, quality);
        return [souls, stones];
    }

    public int GetRefineCost(int nQuality) => RunePrices.OfQuality(Settings?.strRefineCost, nQuality) ?? -1;

    public int GetEnchantCost(int nQuality) => RunePrices.OfQuality(Settings?.strEnchantCost, nQuality) ?? -1;

    public int GetSmritiCost(ERewardType eType, int nQuality) =>
        RunePrices.OfQuality(
            eType == ERewardType.RT_SmritiReel ? Settings?.strSmritiQuanCost : Settings?.strSmritiStoneCost, nQuality)
            ?? 0;

    public int GetRuneSecondAttrMaxValue(int csvID, int quality) =>
        RunePrices.OfQuality(CSVRuneAttr.Instance().GetItem(csvID)?.strMax, quality) ?? 0;

    public int GetRuneSecondAttrsMaxNum(int quality) => MAX_ATTR_COUNT;

    public UIRuneIcon? GetUIRuneIcon() =>
        ResourceMgr.SyncLoadResource("Prefab/UI_Rune_Icon_Prefab", true, false).OrNull()?.Get<UIRuneIcon>();

    /// <param name="bRoot">The tip stands alone, not inside a window.</param>
    public UIRuneTip? GetUIRuneTip(bool bRoot)
    {
        if (ResourceMgr.SyncLoadResource("Prefab/UI_Rune_Tip_Prefab", true, false).OrNull() is not { } tip)
        {
            return null;
        }

        tip.Transform.LocalScale = bRoot ? tip.Transform.LocalScale : Vector3.One;
        tip.Get<UIScreenRoot>()?.Enabled = bRoot;
        return tip.Get<UIRuneTip>();
    }

    internal static CSVPassiveSkill.Item? SkillOfAttribute(int id) =>
        CSVRuneAttr.Instance().GetItem(id) is { } row ? CSVPassiveSkill.Instance().GetItem(row.nPassive) : null;
}
