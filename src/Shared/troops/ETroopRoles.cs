namespace Shared;

/// <summary>The places of a troop.</summary>
public enum ETroopRoles
{
    TR_None = 0,
    TR_Chief = 1,
    TR_Forward = 2,
    TR_Counsellor = 3,
    TR_Maid = 4,
    TR_Assistant = 5,
    TR_MagicWeapon = 6,
}
