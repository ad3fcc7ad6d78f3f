using Shared;

namespace velmorprotocol;

[Message(242)]
public sealed class SCModifyGuildLabels
{
    [Field(1)] public List<uint>? new_labels; // the flag now in force (icon type, border colour type)
}
