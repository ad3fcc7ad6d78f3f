using Shared;

namespace velmorprotocol;

/// <summary>Treasure lottery state and result.</summary>
[Message(461)]
public sealed class SCTreasureLottery
{
    [Field(1)] public int iOpType;
    [Field(2)] public List<int>? kItems; // the board
    [Field(3)] public int iLuckyPoint;
    [Field(4)] public List<int>? iItemPos; // after a draw
}
