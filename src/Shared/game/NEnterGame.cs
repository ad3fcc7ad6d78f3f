using Shared;

namespace velmorprotocol;

/// <summary>Entering the game after a successful login reply.</summary>
[Message(6)]
public sealed class NEnterGame
{
    [Always(1)] public int uid; // uid of the login reply
    [Always(2)] public int playerid; // playerid of the login reply
    [Always(3)] public int bDebug; // sent as 0
    [Always(4)] public int serverid; // sent as 0
    [Field(5)] public string? accountID; // the channel number, ':' and the accountID of the reply
    [Field(6)] public string? jsonParam;
}
