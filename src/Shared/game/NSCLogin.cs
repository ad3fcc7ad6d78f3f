using Shared;

namespace velmorprotocol;

/// <summary>The login reply.</summary>
[Message(5)]
public sealed class NSCLogin
{
    [Always(1)] public int result; // result code
    [Always(2)] public int uid;
    [Always(3)] public int aid; // account id kept with the account settings
    [Always(4)] public int reqid; // echo of the request id
    [Always(5)] public int playerid;
    [Always(6)] public int serverid;
    [Field(7)] public string? strMac; // account mac id
    [Field(8)] public string? accountID;
    [Field(9)] public string? jsonParam;
}
