namespace Client;

/// <summary>
/// One-off events between client systems, scene objects and screens. A broadcast calls every handler at once, in the
/// order in which they subscribed. All handlers of a name have the same parameters.
/// </summary>
public static partial class MessageHelper
{
    private static readonly Dictionary<MessageName, Delegate[]> _messageTable = [];

    public static void AddListener(MessageName message, MessageHandler handler) => Add(message, handler);

    public static void AddListener<T>(MessageName message, MessageHandler<T> handler) => Add(message, handler);

    public static void AddListener<T1, T2>(MessageName message, MessageHandler<T1, T2> handler) => Add(message, handler);

    public static void AddListener<T1, T2, T3>(MessageName message, MessageHandler<T1, T2, T3> handler) => Add(message, handler);

    public static void AddListener<T1, T2, T3, T4>(MessageName message, MessageHandler<T1, T2, T3, T4> handler) =>
        Add(message, handler);

    public static void RemoveListener(MessageName message, MessageHandler handler) => Remove(message, handler);

    public static void RemoveListener<T>(MessageName message, MessageHandler<T> handler) => Remove(message, handler);

    public static void RemoveListener<T1, T2>(MessageName message, MessageHandler<T1, T2> handler) => Remove(message, handler);

    public static void RemoveListener<T1, T2, T3>(MessageName message, MessageHandler<T1, T2, T3> handler) =>
        Remove(message, handler);

    public static void RemoveListener<T1, T2, T3, T4>(MessageName message, MessageHandler<T1, T2, T3, T4> handler) =>
        Remove(message, handler);

    public static void Broadcast(MessageName message)
    {
        foreach (Delegate handler in Listeners<MessageHandler>(message))
        {
            ((MessageHandler)handler)();
        }
    }

    public static void Broadcast<T>(MessageName message, T arg)
    {
        foreach (Delegate handler in Listeners<MessageHandler<T>>(message))
        {
            ((MessageHandler<T>)handler)(arg);
        }
    }

    public static void Broadcast<T1, T2>(MessageName message, T1 arg1, T2 arg2)
    {
        foreach (Delegate handler in Listeners<MessageHandler<T1, T2>>(message))
        {
            ((MessageHandler<T1, T2>)handler)(arg1, arg2);
        }
    }

    public static void Broadcast<T1, T2, T3>(MessageName message, T1 arg1, T2 arg2, T3 arg3)
    {
        foreach (Delegate handler in Listeners<MessageHandler<T1, T2, T3>>(message))
        {
            ((MessageHandler<T1, T2, T3>)handler)(arg1, arg2, arg3);
        }
    }

    public static void Broadcast<T1, T2, T3, T4>(MessageName message, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        foreach (Delegate handler in Listeners<MessageHandler<T1, T2, T3, T4>>(message))
        {
            ((MessageHandler<T1, T2, T3, T4>)handler)(arg1, arg2, arg3, arg4);
        }
    }

    public static void Exit() => _messageTable.Clear();
}
