namespace Client;

/// <summary>Red dots that scripts work out.</summary>
public enum ERedPoint
{
    School = 1,
    Equipment = 6,
    Tech = 7,
    Formations = 8,
    CardLevel = 20,
    CardGrowth = 21,
}
