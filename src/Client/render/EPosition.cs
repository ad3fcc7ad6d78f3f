namespace Client;

/// <summary>Where an effect stands beside its target.</summary>
[Flags]
public enum EPosition
{
    None = 1,
    Front = 2,
    Back = 4,
    Up = 8,
    Down = 16,
    Left = 32,
    Right = 64,
}
