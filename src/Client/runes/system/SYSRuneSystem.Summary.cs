using Shared;
using Widgets;

namespace Client;

/// <summary>The sums of runes in the form that texts need.</summary>
public partial class SYSRuneSystem
{
    /// <summary>Writes the twelve sums, one below the other.</summary>
    public void ShowSums(UILabel[] labels, RuneTroopInfo runes)
    {
        foreach (var (label, text) in labels.Zip(FormatSuitAttrsDes(ByPassive(runes.GetSuitAttrs()))))
        {
            label.text = text;
        }
    }

    /// <summary>Sums up values, given by attribute row, by the passive skill behind each row.</summary>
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
