/*
 * Hands every call on to Unfinished.Request() and uses none of the arguments, so it keeps no state
 * of its own.
 */
using Engine;

namespace Client;

/// <summary>A big card of another player.</summary>
public class UIRemoteCard : Component
{
    public void SetReomoteCard(Card? card, MagicWeapon? weapon, List<Shared.ECardBonusType>? kRemoveBonus, EBigCardDisplayType eType) => Unfinished.Request();

    public void SetInfoHideFlag(bool bFlag) => Unfinished.Request();
    public void SetNguid(int nGuid) => Unfinished.Request();
}
