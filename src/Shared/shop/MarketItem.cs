using Shared;

namespace velmorprotocol;

/// <summary>One goods position.</summary>
[Message(451)]
public sealed class MarketItem
{
    [Field(1)] public int iCsvId; // id of the goods row in CSVSMarketItem
    [Field(2)] public int iBuyCount; // how many times the player has bought this position
}
