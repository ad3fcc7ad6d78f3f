using Shared;

namespace velmorprotocol;

/// <summary>The state of the master levels.</summary>
[Message(491)]
public sealed class MasterLevelInfo
{
    [Always(1)] public bool bIsOpen; // the master campaign is open
    [Field(2)] public int nOpenLevel; // highest opened master level index
    [Field(3)] public List<int>? nLevelStars; // stars per master level, indexed by the level's nSectionID
    [Field(4)] public int nChance; // master-level attempts left
    [Field(5)] public List<bool>? bRewards; // per master chapter reward box
    [Field(6)] public int nMirror; // highest opened speed level index
    [Field(7)] public List<int>? nMirrorStars; // stars per speed level
    [Field(8)] public List<bool>? bMirrorRewards; // per speed chapter reward box
    [Field(9)] public List<uint>? nMirrorTime; // fastest time per speed level in seconds, 0 = not cleared
    [Field(10)] public int nPurchase; // attempt purchases left
}
