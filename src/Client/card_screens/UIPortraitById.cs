/*
 * Turns a table id or a card into the row and skin that the inherited Show draws. A null card
 * becomes a null row with skin 0, the same call that SetEmptyCard makes.
 */
namespace Client;

/// <summary>The head of any card.</summary>
public class UIPortraitById : UIPortrait
{
    public void SetId(int nCsvId, int nSkillId, stValueGroup? kTalent, int nSkinId) => Show(Shared.CSVCard.Instance().GetItem(nCsvId), nSkinId);
    public void SetCard(Card? kCard) => Show(kCard?.CsvCard, kCard?.GetSkinId() ?? 0);
    public void SetDefaultCard(int nQuality) => Unfinished.Request();
    public void SetEmptyCard() => Show(null, 0);

    public UIPortrait? m_kUIPortrait;

    public void SetOutlineEffect(bool bFlag) => Unfinished.Request();
    public void SetDead(bool bDead) => Unfinished.Request();
    public void SetFakeCard(int nQuality, string strPicture, int nFateSkill) => Unfinished.Request();
}
