using Engine;
using Shared;

namespace Client;

/// <summary>A big card that is given as an object: another player's, a drawn one, a preview.</summary>
public class UIRemoteCard : Component
{
    public UICard View => Owner.Get<UICard>()!;

    public void SetReomoteCard(Card? card, MagicWeapon? weapon, List<ECardBonusType>? kRemoveBonus, EBigCardDisplayType eType) =>
        View.SetData(SYSCardSystem.INVALID_GUID, card, weapon, kRemoveBonus, eType);

    /// <summary>True hides all that is written on the card.</summary>
    public void SetInfoHideFlag(bool bFlag) => View.SetInfoHide(!bFlag);

    /// <summary>Ties the picture to the card that the player now holds.</summary>
    public void SetNguid(int nGuid) => View.SetNgui(nGuid);
}
