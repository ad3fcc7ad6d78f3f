/*
 * Resolves a card guid, or a table id, to a table row and a skin and hands both to the inherited
 * Show; an unknown guid also hides the whole object.
 */
namespace Client;

/// <summary>The head of one of the player's cards.</summary>
public class UIPortraitByGuid : UIPortrait
{
    public void SetGuid(int nGuid)
    {
        Card? card = SYSCardSystem.Instance().FindOneCard(nGuid);
        Owner.SetActive(card is not null);
        Show(card?.CsvCard, card?.GetSkinId() ?? 0);
    }

    public void SetCard(int nCsvId, int nSkillId, int nSkinId) => Show(Shared.CSVCard.Instance().GetItem(nCsvId), nSkinId);

    public void SetFxManager(bool bFlag) => Unfinished.Request();
    public void SetGray(bool bGray) => Unfinished.Request();
}
