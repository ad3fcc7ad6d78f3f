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

    private static float Power(MagicWeapon weapon) => Weapons.GetWeaponZhanLiFromMap(weapon.Guid);

    private static bool IsCarried(MagicWeapon weapon) => Weapons.GetMagicWeaponPosition(weapon.Guid, false) != -1;

    private static void Put(List<MagicWeapon> list, IEnumerable<MagicWeapon> sorted, bool reverse)
    {
        List<MagicWeapon> order = [.. reverse ? sorted.Reverse() : sorted];
        list.Clear();
        list.AddRange(order);
    }
}
