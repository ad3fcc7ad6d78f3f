using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The medal of a passive skill, with its level.</summary>
public class UICardPassiveSkillItem : Component
{
    public const string PlainMedal = "UI/PassiveSkill/PassiveSkill_Tex";

    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabSkillLevel;

    public void SetSkillID(int nSkillID)
    {
        var skill = CSVPassiveSkill.Instance().GetItem(nSkillID);
        SetPicture(skill?.strIconName, skill is null ? "" : $"{skill.nLevel}");
    }

    /// <summary>For skills of other tables.</summary>
    public void SetPicture(string? path, string level)
    {
        RenderUtility.LoadUITextureColoredORDefult(m_kTexIcon, string.IsNullOrEmpty(path) ? PlainMedal : path, PlainMedal, true);
        m_kLabSkillLevel.text = level;
    }
}
