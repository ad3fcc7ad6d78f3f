/*
 * Asks for one player's diamond records by player id alone, without a server id.
 */
using Shared;

namespace velmorprotocol;

[Message(183)]
public sealed class GMPlayerDiamondQuery
{
    [Always(1)] public int nPlayerID;
}
