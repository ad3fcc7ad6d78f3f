using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The server's answers to the character creation.</summary>
public class SYSOther : Singleton<SYSOther>
{
    private const string Unknown = "unknown";

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_InvalidName, OnEventInvalidName);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_CREATE_CHAR_RESULT, OnCharCreateResult);
    }

    public void Update()
    {
    }

    public void OnEventInvalidName() => SYSInfoSystem.ToastKey("InvalidName");

    public void OnCharCreateResult(int iMsgType, Stream kStream)
    {
        DebugEx.Log("OnCharCreateResult");
        var hub = SYSInfoSystem.Instance();
        SCCreateCharResult reply;
        try
        {
            reply = (SCCreateCharResult)NetReciever.Serializer.Deserialize(kStream, null, typeof(SCCreateCharResult));
        }
        catch (InvalidDataException)
        {
            DebugEx.LogWarning("SCCreateCharResult parse error");
            hub.SetCreateCharName("");
            return;
        }

        if (reply.result != 0)
        {
            SYSInfoSystem.ToastKey("PlayerNameExsit");
            hub.SetCreateCharName("");
            return;
        }

        var sdk = Game.Instance()!.GetSdk()!.Data;
        var active = new CSCharActive
        {
            strSdkUid = Or(sdk.SdkUId, Unknown),
            iPlayerId = PlayerData.Instance().GetPlayerID(),
            strSdkIpv4 = Or(sdk.SdkIpv4, "127.0.0.1"),
            strSdkUname = Or(sdk.SdkUname, Unknown),
            strIsNew = Or(sdk.SdkIsNewUser, Unknown),
        };
        Game.Instance()!.GetNetMsgSender()!.Send(active, ProtocolType.CS_CHAR_ACTIVE);
        DebugEx.Log("CS_CHAR_ACTIVE sent");
        hub.SubmitPlayerInfo(SYSInfoSystem.SdkGameEvent.Create, 0);
    }

    private static string Or(string text, string otherwise) => text.Length > 0 ? text : otherwise;
}
