using Shared;

namespace velmorprotocol;

/// <summary>One change of a city's owner.</summary>
[Message(394)]
public sealed class CCPlaybackItem
{
    [Field(1)] public int cityId;
    [Field(2)] public int cityFromFaction; // owner before the change
    [Field(3)] public int cityToFaction; // owner after the change
    [Field(4)] public List<CCPlayerbackAttacker>? attackedMeCity; // the attackers
}
