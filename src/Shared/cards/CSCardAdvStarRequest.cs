using Shared;

namespace velmorprotocol;

/// <summary>Raises a card by a star, at the cost of another card.</summary>
[Message(62)]
public sealed class CSCardAdvStarRequest
{
    [Always(1)] public int nparentCardGuid; // card that is raised
    [Always(2)] public int nextraCardGuid; // card consumed
    [Always(3)] public int targetCardCsvId; // card table id the card becomes
}
