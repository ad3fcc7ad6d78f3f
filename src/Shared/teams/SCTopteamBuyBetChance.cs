using Shared;

namespace velmorprotocol;

[Message(442)]
public sealed class SCTopteamBuyBetChance
{
    [Field(1)] public int iRegionId;
    [Field(2)] public int iSeasonId;
    [Field(3)] public int iNewBuyChance; // chances bought now
    [Field(4)] public int iTotalChance; // chances held in all
}
