using Shared;

namespace Client;

/// <summary>Notices of the server's staff.</summary>
public class SYSNoticeSystem : Singleton<SYSNoticeSystem>
{
    public void Init() => MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Notice, OnNotice);

    public void OnNotice()
    {
        if (PlayerData.Instance().GetGameEvent() is { strparam: [var text, ..] })
        {
            UIManager.Instance().ShowNoticeUI(text, 0);
        }
    }
}
