namespace Client;

/// <summary>Which way an effect looks, seen from its target.</summary>
[Flags]
public enum EDirection
{
    None = 1,
    Forward = 2,
    Backward = 4,
    Up = 8,
    Down = 16,
    Left = 32,
    Right = 64,
}
