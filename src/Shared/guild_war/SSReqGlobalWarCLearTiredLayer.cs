using Shared;

namespace velmorprotocol;

[Message(381)]
public sealed class SSReqGlobalWarCLearTiredLayer
{
    [Field(1)] public uint player_id; // the player whose fatigue is cleared
}
