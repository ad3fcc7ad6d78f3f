using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The head of any card.</summary>
public class UIPortraitById : UIPortrait
{
    public UIPortrait m_kUIPortrait => this;

    /// <param name="nSkillId">A skill won by defying fate has an outline and a badge of its own.</param>
    /// <param name="kTalent">Names that skill when <paramref name="nSkillId"/> is 0.</param>
    public void SetId(int nCsvId, int nSkillId, ValueGroup? kTalent, int nSkinId)
    {
        if (nSkillId == 0 && kTalent is not null)
        {
            var card = new Card(nCsvId, 1, 0, 0, 0, 0);
            card.SetRebelFateTalent(kTalent);
            nSkillId = card.GetRebelFateSkill();
        }

        // The enemies' table is by far the largest. Where only cards are shown it needn't be read.
        var row = CSVCard.Instance().GetItem(nCsvId);
        if (row is null && CSVLevelWarriors.Instance().GetItem(nCsvId) is { } warrior)
        {
            Show(warrior.nQuality, warrior.strSprite, 0);
        }
        else
        {
            Show(row, nSkillId, nSkinId, 0);
        }

        Owner.SetActive(true);
    }

    public void SetCard(Card? kCard) => Show(kCard);

    public void SetEmptyCard() => Show(null);

    public void SetDefaultCard(int nQuality) => Show(nQuality, null, 0);

    public void SetFakeCard(int nQuality, string strPicture, int nFateSkill) => Show(nQuality, strPicture, nFateSkill);

    public void SetDead(bool bDead) => SetKilled(bDead);
}
