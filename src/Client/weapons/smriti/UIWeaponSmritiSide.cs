using Engine;
using Widgets;

namespace Client;

/// <summary>One of the two weapons of a smriti, and its values at some enhance level.</summary>
public class UIWeaponSmritiSide : Component
{
    [Layout] public SceneObject m_kAddWeaponBg;
    [Layout] public SceneObject m_kIconRoot;
    [Layout] public UILabel m_kLabWeaponName;
    [Layout] public SceneObject m_kEmptyHint;
    [Layout] public SceneObject m_kObjLabel;

    /// <summary>Level, force, intelligence, troops and power.</summary>
    [Layout] public UILabel[] m_kLabValues;

    private UIMagicWeapon? m_kWeaponIcon;

    public void Show(MagicWeapon? weapon, string emptyKey)
    {
        m_kAddWeaponBg.SetActive(weapon is null);
        m_kEmptyHint.SetActive(weapon is null);
        m_kIconRoot.SetActive(weapon is not null);
        m_kObjLabel.SetActive(weapon is not null);
        if (weapon is null)
        {
            m_kLabWeaponName.text = ConstString.Lan(emptyKey);
            return;
        }

        m_kLabWeaponName.text = WeaponTexts.Title(weapon);
        m_kWeaponIcon = m_kWeaponIcon.OrNull() ?? SYSMagicWeapon.Instance().GetUIWeaponIcon().PlaceUnder(m_kIconRoot);
        m_kWeaponIcon.OrNull()?.SetWeapon(weapon, 0);
        ShowValues(weapon, weapon.GetEnhanceLev());
    }

    /// <summary>What is less than now is red, what is more green.</summary>
    public void ShowValues(MagicWeapon weapon, int level)
    {
        foreach (var (label, now, then) in m_kLabValues.Zip(Values(weapon, weapon.GetEnhanceLev()), Values(weapon, level)))
        {
            label.text = then == now ? $"{then:N0}" : $"[{(then < now ? "FF0000" : "66FF00")}]{then:N0}[-]";
        }
    }

    // Here power is what the three abilities add up to.
    private static int[] Values(MagicWeapon weapon, int level)
    {
        int[] three = [.. SYSMagicWeapon.Instance().ValuesAt(weapon, level).Take(MagicWeapon.MW_ATTR_MAX)];
        return [level, .. three, three.Sum()];
    }
}
