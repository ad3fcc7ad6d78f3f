using Engine;
using Widgets;

namespace Client;

/// <summary>A skill or a bond of a card: medal, name, a note at the right, and a text of any length below.</summary>
public class UICardEntry : Component
{
    private const int HeadHeight = 28;
    private const int MedalHeight = 58;

    [Layout] public UICardPassiveSkillItem m_kMedal;
    [Layout] public UILabel m_kEntryTitle;
    [Layout] public UILabel m_kEntryNote;
    [Layout] public UILabel m_kEntryText;

    public int Height => Math.Max(MedalHeight, HeadHeight + m_kEntryText.height);

    public void Show(string? picture, string title, string note, string text)
    {
        m_kMedal.SetPicture(picture);
        (m_kEntryTitle.text, m_kEntryNote.text, m_kEntryText.text) = (title, note, text);
    }

    /// <summary>With its numbers worked out for the card.</summary>
    /// <param name="counts">It is grey where a higher level of the same talent takes its place.</param>
    public void ShowPassive(Shared.CSVPassiveSkill.Item skill, Card card, bool counts = true)
    {
        string Ink(string text) => counts ? text : CardLook.Faded(text);
        Show(skill.strIconName, Ink(skill.NameOfAllLevels), Ink(CardLook.Level(skill.nLevel)),
            Ink(SYSInfoSystem.Instance().ResolveParameterOfPassiveSkillDesc(skill, card)));
        m_kMedal.m_kTexIcon.Greyed = !counts;
    }
}
