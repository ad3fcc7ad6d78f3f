namespace Client;

/// <summary>Blocks the screen until a reply has come or its time is over.</summary>
public class SYSMsgWaitSystem : Singleton<SYSMsgWaitSystem>
{
    public void DisableScreenWaitForMsg(int iMsgType, float fOpenDelay, float fCloseDelay) => Unfinished.Request();
    public void DisableScreenWaitForEvent(int iEventType, float fOpenDelay, float fCloseDelay) => Unfinished.Request();
    public void DisableScreenWaitForGameEvent(int iEventType, float fOpenDelay, float fCloseDelay, int nValueIndex, int nValue) => Unfinished.Request();
    public void DestroyOpenedBaffle() => Unfinished.Request();
}
