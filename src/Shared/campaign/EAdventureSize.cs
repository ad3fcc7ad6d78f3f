namespace Shared;

/// <summary>The size of an adventure.</summary>
public enum EAdventureSize
{
    AS_Big = 1,
    AS_Medium = 2,
    AS_Small = 3,
}
