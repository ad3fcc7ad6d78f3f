using Shared;

namespace velmorprotocol;

[Message(149)]
public sealed class MailForm
{
    [Always(1)] public int iFormIndex;
    [Always(2)] public int iType;
    [Always(3)] public int iTextID;
    [Always(4)] public int iCount;
    [Field(5)] public byte[]? strTitle;
    [Field(6)] public byte[]? strText;
    [Field(7)] public byte[]? strFromName;
    [Field(8)] public List<OneAttachment>? attachments;
    [Field(9)] public string? scontent;
}
