/*
 * Answers GMPlayerDiamondQuery with a list of diamond records for the one player.
 */
using Shared;

namespace velmorprotocol;

[Message(184)]
public sealed class GMPlayerDiamondQueryResult
{
    [Always(1)] public int nPlayerID;
    [Field(2)] public List<GMOnePlayerDiamondQueryResult>? kResultList;

    /// <summary>
    /// The server id stands in each record because the query names none, so one answer can hold
    /// records of several servers.
    /// </summary>
    [Message(185)]
    public sealed class GMOnePlayerDiamondQueryResult
    {
        [Always(1)] public int nServerID;
        [Field(2)] public string? strActionType;
        [Always(3)] public int nUseDiamond;
        [Always(4)] public int nGotDiamond;
        [Always(5)] public int nRemainDiamond;
        [Always(6)] public ulong nTime;
    }
}
