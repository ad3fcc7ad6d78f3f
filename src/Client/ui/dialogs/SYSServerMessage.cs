using Shared;

namespace Client;

/// <summary>Shows the prompts that the server sends by number.</summary>
public class SYSServerMessage
{
    public static SYSServerMessage? s_kInstance;

    private MessageDispatcher.GameEventFunc? m_FuncServerMsg;

    public static SYSServerMessage Instance() => s_kInstance ??= new SYSServerMessage();

    public void Init()
    {
        m_FuncServerMsg = OnReceiveServerMsg;
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_ServerPrompt, m_FuncServerMsg);
    }

    private static void OnReceiveServerMsg()
    {
        if (PlayerData.Instance().GetGameEvent() is { eventtype: (int)EGameEvent.GE_ServerPrompt, intparam: [var id, ..] }
            && CSVServerPrompt.Instance().GetItem(id) is { } prompt)
        {
            SYSInfoSystem.Toast(prompt.strDesc);
        }
    }
}
