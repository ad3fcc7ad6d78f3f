namespace Shared;

/// <summary>Why a team of the country war ends.</summary>
public enum ECCTeamEnd
{
    Dissolved = 1,
    Fought = 2,

    /// <summary>The city from which it was to leave has fallen.</summary>
    CityLost = 3,
}

/// <summary>How somebody has come out of a team that goes on.</summary>
public enum ECCTeamPart
{
    SentAway = 0,
    Left = 1,
}
