using Shared;

namespace velmorprotocol;

[Message(150)]
public sealed class OneMailAsset
{
    [Always(1)] public uint iMailID;
    [Always(2)] public uint iToPlayerID;
    [Always(3)] public uint iFromPlayerID;
    [Always(4)] public ulong ulSendTime;
    [Always(5)] public int iFormIndex;
    [Always(6)] public int iExtraInfo;
    [Always(7)] public int iReadFlag;
    [Always(8)] public int iGainFlag;
    [Field(9)] public byte[]? sContent;
    [Field(10)] public MailForm? mailForm;
}
