using Shared;

namespace velmorprotocol;

[Message(497)]
public sealed class AnniversaryTeamRank
{
    [Always(1)] public int nSelfRank; // the player's own rank
    [Field(2)] public List<GameEvent>? rank; // one entry per ranked player, read by position
}
