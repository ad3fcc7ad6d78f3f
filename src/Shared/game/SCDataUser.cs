using Shared;

namespace velmorprotocol;

/// <summary>The player's own user record.</summary>
[Message(21)]
public sealed class SCDataUser
{
    [Always(1)] public int prototype;
    [Always(2)] public int uiUID; // account uid
    [Always(3)] public int uiPlayerID; // player id (read back as an unsigned 32-bit value)
    [Always(4)] public int avatarmodel; // the character's avatar
    [Field(5)] public string? playername; // character name
    [Always(6)] public int realServerID; // the real server id behind the chosen server entry
    [Field(7)] public int showCardID; // card shown for the player
    [Field(8)] public SelfAvatar? avatarInfo; // avatar icon, icon type and frame
}
