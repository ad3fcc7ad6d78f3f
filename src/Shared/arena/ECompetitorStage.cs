namespace Shared;

/// <summary>The stages of the qualifier.</summary>
public enum ECompetitorStage
{
    ECOMP_STAGE_WAIT_OPEN = 1,
    ECOMP_STAGE_OPENED = 2,
    ECOMP_STAGE_WAIT_BUILD_TEAM = 3,
    ECOMP_STAGE_BUILD_TEAM = 4,
    ECOMP_STAGE_WAIT_CUPTEAM = 5,
    ECOMP_STAGE_CUPTEAM = 6,
    ECOMP_STAGE_SHOW = 7,
}
