using Shared;

namespace velmorprotocol;

/// <summary>The challenge ladders.</summary>
[Message(96)]
public sealed class ChallengeDataAsset
{
    [Always(1)] public int iChallengeCount; // challenges left
    [Field(2)] public List<ChallengeDataNode>? ChallengeLevels; // the low five bits: the next level to fight, 1 to 15
    [Field(3)] public List<ChallengeDataNode>? ChallengeItems; // items held
    [Field(4)] public List<ChallengeDataNode>? ChallengeMaxLevelRecords; // the highest level cleared
}
