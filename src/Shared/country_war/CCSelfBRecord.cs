using Shared;

namespace velmorprotocol;

/// <summary>One country-war battle of the player.</summary>
[Message(391)]
public sealed class CCSelfBRecord
{
    [Field(1)] public int side; // side the player fought on (0 or 1)
    [Field(2)] public int battleType; // kind of battle, 0 or 1
    [Field(3)] public int time; // server time (seconds) of the battle, shown as month/day hour:minute
    [Field(4)] public int playerDmgs; // enemy troops the player destroyed
    [Field(5)] public int chengfangDmgs; // city defence the player destroyed
    [Field(6)] public int zhangong; // merit gained
}
