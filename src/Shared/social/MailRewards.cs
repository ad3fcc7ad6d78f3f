using Shared;

namespace velmorprotocol;

[Message(154)]
public sealed class MailRewards
{
    [Always(1)] public uint mailID;
    [Always(2)] public int error;
    [Field(3)] public List<int>? index;
    [Field(4)] public OneMailAsset? mails;
}
