/*
 * Holds a card type that starts as CT_Normal; its getters answer with constants: 0, 0 and null.
 */
using Engine;
using Shared;

namespace Client;

/// <summary>A small card of the player.</summary>
public class UISmallCard : Component
{
    public ECardType cardType = ECardType.CT_Normal;

    public int GetGuid() => 0;
    public int GetCsvId() => 0;
    public Card? GetCard() => null;
    public void SetSelectState(bool bSelected) => Unfinished.Request();
}
