/*
 * Fills one cell with a resource, a card or a weapon. Each SetData overload picks an icon, lets
 * Show replace the cell's former content, and then fills the icon that Show returns. Only a weapon
 * is remembered in _weapon, and the press handler opens a tip only while it is set.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One reward with its name and count, for layouts that give each a cell.</summary>
public class UIRepeatResultGetItem : Component
{
    private const float IconScale = 0.85f;
    private const float WeaponScale = 0.95f;

    /// <summary>Cells further right have their tip on the left.</summary>
    private const float RightHalf = 105;

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabCount;

    /// <summary>Where the tip of a weapon goes.</summary>
    [Layout] public SceneObject m_kObjParant;

    /// <summary>
    /// Null unless the cell shows a weapon; the press handler reads it at the time of the press.
    /// </summary>
    private MagicWeapon? _weapon;
    private SceneObject? _icon;
    private SceneObject? _tip;

    public enum EDataType
    {
        EDT_None,
        EDT_Res,
        EDT_Card,
        EDT_Weapon,
    }

    public EDataType Kind { get; private set; }

    public void SetData(RepeatResultResource resource)
    {
        var (hub, type) = (SYSInfoSystem.Instance(), (ERewardType)resource.m_nResourceType);
        var name = hub.GetResourceName(type, resource.m_nResourceSubType1, 0, 0);
        Show(EDataType.EDT_Res, hub.GetResIcon(), IconScale, name, resource.m_nResourceNum)
            ?.SetResData(hub.SetNewResData(type, resource.m_nResourceSubType1, resource.m_nResourceSubType2, 0));
    }

    public void SetData(Card card) =>
        Show(EDataType.EDT_Card, UICardFactory.GetUIPortraitById(), IconScale, card.CsvName(), 0)?.SetCard(card);

    public void SetData(MagicWeapon weapon)
    {
        Show(EDataType.EDT_Weapon, SYSMagicWeapon.Instance().GetUIWeaponIcon(), WeaponScale, weapon.GetPassiveSkillName(0), 0)
            ?.SetWeapon(weapon, 0);
        // This has to follow Show, which calls Clear and would wipe the weapon again.
        _weapon = weapon;
    }

    /// <summary>
    /// Resets the kind and the weapon only; the icon stays until the next Show destroys it.
    /// </summary>
    public void Clear() => (Kind, _weapon) = (EDataType.EDT_None, null);

    /// <summary>
    /// Runs on press and on release. Both destroy the present tip, so it lasts only as long as the
    /// press and two never pile up.
    /// </summary>
    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onPress = (_, isDown) =>
    {
        Scenes.Destroy(_tip);
        _tip = isDown && _weapon is not null
            ? UIManager.Instance().AddChild(m_kObjParant, UIManager.Instance().ShowTip(true, false))
            : null;
        // The offset depends on the cell's own X: at 105 the tip still goes to 230, at 106 to
        // -240.
        _tip.OrNull()?.Transform.LocalPosition = new Vector3(Transform.LocalPosition.X > RightHalf ? -240 : 230, -25, 0);
        _tip.OrNull()?.Get<UITip>()?.SetWeapon(_weapon);
    };

    private T? Show<T>(EDataType kind, T? icon, float scale, string name, int count)
        where T : Component
    {
        Clear();
        Scenes.Destroy(_icon);
        (Kind, _icon) = (kind, UIManager.Instance().AddChild(Owner, icon?.Owner));
        icon?.Transform.LocalScale = new Vector3(scale, scale, 1);
        m_kLabName.text = name;
        m_kLabCount.text = StringHelper.Times(count);
        // Cards and weapons pass a count of 0, which hides the label.
        m_kLabCount.Owner.SetActive(count >= 1);
        Owner.SetActive(true);
        return icon;
    }
}
