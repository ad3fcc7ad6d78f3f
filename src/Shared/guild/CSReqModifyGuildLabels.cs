using Shared;

namespace velmorprotocol;

[Message(241)]
public sealed class CSReqModifyGuildLabels
{
    [Field(1)] public List<uint>? new_labels; // exactly two elements
}
