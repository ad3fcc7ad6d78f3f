using Engine;

namespace Client;

/// <summary>The page on which a weapon's passive skills are raised.</summary>
public class UIWeaponFuse : Component
{
    [Layout] public UIWeaponUltarArrItem[] m_kUltraAttrItemList;

    private MagicWeapon? m_kWeapon;

    public void SetWeapon(MagicWeapon weapon)
    {
        m_kWeapon = weapon;
        RefreshUI();
    }

    public MagicWeapon? GetWeapon() => m_kWeapon;

    public void RefreshUI()
    {
        if (m_kWeapon is not null)
        {
            UIWeaponUltarArrItem.Fill(m_kUltraAttrItemList, m_kWeapon);
        }
    }
}
