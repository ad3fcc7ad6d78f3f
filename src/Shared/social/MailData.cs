using Shared;

namespace velmorprotocol;

[Message(152)]
public sealed class MailData
{
    [Field(1)] public string? strMailGUID; // unique key of the mail
    [Field(2)] public uint iMailID;
    [Field(3)] public ulong ulSendTime; // server time of sending, in seconds
    [Field(4)] public int iFormIndex;
    [Field(5)] public int iReadFlag; // 0 = unread, 1 = read
    [Field(6)] public int iGainFlag; // bit i (i from 0) set = attachment i has been taken
    [Field(7)] public List<string>? strUltraParams; // arguments formatted into the mail text ({0}, {1}, ...)
    [Field(8)] public int iType; // mail type
    [Field(9)] public string? strTitle;
    [Field(10)] public string? strText;
    [Field(11)] public string? strFromName; // sender name
    [Field(12)] public List<OneAttachment>? attachments; // attachments, in display order
}
