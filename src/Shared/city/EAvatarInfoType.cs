namespace Shared;

/// <summary>What a row of CSVAvatar is.</summary>
public enum EAvatarInfoType
{
    EAST_AVATAR_ICON = 1,
    EAST_AVATAR_FRAME = 2,
    EAST_SKIN_AVATAR = 3,
}
