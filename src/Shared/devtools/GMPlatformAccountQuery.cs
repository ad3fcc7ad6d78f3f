/*
 * Asks about one platform account by its id, which GMPlatformAccountQueryResult repeats.
 */
using Shared;

namespace velmorprotocol;

[Message(190)]
public sealed class GMPlatformAccountQuery
{
    [Field(1)] public string? strAccountID;
}
