namespace Shared;

/// <summary>The sides of a battle.</summary>
public enum ESide
{
    SIDE_Red = 0,
    SIDE_Blue = 1,
    SIDE_Neutral = 2,
    SIDE_Count = 3,
}
