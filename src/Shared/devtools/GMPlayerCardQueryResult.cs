/*
 * Answers GMPlayerCardQuery by player id, with the success flag apart from a card list that can be
 * null.
 */
using Shared;

namespace velmorprotocol;

[Message(182)]
public sealed class GMPlayerCardQueryResult
{
    [Always(1)] public int nPlayerID;
    [Always(2)] public bool bSuccess;
    [Field(3)] public List<OneCard>? kCardList;
}
