using Shared;

namespace velmorprotocol;

[Message(151)]
public sealed class MailAssets
{
    [Field(1)] public List<OneMailAsset>? mails;
    [Field(2)] public bool isNewMailSvr;
}
