using Shared;

namespace velmorprotocol;

[Message(153)]
public sealed class MailDataList
{
    [Field(1)] public List<MailData>? mail;
}
