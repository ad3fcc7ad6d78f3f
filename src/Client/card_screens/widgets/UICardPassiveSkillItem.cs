using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The medal of a passive skill.</summary>
public class UICardPassiveSkillItem : Component
{
    public const string PlainMedal = "UI/PassiveSkill/PassiveSkill_Tex";

    [Layout] public UIPicture m_kTexIcon;

    public void SetSkillID(int nSkillID) => SetPicture(CSVPassiveSkill.Instance().GetItem(nSkillID)?.strIconName);

    /// <summary>For skills of other tables.</summary>
    public void SetPicture(string? path) => RenderUtility.LoadUITextureColoredORDefult(
        m_kTexIcon, string.IsNullOrEmpty(path) ? PlainMedal : path, PlainMedal, true);
}
