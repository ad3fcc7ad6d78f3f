using Shared;

namespace velmorprotocol;

[Message(39)]
public sealed class CSTroopsBuzhenInfo
{
    [Always(1)] public int prototype;
    [Field(2)] public List<vector2>? positions; // the troop positions 0..4 in order
    [Field(3)] public int index;

    [Message(40)]
    public sealed class vector2
    {
        [Always(1)] public float fx; // relative position across the formation
        [Always(2)] public float fy; // relative position along the formation's depth
        [Always(3)] public int zhanfa; // tactic id of the troop
    }
}
