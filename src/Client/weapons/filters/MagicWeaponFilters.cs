using Shared;

namespace Client;

// Each of them tests one property of a weapon.

public class MagicWeaponCardFilter(int[]? arrTypes) : IMagicWeaponFilter
{
    /// <summary>What a general can bear.</summary>
    public MagicWeaponCardFilter(int iCardCsvID)
        : this(CSVCard.Instance().GetItem(iCardCsvID)?.arrWeaponType)
    {
    }

    public bool Filter(MagicWeapon weapon) => SYSMagicWeapon.Instance().CanCardEquipWeapon(arrTypes, weapon.Guid);
}

public class MagicWeaponEnhanceLevFilter(int minLev) : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) => weapon.GetEnhanceLev() >= minLev;
}

public class MagicWeaponGuidFilter(int iGuid) : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) => weapon.Guid == iGuid;
}

public class MagicWeaponLockFilter : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) => weapon.GetLockState();
}

public class MagicWeaponQualityFilter(int[] qualitys) : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) => qualitys.Contains(weapon.GetQuality());
}

/// <summary>Carried by a troop, also by one of a plan that isn't in use.</summary>
public class MagicWeaponTroopFilter : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) => SYSMagicWeapon.Instance().GetMagicWeaponPosition(weapon.Guid, false) != -1;
}

public class MagicWeaponTypeFilter(int[] types) : IMagicWeaponFilter
{
    public bool Filter(MagicWeapon weapon) =>
        CSVMagicWeapon.Instance().GetItem(weapon.CsvID) is { } row && types.Contains(row.nType);
}

/// <summary>One passive type asks who has it, several ask who has none of them.</summary>
public class MagicWeaponUltraAttrFilter : IMagicWeaponFilter
{
    private readonly HashSet<int> m_kAttrs = [];

    public MagicWeaponUltraAttrFilter(int[]? attrs) => SetAttrs(attrs);

    public MagicWeaponUltraAttrFilter(MagicWeapon weapon)
        : this([.. Types(weapon)])
    {
    }

    /// <summary>Up to the first empty slot.</summary>
    public void SetAttrs(int[]? attrs) =>
        m_kAttrs.UnionWith((attrs ?? []).TakeWhile(static type => type != MagicWeapon.MW_INVALID_ATTR_TYPE));

    public bool Filter(MagicWeapon weapon) => m_kAttrs.Count > 0 && Types(weapon).Any(m_kAttrs.Contains) == (m_kAttrs.Count == 1);

    private static IEnumerable<int> Types(MagicWeapon weapon) =>
        Enumerable.Range(0, MagicWeapon.MW_ATTR_MAX).Select(weapon.GetUltraAttr);
}
