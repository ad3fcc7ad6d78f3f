namespace Client;

/// <summary>The order of weapons in lists.</summary>
public static class MagicWeaponSort
{
    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    /// <summary>Those that a troop of any plan carries first, then by power.</summary>
    /// <param name="bReverse">The finished order from its end.</param>
    public static void Sort(List<MagicWeapon> kWeapons, bool bReverse) =>
        Put(kWeapons, kWeapons.OrderByDescending(IsCarried).ThenByDescending(Power), bReverse);

    public static void SortZhanli(List<MagicWeapon> kWeapons, bool bReverse) =>
        Put(kWeapons, kWeapons.OrderByDescending(Power), bReverse);

    /// <summary>Negative where the first weapon comes first, here and in the other form.</summary>
    public static int CompareFunc(MagicWeapon w1, MagicWeapon w2) =>
        IsCarried(w2).CompareTo(IsCarried(w1)) is not 0 and var order ? order : CompareZhanliFunc(w1, w2);

    /// <summary>Powers less than 1 apart are equal.</summary>
    public static int CompareZhanliFunc(MagicWeapon w1, MagicWeapon w2) => (int)(Power(w2) - Power(w1));

    private static float Power(MagicWeapon weapon) => Weapons.GetWeaponZhanLiFromMap(weapon.Guid);

    private static bool IsCarried(MagicWeapon weapon) => Weapons.GetMagicWeaponPosition(weapon.Guid, false) != -1;

    private static void Put(List<MagicWeapon> list, IEnumerable<MagicWeapon> sorted, bool reverse)
    {
        List<MagicWeapon> order = [.. reverse ? sorted.Reverse() : sorted];
        list.Clear();
        list.AddRange(order);
    }
}
