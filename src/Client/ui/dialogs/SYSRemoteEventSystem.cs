using Shared;

namespace Client;

/// <summary>Shows the notices that the server sends, as a row of the notice table or as text keys.</summary>
public class SYSRemoteEventSystem : Singleton<SYSRemoteEventSystem>
{
    public void Init() => MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_PopMessageBox, OnPopMessageBox);

    private static void OnPopMessageBox()
    {
        if (PlayerData.Instance().GetGameEvent() is not { eventtype: (int)EGameEvent.GE_PopMessageBox } message)
        {
            return;
        }

        string text;
        if (message.intparam is [var id, ..])
        {
            if (CSVNotice.Instance().GetItem(id) is not { } notice)
            {
                DebugEx.LogError($"[CSVNotice] can not find [CSVNotice.Item] id:{id}");
                return;
            }

            text = notice.strNotice;
        }
        else if (message.strparam is { Count: > 0 } keys)
        {
            text = string.Concat(keys.Select(key => ConstString.Lan(key)));
        }
        else
        {
            return;
        }

        // This may be a refusal, after which the awaited answer doesn't come.
        SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        SYSInfoSystem.Toast(text);
        if (message.uintparam is [var refused, ..])
        {
            SYSMsgWaitSystem.Instance().TellRefusal((ProtocolType)refused);
        }
    }
}
