/*
 * Draws one RepeatResultData as a title and a grid of icons, in the order resources, cards,
 * weapons. RefreshData does all the work from Data and leaves the row untouched when Data is of
 * another type.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>The row of one run of a sweep.</summary>
public class UIRepeatResultInfo : UIDragBaseItem
{
    [Layout] public UILabel m_kLabIndex;
    [Layout] public UIGridBox m_kGrid;

    private readonly List<UIResIcon> _icons = [];

    public override void RefreshData()
    {
        if (Data is not RepeatResultData run)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        // TakeWhile stops at the first card with CSV id 0, so a run that brought no card shows no
        // card icon.
        List<ResData> spoils =
        [
            .. run.m_kListResource.Select(hub.FillResData),
            .. run.m_kListCard.TakeWhile(static card => card.GetCsvId() != 0).Select(hub.FillResData),
            .. run.m_kListWeapon.Select(hub.FillResData),
        ];
        // An empty label falls back to the localised format; either one receives the run's number.
        var title = run.m_sShowLabel.Length > 0 ? run.m_sShowLabel : ConstString.Lan("UI_TuituRepeatBattleResultItem_Index");
        m_kLabIndex.text = StringHelper.SafeStringFormat(title, run.m_nIndex);
        UIRows.Fill(_icons, () => UIIcons.Make(m_kGrid.Owner), spoils.Count, (icon, i) =>
        {
            icon.SetResData(spoils[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
        });
        // The grid is arranged only after Fill has dealt with this run's icons.
        m_kGrid.Reposition();
        Owner.SetActive(true);
    }
}
