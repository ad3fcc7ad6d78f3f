using Engine;
using Widgets;

namespace Client;

/// <summary>A row of a wheel of weapons. Its icon shows only near the line in the middle.</summary>
public class UIWeaponSelectListItem : Component
{
    // Half a screen.
    private const float Near = 1;

    [Layout] public SceneObject m_kIcon;
    [Layout] public UILabel m_kName;

    /// <summary>Stands on that line.</summary>
    public SceneObject? m_kShowPos;

    private UIMagicWeapon? m_kWeapon;

    public void SetWeapon(UIMagicWeapon? icon) => m_kWeapon = icon.OrNull() ?? m_kWeapon;

    public UIMagicWeapon? GetWeapon() => m_kWeapon;

    /// <summary>0 without a weapon.</summary>
    public int GetGuid() => m_kWeapon.OrNull()?.GetWeapon()?.Guid ?? 0;

    protected override void OnEveryFrame() => m_kWeapon.OrNull()?.Owner.SetActive(
        m_kShowPos != null && MathF.Abs(Transform.Position.Y - m_kShowPos.Transform.Position.Y) <= Near);
}
