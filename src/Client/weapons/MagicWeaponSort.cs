namespace Client;

/// <summary>The order of weapons in lists.</summary>
public static class MagicWeaponSort
{
    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    /// <summary>Those that are carried first, then by power.</summary>
    public static void Sort(List<MagicWeapon> kWeapons, bool bReverse)
    {
        kWeapons.Sort(CompareFunc);
        if (bReverse)
        {
            kWeapons.Reverse();
        }
    }

    public static int CompareFunc(MagicWeapon w1, MagicWeapon w2) =>
        IsCarried(w1) == IsCarried(w2) ? CompareZhanliFunc(w1, w2) : IsCarried(w1) ? -1 : 1;

    public static int CompareZhanliFunc(MagicWeapon w1, MagicWeapon w2) =>
        (int)(Weapons.GetWeaponZhanLiFromMap(w2.Guid) - Weapons.GetWeaponZhanLiFromMap(w1.Guid));

    private static bool IsCarried(MagicWeapon weapon) => Weapons.GetMagicWeaponPosition(weapon.Guid, false) != -1;
}
