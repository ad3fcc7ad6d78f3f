/*
 * Opens a GM connection request whose one field is a signature text.
 */
using Shared;

namespace velmorprotocol;

[Message(176)]
public sealed class GameConnectGMRequest
{
    [Field(1)] public string? signature;
}
