namespace Shared;

/// <summary>What a player does with the fighters of the grand arena that he follows.</summary>
public enum EGlobalArenaFollow
{
    List = 0,
    Add = 1,
    Remove = 2,
}
