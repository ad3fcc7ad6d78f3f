namespace Shared;

/// <summary>What the number of a head picture means.</summary>
public enum EAvatarIconType
{
    EAIT_ROLE = 1,
    EAIT_CARD = 2,
    EAIT_NORMAL = 3,
    EAIT_SKIN = 4,
    EAIT_Count = 5,
}
