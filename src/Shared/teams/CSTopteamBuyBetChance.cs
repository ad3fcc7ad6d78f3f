using Shared;

namespace velmorprotocol;

/// <summary>Request to buy bet chances in the top-team finals.</summary>
[Message(441)]
public sealed class CSTopteamBuyBetChance
{
    [Field(1)] public int iRegionId;
    [Field(2)] public int iSeasonId;
}
