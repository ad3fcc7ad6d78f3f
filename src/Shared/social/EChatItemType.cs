namespace Shared;

/// <summary>What is attached to a chat message.</summary>
public enum EChatItemType
{
    ECIT_None = 0,
    ECIT_Card = 1,
    ECIT_Weapon = 2,
    ECIT_Rune = 3,
}
