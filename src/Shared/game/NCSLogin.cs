using Shared;

namespace velmorprotocol;

/// <summary>The login request.</summary>
[Message(4)]
public sealed class NCSLogin
{
    [Always(1)] public int uid; // account uid
    [Always(2)] public int aid; // channel type of the platform SDK account
    [Field(3)] public string? strMac; // the stored account mac id
    [Always(4)] public int reqid; // request id
    [Always(5)] public int serverid; // id of the chosen game server
    [Always(6)] public int vesionid;
    [Field(7)] public string? strAID; // SDK user id
    [Field(8)] public string? strSesionID; // SDK session id
    [Field(9)] public string? jsonParam; // free JSON text
}
