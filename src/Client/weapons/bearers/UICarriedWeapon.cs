using Engine;

namespace Client;

/// <summary>Beside a commander: the weapon that his troop carries. A tap chooses it.</summary>
public class UICarriedWeapon : Component
{
    [Layout] public UIWeaponMainListItem m_kItem;

    private UIMagicWeapon? _icon;
    private int _troop;

    public void SetTroopIndex(int troop)
    {
        _troop = troop;
        m_kItem.Owner.Name = $"Carried{troop + 1}";
    }

    protected override void OnFirstFrame() => this.Watch(static () => (
        PlayerData.Changes(DataTypeIndex.DTI_MagicWeapon), SYSBuduiSystem.Instance().GetDirty()), Show);

    private void Show()
    {
        var weapon = SYSMagicWeapon.Instance().GetMagicWeapon(
            SYSBuduiSystem.Instance().Troops.ElementAtOrDefault(_troop)?.magicweaponguid ?? 0);
        m_kItem.Owner.SetActive(weapon is not null);
        if (weapon is not null)
        {
            _icon = _icon.OrNull() ?? SYSMagicWeapon.Instance().GetUIWeaponIcon().PlaceUnder(m_kItem.Owner);
            _icon.OrNull()?.SetWeapon(weapon, 0);
            m_kItem.SetWeapon(_icon);
        }
    }
}
