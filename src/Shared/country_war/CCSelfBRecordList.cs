using Shared;

namespace velmorprotocol;

[Message(392)]
public sealed class CCSelfBRecordList
{
    [Field(1)] public List<CCSelfBRecord>? battleList;
}
