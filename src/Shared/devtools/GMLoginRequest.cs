using Shared;

namespace velmorprotocol;

/// <summary>A tool user's login.</summary>
[Message(171)]
public sealed class GMLoginRequest
{
    [Field(1)] public string? username; // the tool user's account name
    [Field(2)] public string? password; // the tool user's password
    [Field(3)] public string? signature; // a signature of the request
}
