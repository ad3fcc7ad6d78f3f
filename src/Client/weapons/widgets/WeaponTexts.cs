using System.Globalization;
using Shared;

namespace Client;

/// <summary>Lines that several screens write about a weapon.</summary>
public static class WeaponTexts
{
    /// <summary>Its name, and how far it is enhanced.</summary>
    public static string Title(MagicWeapon weapon) => weapon.GetName()
        + (weapon.GetEnhanceLev() > 0 ? ConstString.LanFormat("UI_Weapon_Title_Upgrade", weapon.GetEnhanceLev()) : "");

    /// <summary>
    /// The generals for whom a formula is made, and what each gains: in all values, and in levels of a kind of talent.
    /// A special card is listed as the general whom it shows.
    /// </summary>
    public static IEnumerable<(CSVCard.Item General, string Values, string? Talent, int Levels)> Bearers(
        CSVMagicWeaponFormula.Item formula)
    {
        foreach (var (place, id) in formula.arrTargets.Index())
        {
            if (id == 0 || SYSCardSystem.Instance().IsSpecialCard(id))
            {
                continue;
            }

            if (CSVCard.Instance().GetItem(id) is not { } general)
            {
                DebugEx.LogError($"CSVMagicWeaponFormula, error card id: {id}");
                continue;
            }

            yield return (general, formula.arrBaseEnhance[place].ToString(CultureInfo.InvariantCulture),
                CSVMagicWeaponPassiveSkillClient.Instance().GetItem(formula.arrPassiveIDs[place])?.strName,
                formula.arrPassiveLevs[place]);
        }
    }

    /// <summary>A line for each of them.</summary>
    /// <param name="isLit">Whether a general's line is bright.</param>
    public static IEnumerable<string> Owners(CSVMagicWeaponFormula.Item formula, Func<int, bool> isLit) =>
        from bearer in Bearers(formula)
        select $"[{(isLit(bearer.General.id) ? "ffd700" : "999999")}]{bearer.General.strName}{ConstString.Lan("Colon")}"
            + $"{ConstString.Lan("UI_Weapon_All")}{bearer.Values}"
            + (bearer.Talent is null ? "" : $"{ConstString.Lan("UI_Tip_And")}{bearer.Talent} +{bearer.Levels}") + "[-]";

    /// <summary>What a line of smelting is, with its power.</summary>
    /// <param name="powerKey">The format of the power.</param>
    public static string LineTitle(MagicWeapon weapon, int line, CSVMagicWeaponSmeltAttr.Item row, string powerKey) =>
        ((UIWeaponSmeltAttrItem.ESmeltAttrType)row.nType is UIWeaponSmeltAttrItem.ESmeltAttrType.Attr
            or UIWeaponSmeltAttrItem.ESmeltAttrType.TeXiao
            ? ConstString.Lan($"UI_Weapon_SmeltType0{row.nType}") : "")
            + ConstString.LanFormat(powerKey, SYSMagicWeapon.Instance().GetSmeltCitiaoZhanli(weapon, line));

    /// <summary>What it gives, the value in a colour.</summary>
    public static string LineText(CSVMagicWeaponSmeltAttr.Item row, int value, string colour) =>
        StringHelper.SafeStringFormat(row.strDesc,
            $"[c][{colour}]{SYSMagicWeapon.Instance().FormatAttrValue(row.id, value)}[-][/c]");
}
