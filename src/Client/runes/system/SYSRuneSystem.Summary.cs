using Shared;
using Widgets;

namespace Client;

/// <summary>The sums of runes as texts want them.</summary>
public partial class SYSRuneSystem
{
    /// <summary>Writes the sums that runes can have, one below the other.</summary>
    public void ShowSums(UILabel[] labels, RuneTroopInfo runes)
    {
        var columns = CSVRuneAttr.Instance().m_kItems.Values.Select(static row => CSVPassiveSkill.Instance().GetItem(row.nPassive))
            .OfType<CSVPassiveSkill.Item>().Select(ColumnOf).ToHashSet();
        var texts = FormatSuitAttrsDes(ByPassive(runes.GetSuitAttrs()))
            .Where((_, column) => columns.Contains(column == SlownessColumn ? SpeedColumn : column)).ToList();
        foreach (var (place, label) in labels.Index())
        {
            label.text = texts.ElementAtOrDefault(place) ?? "";
        }
    }

    /// <summary>Values by the rows of their attributes, summed anew by the passive skills behind those.</summary>
    private static stValueGroup ByPassive(stValueGroup attributes)
    {
        var sums = new stValueGroup();
        foreach (var pair in attributes.m_arr_value_list)
        {
            if (CSVRuneAttr.Instance().GetItem(pair.m_key) is { } row)
            {
                sums.add_value_ex(row.nPassive, pair.m_value);
            }
        }

        return sums;
    }
}
