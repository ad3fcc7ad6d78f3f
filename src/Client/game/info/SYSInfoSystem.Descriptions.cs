using Shared;

namespace Client;

/// <summary>The longer texts of tips: weapons, closed systems and equipment limits.</summary>
public partial class SYSInfoSystem
{
    private const int LevelsPerRank = 9;
    private const string DescFormat = "UI_Tip_FormatDesc";

    private static readonly string[] _weaponAttributes = ["Force", "Intelligence", "Strength"];

    public string GetAttrName(int nIndex) => _weaponAttributes.ElementAtOrDefault(nIndex) is { } key ? ConstString.Lan(key) : "";

    /// <summary>A held weapon's attributes, those at their best marked, and its skills.</summary>
    public string GetWeaponDescForAttr(MagicWeapon kWeapon)
    {
        if (CSVMagicWeapon.Instance().GetItem(kWeapon.CsvID) is not { } row)
        {
            return "";
        }

        SYSMagicWeapon.Instance().GetBaseAttrMax(row.nAttrLootID, out var force, out var intelligence, out var troops);
        int[] best = [force, intelligence, troops];
        var attributes = string.Concat(best.Select((most, index) =>
        {
            var value = kWeapon.GetBaseAttr(index);
            return $"[fedc6f]{GetAttrName(index)}[-] + {(value >= most ? $"[FF8C00]{value:N0}[-]" : $"{value:N0}")}\n";
        }));
        var skills = string.Concat(Enumerable.Range(0, kWeapon.GetPassiveSkillCount())
            .Select(index => CSVPassiveSkill.Instance().GetItem(kWeapon.GetPassiveSkillId(index)))
            .OfType<CSVPassiveSkill.Item>()
            .Select(skill => $"[fedc6f]{skill.strName}[-] "));
        return attributes + ConstString.LanFormat("UI_Tip_Notice03", skills);
    }

    /// <summary>What the generals for whom a weapon is made gain from it.</summary>
    public TipTextData GetEvclusiveDesc(CSVMagicWeaponFormula.Item? kItem)
    {
        var tip = new TipTextData { eType = ETipType.ETT_Skill, strTitle = ConstString.Lan("UI_Weapon_Exclusive") };
        if (kItem is not null)
        {
            var family = CSVMagicWeaponFormula.Instance().m_kItems.Values.Where(row =>
                row.nType == kItem.nType && row.nSubType == kItem.nSubType);
            tip.strContent = string.Join('\n',
                family.Select(row => $"{ConstString.LanFormat(DescFormat, row.strName)}\n{string.Concat(Bearers(row))}"));
        }

        return tip;
    }

    /// <summary>Why a system is still closed.</summary>
    public string GetSystemOpenDesc(int nIndex)
    {
        if (!IsOpened(nIndex, true))
        {
            return ConstString.Lan("NotOpen");
        }

        var limit = CSVSystemLimit.Instance().GetItem(nIndex)!;
        var text = ConstString.Lan("UI_SystemNotOpen01");
        text += limit.zhanliLimit != 0 ? ConstString.LanFormat("UI_SystemNotOpen02", limit.zhanliLimit) : "";
        text += limit.taskLimit != 0 ? "\n" + ConstString.LanFormat("UI_SystemNotOpen03", limit.strOpenDesc) : "";
        text += limit.guanQiaLimit[0] > 0 || limit.guanQiaLimit[1] > 0
            ? "\n" + ConstString.LanFormat("UI_SystemNotOpen04", limit.strOpenDesc)
            : "";
        return nIndex == (int)ELimitIndex.LI_Stone ? text + "\n" + ConstString.Lan("UI_CARD_STONELIMIT") : text;
    }

    /// <summary>How much war equipment each rank may carry.</summary>
    public TipTextData GetEquipmentTextData()
    {
        var levels = CSVZhanliLevel.Instance();
        var ranks = Enumerable.Range(1, levels.m_kItems.Count / LevelsPerRank).Select(rank =>
            $"{ConstString.Lan("UI_Login_Level0" + Text(rank))}\n{(levels.GetItem(rank * LevelsPerRank) is { } level
                ? $"{ConstString.LanFormat("UI_EquipmentTitle02", level.nEquipmentLimit1)}\n{ConstString.LanFormat("UI_EquipmentTitle03", level.nEquipmentLimit2)}"
                : "")}");
        return GetNormalTextData(ConstString.Lan("UI_EquipmentTitle01"), string.Join("\n\n", ranks));
    }

    private static IEnumerable<string> Bearers(CSVMagicWeaponFormula.Item formula) =>
        from bearer in WeaponTexts.Bearers(formula)
        select $"{bearer.General.strName}{ConstString.Lan("Colon")}"
            + $"{ConstString.Lan("MilitaryProperty")}[ffe07a] + {bearer.Values}[-]"
            + (bearer.Talent is null ? "\n" : $"{ConstString.Lan("UI_Tip_And")}{bearer.Talent}[ffe07a] + {bearer.Levels}[-]\n");
}
