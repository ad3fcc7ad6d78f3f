/*
 * Fills two halves of a result panel from one school skill. RefreshCardDetail runs ShowHalf for
 * place 0 (personal) and place 1 (team), then stretches the plate to the team text.
 * GetrelativeSizeY reads that same label, so its answer fits the shown skill only after a refresh.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a lesson in the school has brought: a skill for the team, and one for the general himself.</summary>
public class UISchoolFinish : Component
{
    private const int Margin = 20;
    private const int PlateWithoutText = 76;

    [Layout] public SceneObject m_kCurResult;
    [Layout] public UISprite m_kTeamPlate;

    // The personal skill, then the team's.
    [Layout] public UIPicture[] m_kTexQuality;
    [Layout] public UILabel[] m_kLabQuality;
    [Layout] public UILabel[] m_kLabSkillName;
    [Layout] public UILabel[] m_kLabSkillDesc;

    /// <summary>
    /// The team's half is the last one in the arrays, so this is the label that ShowHalf fills for
    /// place 1.
    /// </summary>
    private UILabel TeamText => m_kLabSkillDesc[^1];

    public void RefreshCardDetail(int nGuid, int nSkillID, Card? kCard)
    {
        // Skill 0 means no result: the panel is hidden and its old texts stay as they are.
        m_kCurResult.SetActive(nSkillID != 0);
        if (nSkillID != 0)
        {
            ShowHalf(0, ESchoolSkillType.ESST_Self, nGuid, nSkillID, kCard);
            ShowHalf(1, ESchoolSkillType.ESST_Team, nGuid, nSkillID, kCard);
            // Comes after ShowHalf(1), because the label's height follows from its new text. A
            // text 44 high makes a plate of 76 + 44 = 120.
            m_kTeamPlate.height = PlateWithoutText + TeamText.height;
        }
    }

    /// <summary>The part of its height that depends on the text.</summary>
    public float GetrelativeSizeY() => TeamText.height * TeamText.Transform.LocalScale.Y + Margin;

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
            m_kLabSkillName[place].text += school.GetSchoolRealTeamSkillId(guid, CSVSchoolSkillItem.Instance().GetItem(skill), half, card);
        }
    }
}
