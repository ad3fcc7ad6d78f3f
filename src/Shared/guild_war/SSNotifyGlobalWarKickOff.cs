using Shared;

namespace velmorprotocol;

[Message(384)]
public sealed class SSNotifyGlobalWarKickOff
{
    [Field(1)] public uint player_id; // the player who is kicked off
}
