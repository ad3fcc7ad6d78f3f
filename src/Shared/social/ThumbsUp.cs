using Shared;

namespace velmorprotocol;

[Message(158)]
public sealed class ThumbsUp
{
    [Always(1)] public int iType;
    [Field(2)] public List<uint>? kPlayerList; // ids of players whose messages the player has liked
    [Field(3)] public int iTotalThumbsUp; // how often the player's own messages have been liked in total
}
