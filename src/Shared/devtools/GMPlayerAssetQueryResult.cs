/*
 * Answers GMPlayerAssetQuery with a list of typed assets for the one player.
 */
using Shared;

namespace velmorprotocol;

[Message(188)]
public sealed class GMPlayerAssetQueryResult
{
    [Always(1)] public int nPlayerID;
    [Field(2)] public List<GMOnePlayerAsset>? kPlayerAssetList;

    /// <summary>
    /// Nested in the result, yet it has its own message number, 189 beside 188.
    /// </summary>
    [Message(189)]
    public sealed class GMOnePlayerAsset
    {
        [Always(1)] public int ePlayerAssetType;
        [Always(2)] public int nValue;
        [Field(3)] public string? strValue;
    }
}
