using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A formula on the wheel.</summary>
public class UIWeaponRecastItem : Component
{
    private const float ScaleAside = 0.9f;

    [Layout] public UIWeaponRecast m_kRecast;
    [Layout] public SceneObject m_kObjWeapon;
    [Layout] public UILabel m_kName;
    [Layout] public SceneObject m_kAnimation;

    /// <summary>The player has enough of its material.</summary>
    [Layout] public SceneObject m_kFx;

    private UIMagicWeapon? m_kWeapon;

    public CSVMagicWeaponFormula.Item? Formula { get; private set; }

    public void SetFormulaParam(CSVMagicWeaponFormula.Item formula)
    {
        Formula = formula;
        m_kWeapon = m_kWeapon.OrNull() ?? SYSMagicWeapon.Instance().GetUIWeaponIcon().PlaceUnder(m_kObjWeapon);
        m_kWeapon.OrNull()?.SetFormula(formula.id, false);
        m_kName.text = formula.strName;
        var material = WeaponPrices.Recasting(formula)[1];
        m_kFx.SetActive(UICost.Held(material) >= material.Count);
    }

    public void SetSelected(bool isSelected)
    {
        m_kAnimation.SetActive(isSelected);
        Transform.LocalScale = isSelected ? System.Numerics.Vector3.One : new(ScaleAside, ScaleAside, 1);
    }

    protected void OnClick() => m_kRecast.Choose(this);
}
