/*
 * Fills one row with a teammate's name, rank, troops and equipment, taken from the player in the
 * row's Data whenever RefreshData runs.
 */
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>What a row of <see cref="UICupCountryTeammateItem"/> shows.</summary>
public class UITeammateItemData
{
    public CCPlayer? teammate;
}

/// <summary>A teammate before an attack.</summary>
public class UICupCountryTeammateItem : UIDragBaseItem
{
    [Layout] public UILabel m_kTeammateName;
    [Layout] public UILabel m_kTeammateJunjie;
    [Layout] public UILabel m_kTeammateBingli;
    [Layout] public UIPicture m_kTeammateEquipIcon;
    [Layout] public UILabel m_kTeammateEquipStr;

    public override void RefreshData()
    {
        // Other data, or data without a player, leaves the earlier texts standing.
        if (Data is not UITeammateItemData { teammate: { } player })
        {
            return;
        }

        m_kTeammateName.text = player.strName ?? "";
        m_kTeammateJunjie.text =
            StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_JunJieLevel"),
                SYSCupCountrySystem.Instance().getJunjie(player.zhangong));
        m_kTeammateBingli.text = $"{player.bingli:N0}";
        var engine = CSVCupCountryQixie.Instance().GetItem(player.equipQixie);
        // The same id is a key of the table and an index into the icon list. An id outside the
        // list shows the empty picture, and one without a table row gives an empty name.
        WarUI.Show(m_kTeammateEquipIcon, WarUI.CUP_COUNTRY_QIXIEICON.ElementAtOrDefault(player.equipQixie) ?? WarUI.Empty);
        m_kTeammateEquipStr.text = engine?.strName ?? "";
    }
}
