using Shared;

namespace velmorprotocol;

[Message(454)]
public sealed class Item
{
    [Field(1)] public int iGuid; // item guid
    [Field(2)] public int iCsvId; // table id
    [Field(3)] public List<ValueGroupInfo>? kAttr;
    [Field(4)] public bool bLocked;
}
