using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Weapons that could be given, the one in the middle chosen.
/// The window that holds the wheel hears of every change.
/// </summary>
public class UIWeaponWheel : Component
{
    private const int Most = 12;

    [Layout] public UIWeaponSelectListItem m_kRow;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kLine;

    private readonly List<UIWeaponSelectListItem> _rows = [];
    private int _chosen;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private CentreOnChild Wheel => m_kGrid.Owner.Get<CentreOnChild>()!;

    /// <summary>This weapon, and below it the strongest that nobody carries.</summary>
    public void Show(MagicWeapon first)
    {
        _chosen = first.Guid;
        List<MagicWeapon> free = [.. Weapons.GetMagicWeaponList().Values];
        free.RemoveAll(weapon => weapon == first || Weapons.GetMagicWeaponPosition(weapon.Guid, true) != -1);
        MagicWeaponSort.Sort(free, false);
        List<MagicWeapon> offered = [first, .. free.Take(Most - 1)];
        UIRows.Fill(_rows, m_kRow, m_kGrid.Owner, offered.Count, (row, i) =>
        {
            var icon = row.GetWeapon().OrNull() ?? Weapons.GetUIWeaponIcon().PlaceUnder(row.m_kIcon);
            icon.OrNull()?.SetWeapon(offered[i], 0);
            row.Owner.Name = $"ToGive{i}";
            row.SetWeapon(icon);
            row.m_kShowPos = m_kLine;
            row.m_kName.text = offered[i].GetName() ?? "";
            UIEventListener.Get(row.Owner).onClick = tapped => Wheel.CentreOn(tapped.Transform);
        });
        m_kGrid.Reposition();
        Wheel.CentreOn(_rows[0].Transform);
    }

    protected override void OnCreated() => Wheel.CentredChanged = centred =>
    {
        if (centred.Get<UIWeaponSelectListItem>()?.GetGuid() is { } guid and not 0 && guid != _chosen)
        {
            _chosen = guid;
            Owner.SendUp("OnWeaponTurned", guid);
        }
    };
}
