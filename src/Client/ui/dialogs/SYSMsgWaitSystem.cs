using Engine;
using Shared;

namespace Client;

/// <summary>Puts up the wait screen, which keeps the player from pressing again until the server has answered.</summary>
public class SYSMsgWaitSystem : Singleton<SYSMsgWaitSystem>
{
    private const string m_strBafflePrefab = "ForceBuildIn/UI_BAFFLE_Prefab";

    /// <summary>For how many frames a wait screen that is up keeps further ones away.</summary>
    private const int GuardFrames = 150;

    private readonly Dictionary<ProtocolType, Action> _refused = [];
    private bool m_bShow;
    private int m_iFrameCount;

    /// <summary>Until the message arrives.</summary>
    public void DisableScreenWaitForMsg(int iMsgType, float fOpenDelay, float fCloseDelay) =>
        Wait(baffle => baffle.DestroyByMsg(iMsgType, fOpenDelay, fCloseDelay), $"{nameof(DisableScreenWaitForMsg)}:{iMsgType}");

    /// <summary>Until a game event of the type arrives.</summary>
    public void DisableScreenWaitForEvent(int iEventType, float fOpenDelay, float fCloseDelay) =>
        Wait(baffle => baffle.DestroyByEvent(iEventType, fOpenDelay, fCloseDelay),
            $"{nameof(DisableScreenWaitForEvent)}:{iEventType}");

    /// <summary>Until a game event of the type arrives that has the value at that place; 0 takes any value.</summary>
    public void DisableScreenWaitForGameEvent(int iEventType, float fOpenDelay, float fCloseDelay, int nValueIndex, int nValue) =>
        Wait(baffle => baffle.DestroyByGameEvent(iEventType, fOpenDelay, fCloseDelay, nValueIndex, nValue),
            $"{nameof(DisableScreenWaitForGameEvent)}:{iEventType}");

    public void DisableScreenWaitForMsgOrEvent(int iMsgType, int iEventType, float fOpenDelay, float fCloseDelay) =>
        Wait(baffle => baffle.DestroyByMsgOrEvent(iMsgType, iEventType, fOpenDelay, fCloseDelay),
            $"{nameof(DisableScreenWaitForMsgOrEvent)}:{iMsgType} {iEventType}");

    public void DisableScreenWaitFor2Msg(int iMsgType1, int iMsgType2, float fOpenDelay, float fCloseDelay) =>
        Wait(baffle => baffle.DestroyBy2Msg(iMsgType1, iMsgType2, fOpenDelay, fCloseDelay),
            $"{nameof(DisableScreenWaitFor2Msg)}:{iMsgType1} {iMsgType2}");

    public bool CanShow() => !m_bShow || FrameTime.FrameCount - m_iFrameCount >= GuardFrames;

    public void SetShowFlag(bool bFlag) => (m_bShow, m_iFrameCount) = (bFlag, FrameTime.FrameCount);

    /// <summary>Ends every wait that is up: after a while a second one may lie over the first.</summary>
    public void DestroyOpenedBaffle() => Array.ForEach(Scenes.All<UIBaffle>(), static wait => wait.DestroyNow());

    /// <summary>Of several requests of one kind, only the newest is told of a refusal.</summary>
    public void WhenRefused(ProtocolType request, Action? refused)
    {
        if (refused is null)
        {
            _refused.Remove(request);
        }
        else
        {
            _refused[request] = refused;
        }
    }

    public void TellRefusal(ProtocolType request) => _refused.GetValueOrDefault(request)?.Invoke();

    private void Wait(Action<UIBaffle> arm, string log)
    {
        if (!CanShow() || TVG.ResourceMgr.SyncLoadResource(m_strBafflePrefab, true, false)?.Get<UIBaffle>() is not { } baffle)
        {
            return;
        }

        arm(baffle);
        SetShowFlag(true);
        DebugEx.Log(log);
    }
}
