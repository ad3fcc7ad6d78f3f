namespace Client;

/// <summary>Red dots that scripts reckon.</summary>
public enum ERedPoint
{
    School = 1,
    Equipment = 6,
    Tech = 7,
    Formations = 8,
    CardLevel = 20,
    CardGrowth = 21,
}
