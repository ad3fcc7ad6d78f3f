using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A skill of the school: one half for the general himself, one for the team.</summary>
public class UISchoolResult : Component
{
    private const int Margin = 20;
    private const int PlateWithoutText = 76;

    /// <summary>Grows with the team's text, where there is room below.</summary>
    [Layout(Optional = true)] public UISprite? m_kTeamPlate;

    // The personal skill, then the team's.
    [Layout] public UIPicture[] m_kTexQuality;
    [Layout] public UILabel[] m_kLabQuality;
    [Layout] public UILabel[] m_kLabSkillName;
    [Layout] public UILabel[] m_kLabSkillDesc;

    private UILabel TeamText => m_kLabSkillDesc[^1];

    public void RefreshCardDetail(int nGuid, int nSkillID, Card? kCard)
    {
        ShowHalf(0, ESchoolSkillType.ESST_Self, nGuid, nSkillID, kCard);
        ShowHalf(1, ESchoolSkillType.ESST_Team, nGuid, nSkillID, kCard);
        m_kTeamPlate.OrNull()?.height = PlateWithoutText + TeamText.height;
    }

    /// <summary>Fades the general's own half where a higher level of the same talent takes its place.</summary>
    public void FadeOwnSkill(string reason = "") =>
        (m_kLabSkillName[0].text, m_kLabSkillDesc[0].text) =
            (CardLook.Faded(m_kLabSkillName[0].text), CardLook.Faded(m_kLabSkillDesc[0].text + reason));

    /// <summary>The part of its height that depends on the text.</summary>
    public float GetrelativeSizeY() => TeamText.height * TeamText.Transform.LocalScale.Y + Margin;

    /// <summary>The kept half as a question names it.</summary>
    public string NameOf(ESchoolSkillType half)
    {
        var place = half == ESchoolSkillType.ESST_Self ? 0 : 1;
        return $"{m_kLabQuality[place].text}-{m_kLabSkillName[place].text}";
    }

    private void ShowHalf(int place, ESchoolSkillType half, int guid, int skill, Card? card)
    {
        var school = SYSSchool.Instance();
        var quality = school.GetSchoolSkillQuailty(skill, half);
        RenderUtility.LoadUITextureColored(m_kTexQuality[place], $"UI/Bg/bg_ZhanYi0{quality}_Tex", true);
        m_kLabQuality[place].text = ConstString.Lan($"UI_School_Quailty{quality}");
        m_kLabSkillName[place].text = school.GetSchoolSkillName(guid, skill, half, card);
        m_kLabSkillDesc[place].text = school.GetSchoolSkillDesc(guid, skill, half, card);
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            m_kLabSkillName[place].text += school.GetSchoolRealTeamSkillId(guid,
                CSVSchoolSkillItem.Instance().GetItem(skill), half, card);
        }
    }
}
