using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The wait screen: catches touches after a moment, shows its picture after a longer one,
/// and goes when what it waits for arrives.
/// </summary>
public class UIBaffle : Component
{
    [Layout(Optional = true)] public SceneObject? m_kBtn;
    [Layout] public SceneObject m_kObjShow;
    [Layout] public UIPicture m_kTexWaiting;
    [Layout] public float m_fDelayShowObjTime = 3;

    private int m_iMsgType;
    private int m_iMsgType2;
    private int m_iEventType;
    private int m_iGameEventType;
    private int m_iValueIndex;
    private int m_iValue;

    public void DestroyByMsg(int iMsgType, float fOpenDelay, float fCloseDelay)
    {
        WaitForMsg(m_iMsgType = iMsgType);
        Arm(fOpenDelay, fCloseDelay);
    }

    public void DestroyByEvent(int iEventType, float fOpenDelay, float fCloseDelay)
    {
        WaitForEvent(m_iEventType = iEventType, OnEvent);
        Arm(fOpenDelay, fCloseDelay);
    }

    public void DestroyByGameEvent(int iEventType, float fOpenDelay, float fCloseDelay, int nValueIndex, int nValue)
    {
        (m_iValueIndex, m_iValue) = (nValueIndex, nValue);
        WaitForEvent(m_iGameEventType = iEventType, OnGameEvent);
        Arm(fOpenDelay, fCloseDelay);
    }

    public void DestroyByMsgOrEvent(int iMsgType, int iEventType, float fOpenDelay, float fCloseDelay)
    {
        WaitForMsg(m_iMsgType = iMsgType);
        WaitForEvent(m_iEventType = iEventType, OnEvent);
        Arm(fOpenDelay, fCloseDelay);
    }

    public void DestroyBy2Msg(int iMsgType1, int iMsgType2, float fOpenDelay, float fCloseDelay)
    {
        WaitForMsg(m_iMsgType = iMsgType1);
        WaitForMsg(m_iMsgType2 = iMsgType2);
        Arm(fOpenDelay, fCloseDelay);
    }

    public void DestroyNow()
    {
        CancelCalls();
        close();
    }

    protected override void OnCreated()
    {
        if (RenderUtility.LoadUITextureColored(m_kTexWaiting, "ForceBuildIn/Lan/bg_Waiting_Tex", true))
        {
            m_kTexWaiting.TakeOwnSize();
        }

        m_kObjShow.OrNull()?.SetActive(false);
        CallLater(nameof(ShowObject), m_fDelayShowObjTime);
    }

    protected override void OnDestroyed()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.UnRegeditEventFunc(m_iEventType, OnEvent);
        dispatcher.UnRegeditMsgFunc(m_iMsgType, OnMsg);
        dispatcher.UnRegeditEventFunc(m_iGameEventType, OnGameEvent);
        dispatcher.UnRegeditMsgFunc(m_iMsgType2, OnMsg);
        CancelCalls();
        SYSMsgWaitSystem.Instance().SetShowFlag(false);
    }

    protected void ShowObject() => m_kObjShow.OrNull()?.SetActive(true);

    protected void activeBtn() => m_kBtn.OrNull()?.SetActive(true);

    protected void close()
    {
        Scenes.Destroy(Owner);
        SYSMsgWaitSystem.Instance().SetShowFlag(false);
    }

    private void WaitForMsg(int iMsgType) => MessageDispatcher.Instance().RegeditMsgFunc(iMsgType, OnMsg);

    private static void WaitForEvent(int iEventType, MessageDispatcher.GameEventFunc handler) =>
        MessageDispatcher.Instance().RegeditEventFunc(iEventType, handler);

    private void Arm(float fOpenDelay, float fCloseDelay)
    {
        m_kBtn.OrNull()?.SetActive(false);
        CallLater(nameof(activeBtn), fOpenDelay);
        CallLater(nameof(close), fCloseDelay);
    }

    private void OnMsg(int iMsgType, Stream kStream)
    {
        MessageDispatcher.Instance().UnRegeditMsgFunc(m_iMsgType, OnMsg);
        DestroyNow();
    }

    private void OnEvent()
    {
        MessageDispatcher.Instance().UnRegeditEventFunc(m_iEventType, OnEvent);
        DestroyNow();
    }

    private void OnGameEvent()
    {
        var values = PlayerData.Instance().GetGameEvent()?.intparam;
        if (values is null || m_iValueIndex < 0 || m_iValueIndex >= values.Count
            || (m_iValue != 0 && values[m_iValueIndex] != m_iValue))
        {
            return;
        }

        MessageDispatcher.Instance().UnRegeditEventFunc(m_iGameEventType, OnGameEvent);
        DestroyNow();
    }
}
