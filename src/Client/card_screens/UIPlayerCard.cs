/*
 * Answers with fixed values, whatever guid was set: the normal type, 0 for both ids and a null
 * card.
 */
using Engine;
using Shared;

namespace Client;

/// <summary>A big card of the player.</summary>
public class UIPlayerCard : Component
{
    public void SetCardGuid(int nGuid, List<ECardBonusType>? kRemoveList, EBigCardDisplayType eType) => Unfinished.Request();
    public ECardType GetCardType() => ECardType.CT_Normal;
    public int GetGuid() => 0;
    public int GetCsvId() => 0;
    public Card? GetCard() => null;
}
