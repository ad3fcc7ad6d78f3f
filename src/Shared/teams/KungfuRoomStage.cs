namespace Shared;

/// <summary>What happens between the two players of a room: its iRoomState.</summary>
public enum KungfuRoomStage
{
    /// <summary>They look at each other's generals.</summary>
    Looks = 1,

    /// <summary>They form up.</summary>
    Forms = 2,

    /// <summary>The fight is decided, and comes along. Told once.</summary>
    Fought = 3,
}
