/*
 * Draws the talent points of a card and lets the player take one talent for each, or clear them
 * all. Show lays out the points and calls ShowChoice for each option, which sets both its look and
 * its tap. The card's mask holds the taken choice by point, with 0 for none. Taps only send
 * requests through SYSJueXing; the display changes with the next Show.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The talents of an awakened general: at certain levels one of two.</summary>
public class UICardJueXingTalent : Component
{
    [Layout] public SceneObject[] m_kPoints;
    [Layout] public UILabel[] m_kLabPointLevels;

    // Two for each point.
    [Layout] public UISprite[] m_kChoices;
    [Layout] public UICardPassiveSkillItem[] m_kMedals;
    [Layout] public UILabel[] m_kLabChoices;
    [Layout] public SceneObject[] m_kChosen;

    [Layout] public UILabel m_kLabFree;

    private int _guid;

    private static SYSJueXing Awaker => SYSJueXing.Instance();

    /// <summary>
    /// Points come from the card's style. Places beyond their number are hidden, and the inner loop
    /// skips them, so points[i] stays in range.
    /// </summary>
    public void Show(int guid, Card card)
    {
        _guid = guid;
        var points = Awakening.ChoicePoints(card.Style());
        m_kLabFree.text = ConstString.LanFormat("CardAwake_Points", Awaker.GetJueXingPoint(card));
        for (var i = 0; i < m_kPoints.Length; i++)
        {
            m_kPoints[i].SetActive(i < points.Count);
            // Choices count from 1, because 0 in the mask means that nothing is taken.
            for (var choice = 1; choice <= Awakening.Choices && i < points.Count; choice++)
            {
                ShowChoice(card, i, points[i], choice);
            }
        }
    }

    /// <summary>
    /// The card of the last Show must still exist. With only zeros in its mask there is nothing to
    /// clear, and a toast replaces the question.
    /// </summary>
    public void OnClear()
    {
        if (SYSCardSystem.Instance().FindOneCard(_guid)!.GetJueXingMask().TrueForAll(static choice => choice == 0))
        {
            SYSInfoSystem.ToastKey("CardAwake_NothingChosen");
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("CardAwake_AskClear"), () => Awaker.OnReqClearTalent(_guid), null);
    }

    private void ShowChoice(Card card, int place, CSVCardJuexingTalent.Item point, int choice)
    {
        // The choice arrays are flat: with two choices for each point, place 1 and choice 2 give 1
        // * 2 + 2 - 1 = 3. A mask shorter than the list of points reads as 0, not taken.
        var (i, taken) = (place * Awakening.Choices + choice - 1, card.GetJueXingMask().ElementAtOrDefault(place));
        var isReached = card.GetJueXingLevel() >= point.nJuexingLevel;
        var skill = CSVPassiveSkill.Instance().GetItem(Awakening.Talent(point, choice));
        m_kLabPointLevels[place].text = CardLook.Wanted(CardLook.Level(point.nJuexingLevel), isReached);
        // An option without a skill in the table is hidden, and the rest of its setup is skipped.
        m_kChoices[i].Owner.SetActive(skill is not null);
        if (skill is null)
        {
            return;
        }

        // Taking one talent closes the point: once the mask has a value there, neither option is
        // offered.
        var isOffered = isReached && taken == 0;
        var addsNothing = SYSCardSystem.Instance().KnowsAlready(_guid, skill.id, awakened: false);
        m_kChoices[i].Owner.Name = $"Talent{place}{choice}";
        m_kChoices[i].Sprite = taken == choice || isOffered ? "bg_RowOn_Tex" : "bg_Row_Tex";
        m_kMedals[i].SetSkillID(skill.id);
        // Grey marks a talent that the card knows already, even if taken or on offer, and one that
        // is neither taken nor on offer. The label below follows the same flag.
        m_kMedals[i].m_kTexIcon.Greyed = addsNothing || (taken != choice && !isOffered);
        m_kLabChoices[i].text = m_kMedals[i].m_kTexIcon.Greyed ? CardLook.Faded(skill.strName) : skill.strName;
        m_kChosen[i].SetActive(taken == choice);
        // Assigned with = and not +=, since Show runs repeatedly on the same objects; added
        // handlers would ask several times for one tap. The handler keeps the values of this Show.
        UIEventListener.Get(m_kChoices[i].Owner).onClick = _ =>
        {
            var hub = SYSInfoSystem.Instance();
            if (isOffered)
            {
                var question =
                    ConstString.LanFormat("CardAwake_AskTalent", skill.strName,
                        hub.ResolveParameterOfPassiveSkillDesc(skill, card))
                    + (addsNothing ? "\n" + ConstString.Lan("CardAwake_AddsNothing") : "");
                // The request names the point by its level, not by its place. A talent that adds
                // nothing can still be taken, after an extra line in the question.
                UIManager.Instance().ShowConfirmAskUI(question,
                    () => Awaker.OnReqJueXingTalent(_guid, point.nJuexingLevel, choice), null);
            }
            else
            {
                CardLook.ShowTip(this, hub.GetPassiveSkillDesc(skill.id, card));
            }
        };
    }
}
