namespace Shared;

/// <summary>How a friendly fight ended for the one who was challenged.</summary>
public enum EFriendlyFight
{
    Lost = 1,
    Won = 2,
}
