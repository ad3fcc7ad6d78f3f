namespace Client;

/// <summary>Keeps one game-event handler registered until it is disposed.</summary>
public sealed class GameEventAttacher : IDisposable
{
    private int m_iEventType;
    private MessageDispatcher.GameEventFunc? m_EventFunc;

    public GameEventAttacher(int iEventType, MessageDispatcher.GameEventFunc Func)
    {
        if (iEventType >= 1)
        {
            m_iEventType = iEventType;
            m_EventFunc = Func;
            MessageDispatcher.Instance().RegeditEventFunc(iEventType, Func);
        }
    }

    public void Dispose()
    {
        MessageDispatcher.Instance().UnRegeditEventFunc(m_iEventType, m_EventFunc);
        m_iEventType = 0;
        m_EventFunc = null;
    }
}
