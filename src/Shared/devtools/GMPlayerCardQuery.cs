/*
 * Asks for the cards of a player, named by both server and player id.
 */
using Shared;

namespace velmorprotocol;

[Message(181)]
public sealed class GMPlayerCardQuery
{
    [Always(1)] public int nServerID;
    [Always(2)] public int nPlayerID;
}
