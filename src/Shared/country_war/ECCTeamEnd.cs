namespace Shared;

/// <summary>Why a team of the country war ends.</summary>
public enum ECCTeamEnd
{
    Dissolved = 1,
    Fought = 2,
}
