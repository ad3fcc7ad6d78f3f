using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What a weapon adds to the abilities, and its power. Abilities are numbered from 1 here.</summary>
public partial class SYSMagicWeapon
{
    private const float Percent = 100;

    private readonly Dictionary<int, float> m_kWeaponZhanLiMap = [];

    public int GetEnhanceSingleAttr(int iWeaponType, int eAttrType, int iEnhanceLev) =>
        WeaponAbilities.Enhancement(iWeaponType, iEnhanceLev)[eAttrType - 1];

    /// <summary>What a recast weapon adds in the hand of a general whom it was made for.</summary>
    public bool GetAddAttrsWithOutEnhance(int iCardCsvID, int iWeaponFormulaID, out float fBaseAttr,
        out int iAttrType, out int iAddLev)
    {
        var pairing = WeaponAbilities.Exclusive(iWeaponFormulaID, iCardCsvID);
        (fBaseAttr, iAttrType, iAddLev) = pairing ?? default;
        return pairing is not null;
    }

    /// <param name="csvId">A row of the smelting table.</param>
    public bool TryGetPSkillType(int csvId, out int nType)
    {
        var type = WeaponAbilities.SmeltingType(csvId);
        nType = type ?? 0;
        return type is not null;
    }

    public bool CanAttrAddByPassive(int nAttrType, EPassiveSkill ePassiveType) =>
        PassiveTypes.Raises((int)ePassiveType, nAttrType - 1);

    public bool IsAbsoluteAttr(int nType) =>
        nType is (>= PassiveTypes.Force and < PassiveTypes.Force + Abilities.Count) or PassiveTypes.AllThree;

    /// <summary>Of one line of smelting.</summary>
    public int GetAddAttrsBySinglePassiveSkill(MagicWeapon? weapon, int nAttrType, int nIndex) =>
        Line(weapon, nIndex) is { } line ? WeaponAbilities.Smelting(weapon!.Record, line)[nAttrType - 1] : 0;

    /// <summary>Of all lines of a held weapon.</summary>
    public int GetAddAttrsByPassiveSkill(int nWeaponiGuiD, int nAttrType) =>
        GetMagicWeapon(nWeaponiGuiD) is { } weapon ? WeaponAbilities.Smelting(weapon.Record)[nAttrType - 1] : 0;

    public string FormatAttrValue(int csvId, int nValue) => !TryGetPSkillType(csvId, out var type) ? ""
        : IsAbsoluteAttr(type) ? nValue.ToString(CultureInfo.InvariantCulture)
        : (nValue * Percent / PassiveTypes.Whole).ToString("#0.0", CultureInfo.InvariantCulture) + "%";

    public int[]? WeaponAwakeAttr(EEquipType id) => WeaponAbilities.Awakened((int)id);

    public int[]? GetArrJuexingByWeaponType(EEquipType type) => WeaponAwakeAttr(type);

    /// <param name="csvid">The level.</param>
    public int[]? WeaponStrengthenAttr(int csvid, EEquipType id) => WeaponAbilities.Strengthened(csvid, (int)id);

    /// <summary>In the hand of the commander of this troop; -1 for nobody's.</summary>
    public float GetWeaponZhanli(int nPos, MagicWeapon? kWeapon) => kWeapon is null
        ? 0
        : InHand(nPos, kWeapon).Power + GetWeaponSkillZhanli(kWeapon) + GetSmeltTexiaoZhanli(kWeapon);

    /// <summary>All that it adds to one ability of this troop's commander.</summary>
    public int GetWeaponAbility(int nPos, MagicWeapon kWeapon, int eAttrType) => InHand(nPos, kWeapon)[eAttrType - 1];

    /// <summary>Force, intelligence, troops and power, as they are or would be at an enhance level.</summary>
    public int[] ValuesAt(MagicWeapon weapon, int enhanceLevel)
    {
        var preview = weapon.DeepCopy();
        preview.SetEnhanceLev(enhanceLevel);
        preview.SetSpiritInfo();
        var three = Abilities.By(i => weapon.GetBaseAttr(i) + GetEnhanceSingleAttr(weapon.GetWeaponType(), i + 1, enhanceLevel));
        return [three.Force, three.Intelligence, three.Troops,
            (int)GetWeaponZhanli(GetMagicWeaponPosition(weapon.Guid, true), preview)];
    }

    /// <summary>The power that it has in the hand that holds it, or would have there after a recast.</summary>
    public int PowerAfter(MagicWeapon weapon, CSVMagicWeaponFormula.Item? recast)
    {
        var preview = weapon.DeepCopy();
        preview.SetEnhanceLev(weapon.GetEnhanceLev());
        if (recast is not null)
        {
            (preview.FormulaID, preview.CsvID) = (recast.id, recast.nTarCsvID == 0 ? preview.CsvID : recast.nTarCsvID);
        }

        preview.SetSpiritInfo();
        return (int)GetWeaponZhanli(GetMagicWeaponPosition(weapon.Guid, true), preview);
    }

    /// <summary>Of the passive skills, and of the spirits' skills.</summary>
    public int GetWeaponSkillZhanli(MagicWeapon? kweapon) => kweapon is null ? 0
        : (CalcWeaponAttrLev(kweapon, out var levels) ? WeaponPassives.Power(kweapon.Record, levels) : 0)
            + (kweapon.isAwake ? kweapon.SpiritSkillZhanli : 0);

    /// <summary>Of the lines of smelting that have a special effect.</summary>
    public int GetSmeltTexiaoZhanli(MagicWeapon? kweapon) => kweapon is null ? 0 : WeaponAbilities.SmeltingPower(kweapon.Record);

    /// <summary>Of one line, whatever it does.</summary>
    public int GetSmeltCitiaoZhanli(MagicWeapon? kweapon, int citiaoIndex)
    {
        if (Line(kweapon, citiaoIndex) is not { } line)
        {
            DebugEx.LogError("Should not go here!");
            return 0;
        }

        return WeaponAbilities.EffectFactor(line) != 0
            ? WeaponAbilities.EffectPower(line)
            : WeaponAbilities.Smelting(kweapon!.Record, line).Power;
    }

    /// <summary>For sorting: stays as it is until a screen clears it on leaving.</summary>
    public float GetWeaponZhanLiFromMap(int guid)
    {
        if (!m_kWeaponZhanLiMap.TryGetValue(guid, out var power))
        {
            m_kWeaponZhanLiMap[guid] = power = GetWeaponZhanli(GetMagicWeaponPosition(guid, true), GetMagicWeapon(guid));
        }

        return power;
    }

    public void ClearWeaponZhanLiMap() => m_kWeaponZhanLiMap.Clear();

    /// <summary>The highest values that can be rolled.</summary>
    /// <param name="iWeaponCsvID">The row of a weapon's attributes.</param>
    public void GetBaseAttrMax(int iWeaponCsvID, out int iWuliMax, out int iZhiliMax, out int iBingliMax)
    {
        var ranges = CSVMagicWeaponAttr.Instance().GetItem(iWeaponCsvID)?.strBaseAttr.Split('|') ?? [];
        (iWuliMax, iZhiliMax, iBingliMax) = ranges.Length < Abilities.Count ? default
            : Abilities.By(index => CellNumbers.Read(ranges[index].AsSpan(ranges[index].IndexOf('-') + 1)));
    }

    /// <summary>The levels after an exchange; both 0 where the left weapon has less to give than the right one has.</summary>
    public void MagicWeaponSmriti(MagicWeapon kWeaponR, MagicWeapon kWeaponL, out int nLLevel, out int nRLevel) =>
        (nLLevel, nRLevel) = kWeaponL.GetEnhanceLev() < kWeaponR.GetEnhanceLev()
            ? (0, 0)
            : (kWeaponR.GetEnhanceLev(), kWeaponL.GetEnhanceLev());

    public void GetWeaponSmritiCost(int nLevel, out int nSmriti, out int nDiamond, out int nOriginalDiamondNeed)
    {
        nOriginalDiamondNeed = CSVSmriti.Instance().GetItem(nLevel)?.nWeaponNeedDiamond ?? 0;
        SYSCardSystem.Instance().GetSmritiReelDiamond(nOriginalDiamondNeed, out nSmriti, out nDiamond, true);
    }

    private static Abilities InHand(int troop, MagicWeapon weapon)
    {
        var bearer = SYSCardSystem.Instance().FindOneCard(Troops.ElementAtOrDefault(troop)?.commandercardguid ?? 0);
        return WeaponAbilities.InHand(weapon.Record, weapon.Spirits, bearer?.GetCsvId() ?? 0);
    }

    private static ValuePair? Line(MagicWeapon? weapon, int index) =>
        weapon?.Record.smeltAttrs!.values!.ElementAtOrDefault(index);
}
