namespace Client;

/// <summary>One slot of the player data: the last object of its message and how often it changed.</summary>
public class DataInfo
{
    public int m_iDirtyFlag;
    public object? m_iDataObject;
    public Type? m_iDataType;
    public int m_iMsgType;
    public MessageDispatcher.MsgHandlerCBFunc? m_kMsgHandlerCBFunc;

    public void SetBaseInfo(int iMsgType, Type rDataType, MessageDispatcher.MsgHandlerCBFunc? Func)
    {
        m_iMsgType = iMsgType;
        m_iDataType = rDataType;
        m_kMsgHandlerCBFunc = Func;
    }
}
