using Engine;

namespace Client;

/// <summary>Holds the detail tip of a weapon.</summary>
public class UITuituWeaponTip : Component
{
    public UIWeaponSelectDetail? m_kWeapon;

    public void SetData(MagicWeapon rData)
    {
        m_kWeapon = m_kWeapon.OrNull()
            ?? UIManager.Instance().AddChild(Owner, UIManager.Instance().ShowWeaponTip())?.Get<UIWeaponSelectDetail>();
        m_kWeapon.OrNull()?.SetData(rData, true, false, false);
    }
}
