using Shared;

namespace velmorprotocol;

/// <summary>States of cities.</summary>
[Message(493)]
public sealed class SSCSysGlobalBossCityInfo
{
    [Field(1)] public List<GlobalBossCity>? cityinfo; // the cities
    [Field(2)] public int nServerid;
}
