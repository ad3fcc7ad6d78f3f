namespace Client;

/// <summary>The order of weapons in lists.</summary>
public static class MagicWeaponSort
{
    public static void Sort(List<MagicWeapon> list, bool reverse) => Unfinished.Request();
}
