/*
 * Asks for one player's assets, with the asset types given as plain integers.
 */
using Shared;

namespace velmorprotocol;

[Message(187)]
public sealed class GMPlayerAssetQuery
{
    [Always(1)] public int nPlayerID;
    [Field(2)] public List<int>? kAssetTypeList;
}
