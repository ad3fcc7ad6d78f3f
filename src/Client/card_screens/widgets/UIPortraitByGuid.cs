using Shared;

namespace Client;

/// <summary>The head of one of the player's cards.</summary>
public class UIPortraitByGuid : UIPortrait
{
    /// <summary>A card that the player doesn't hold leaves the empty frame.</summary>
    public void SetGuid(int nGuid)
    {
        var card = Cards.FindOneCard(nGuid);
        Show(card);
        if (card is not null)
        {
            Owner.SetActive(true);
        }
    }

    public void SetCard(int nCsvId, int nSkillId, int nSkinId) => Show(CSVCard.Instance().GetItem(nCsvId), nSkillId, nSkinId, 0);
}
