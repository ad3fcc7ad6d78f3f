namespace Shared;

/// <summary>The techs of a guild.</summary>
public enum EGuildTechType
{
    GUILD_TECH_RESOURCE_PRODUCE = 0,
    GUILD_TECH_PLUNDER = 1,
    GUILD_TECH_CARD_DEC = 2,
    GUILD_TECH_JUNLING = 3,
}
