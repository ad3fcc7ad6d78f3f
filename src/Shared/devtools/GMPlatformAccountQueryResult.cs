/*
 * Answers GMPlatformAccountQuery with a list of integers, which can be null, beside the account
 * id.
 */
using Shared;

namespace velmorprotocol;

[Message(191)]
public sealed class GMPlatformAccountQueryResult
{
    [Field(1)] public string? strAccountID;
    [Field(2)] public List<int>? kServerPlayerList;
}
