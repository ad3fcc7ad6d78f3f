using Shared;

namespace velmorprotocol;

/// <summary>A harassing raid on its way.</summary>
[Message(403)]
public sealed class CCRaoxiInfo
{
    [Field(1)] public uint reachTime; // server time of arrival
    [Field(2)] public int fromCity; // city the raid leaves
    [Field(3)] public int tarCity; // raided city
    [Field(4)] public int goTime; // server time of departure
    [Field(5)] public int creatorID; // player id of the raider
    [Field(6)] public string? creatorName; // raider's name
}
