namespace Client;

/// <summary>Where the player is in a duel room.</summary>
public enum EDateRoomSide
{
    ES_Blue = 0,
    ES_Red = 1,
    ES_View = 2,

    /// <summary>He isn't in the room, or there is none.</summary>
    ES_None = 3,
}
