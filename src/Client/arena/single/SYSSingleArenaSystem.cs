namespace Client;

/// <summary>The single arena.</summary>
public class SYSSingleArenaSystem : Singleton<SYSSingleArenaSystem>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }

    public void OnSendChatMsg(string content) => Unfinished.Request();
    public void GetChatMsg(velmorprotocol.ChatMsg? msg) => Unfinished.Request();
    public int GetMySingleArenaLevel() => 0;
}
