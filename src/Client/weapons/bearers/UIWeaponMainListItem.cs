using Engine;

namespace Client;

/// <summary>Holds a weapon's icon; a tap sends it up.</summary>
public class UIWeaponMainListItem : Component
{
    private UIMagicWeapon? m_kWeapon;

    public void SetWeapon(UIMagicWeapon? icon) => m_kWeapon = icon.OrNull() ?? m_kWeapon;

    /// <summary>0 without a weapon.</summary>
    public int GetGuid() => m_kWeapon.OrNull()?.GetWeapon()?.Guid ?? 0;

    protected void OnClick() => Owner.SendUp("SelectWeapon", m_kWeapon);
}
