namespace Client;

/// <summary>
/// Hands received messages to the handlers of their id, and the server's game events to the handlers of their type.
/// A dispatch that runs goes on with the handlers it began with.
/// </summary>
public partial class MessageDispatcher
{
    public delegate void GameMsgFunc(int iMsgType, Stream kStream);

    public delegate void GameEventFunc();

    public delegate void MsgHandlerCBFunc();

    /// <summary>The handlers of one message id.</summary>
    public class MsgHandler
    {
        public GameMsgFunc[] m_kMsgHandlerFunc = [];

        public void HandlerMsg(int iMsgType, Stream kStream)
        {
            GameMsgFunc[] handlers = m_kMsgHandlerFunc;
            try
            {
                foreach (GameMsgFunc handler in handlers)
                {
                    handler(iMsgType, kStream);
                }
            }
            catch (Exception failure)
            {
                DebugEx.LogError($"HandlerMsg:{iMsgType} error:{failure}");
                DebugEx.LogError($"HandlerMsg:{iMsgType} error:{handlers[^1].Method}");
            }
        }
    }

    /// <summary>The handlers of one type of game event.</summary>
    public class EventHandler
    {
        public GameEventFunc[] m_kEventHandlerFunc = [];

        public void HandlerEvent()
        {
            foreach (GameEventFunc handler in m_kEventHandlerFunc)
            {
                handler();
            }
        }
    }

    private static readonly Dictionary<int, MsgHandler> ms_kMsgHashtable = [];
    private static readonly Dictionary<int, EventHandler> ms_kEventHashtable = [];
    private static MessageDispatcher? ms_kInstance;

    public static MessageDispatcher Instance() => ms_kInstance ??= new MessageDispatcher();

    /// <summary>Forgets every registration; the systems register again at the next boot.</summary>
    public static void Exit()
    {
        ms_kEventHashtable.Clear();
        ms_kMsgHashtable.Clear();
        ms_kInstance = null;
    }

    public void RegeditMsgFunc(int iMsgType, GameMsgFunc Func)
    {
        if (!ms_kMsgHashtable.TryGetValue(iMsgType, out MsgHandler? entry))
        {
            ms_kMsgHashtable[iMsgType] = entry = new MsgHandler();
        }

        entry.m_kMsgHandlerFunc = [.. entry.m_kMsgHandlerFunc, Func];
    }

    public void UnRegeditMsgFunc(int iMsgType, GameMsgFunc Func)
    {
        if (ms_kMsgHashtable.TryGetValue(iMsgType, out MsgHandler? entry))
        {
            entry.m_kMsgHandlerFunc = entry.m_kMsgHandlerFunc.Without(Func);
        }
    }

    public void ProcessMsg(int iMsgType, Stream kStream) =>
        ms_kMsgHashtable.GetValueOrDefault(iMsgType)?.HandlerMsg(iMsgType, kStream);

    public void RegeditEventFunc(int iEventType, GameEventFunc Func)
    {
        if (!ms_kEventHashtable.TryGetValue(iEventType, out EventHandler? entry))
        {
            ms_kEventHashtable[iEventType] = entry = new EventHandler();
        }

        entry.m_kEventHandlerFunc = [.. entry.m_kEventHandlerFunc, Func];
    }

    public void UnRegeditEventFunc(int iEventType, GameEventFunc? Func)
    {
        if (Func is not null && ms_kEventHashtable.TryGetValue(iEventType, out EventHandler? entry))
        {
            entry.m_kEventHandlerFunc = entry.m_kEventHandlerFunc.Without(Func);
        }
    }

    public void ProcessEvent(int iEventType) => ms_kEventHashtable.GetValueOrDefault(iEventType)?.HandlerEvent();
}
