using Shared;

namespace velmorprotocol;

[Message(197)]
public sealed class ChatItem
{
    [Field(1)] public int iType;
    [Field(2)] public byte[]? item; // the attached object, itself a serialized protocol record
}
