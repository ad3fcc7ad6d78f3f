namespace Client;

/// <summary>One slot of the player data: the last object of its message and how often it changed.</summary>
public class DataInfo
{
    public int m_iMsgType;
    public Type? m_kDataType;
    public object? m_kData;
    public int m_iDirtyFlag;
    public MessageDispatcher.MsgHandlerCBFunc? m_kCallback;
}
