namespace Shared;

/// <summary>A member's post in a guild.</summary>
public enum EGuildTitleType
{
    GUILD_TITLE_COMMON = 0,
    GUILD_TITLE_VICE_MASTER = 1,
    GUILD_TITLE_MASTER = 2,
}
