/*
 * Fills one row of UIFriendSelectPanel from a lender's data: portrait, names, strength and skill.
 * SetData may be called again for another lender, since it overwrites each label and the tap
 * action.
 */
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A player who lends a general, with that general's skill.</summary>
public class UIAllyItem : Component
{
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabCardName;
    [Layout] public UILabel m_kLabSkill;
    [Layout] public SceneObject m_kBtnChoose;

    private UIPortraitById? _general;

    public void SetData(FriendData lender, Action chosen)
    {
        var skill = CSVSkill.Instance().GetItem(lender.iSkill);
        (_general = _general.OrNull() ?? UICardFactory.PortraitIn(m_kHeadRoot)).SetId(lender.iCardID, 0, null, 0);
        m_kLabName.text = lender.strName ?? "";
        m_kLabZhanli.text = SYSInfoSystem.Instance().GetZhanliTitle(lender.iZhanli);
        m_kLabCardName.text = ConstString.LanFormat(
            "UI_Store_Notice05", ConstString.Lan("UI_Title_Friend06"), SYSCardSystem.Instance().GetCardNameByCSVId(lender.iCardID));
        m_kLabSkill.text = skill is null ? "" : ConstString.LanFormat("UI_Store_Notice05", skill.strName, skill.strBrife);
        // A lender whose skill isn't in the table is still shown, but can't be chosen.
        m_kBtnChoose.SetActive(skill is not null);
        // Assigned and not added, so a refilled row runs the latest action alone.
        UIEventListener.Get(m_kBtnChoose).onClick = _ => chosen();
    }
}
