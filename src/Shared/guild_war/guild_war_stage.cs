namespace Shared;

/// <summary>The stages of a war between guilds or rooms.</summary>
public enum guild_war_stage
{
    STAGE_BID = 0,
    STAGE_ROUND_DEPLOY = 1,
    STAGE_ROUND_BATTLE = 2,
    STAGE_IDLE = 3,
}
