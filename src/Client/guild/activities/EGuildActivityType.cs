namespace Client;

/// <summary>What the guild's members take part in together.</summary>
public enum EGuildActivityType
{
    GUILD_ACTIVITY_NULL = 0,
    GUILD_ACTIVITY_HUANGJINRUQIN = 1,
    GUILD_ACTIVITY_JUBAOPEN = 2,
}
