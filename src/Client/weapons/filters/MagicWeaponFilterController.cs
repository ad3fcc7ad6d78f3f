namespace Client;

/// <summary>A chain of filters, each of which keeps the weapons that pass it or drops them.</summary>
public class MagicWeaponFilterController
{
    private readonly List<(IMagicWeaponFilter Filter, bool Keeps)> m_kFilters = [];

    /// <param name="reverse">Keeps the weapons that pass, instead of dropping them.</param>
    public void AddFilter(IMagicWeaponFilter kWeaponFilter, bool reverse) => m_kFilters.Add((kWeaponFilter, reverse));

    public void Clear() => m_kFilters.Clear();

    public void Run(List<MagicWeapon> kWeapons) => m_kFilters.ForEach(entry =>
        kWeapons.RemoveAll(weapon => entry.Filter.Filter(weapon) != entry.Keeps));
}
