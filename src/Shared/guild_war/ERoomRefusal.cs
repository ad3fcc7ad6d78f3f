namespace Shared;

/// <summary>Why a player doesn't get into a room of the border war, or can't do something there.</summary>
public enum ERoomRefusal
{
    None = 0,
    NoSuchRoom = 10,
    IsFull = 12,
    IsElsewhere = 13,
    OnlyMaster = 17,
    IsBanned = 18,
}
