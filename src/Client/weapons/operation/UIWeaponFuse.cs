using Engine;

namespace Client;

/// <summary>The page on which a weapon's passive skills are raised.</summary>
public class UIWeaponFuse : Component
{
    [Layout] public UIWeaponUltarArrItem[] m_kUltraAttrItemList;

    public void SetWeapon(MagicWeapon weapon) => UIWeaponUltarArrItem.Fill(m_kUltraAttrItemList, weapon);
}
