using Shared;

namespace Client;

/// <summary>One change of a card, as the server's card event lists it.</summary>
/// <param name="nGuid">0 for a card that is only counted.</param>
/// <param name="nIndex">The type of a stone.</param>
/// <param name="nValue">A stone's level or star, or how many counted cards are gone.</param>
public sealed record SyncInfo(
    ECardOperation eOperation, int nGuid, int nCsvId, int nLevel, int nAdvLevel, int nIndex, int nValue);
