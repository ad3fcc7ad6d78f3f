using Engine;
using Shared;

namespace Client;

/// <summary>Listeners of a component, which end when it is destroyed. They also hear while it is hidden.</summary>
public static class OwnedListeners
{
    /// <summary>A message of the server.</summary>
    public static void Listen<TRecord>(this Component owner, ProtocolType id, Action<TRecord> hear) where TRecord : class =>
        ListenToMessage(owner, id, Wire.Reading(hear));

    /// <summary>A message of the server whose body doesn't matter.</summary>
    public static void Listen(this Component owner, ProtocolType id, Action hear) => ListenToMessage(owner, id, (_, _) => hear());

    /// <summary>A game event of the server.</summary>
    public static void ListenToEvent(this Component owner, int eventType, MessageDispatcher.GameEventFunc hear) =>
        owner.WhenDestroyed(new GameEventAttacher(eventType, hear).Dispose);

    /// <summary>A broadcast within the client.</summary>
    public static void Listen(this Component owner, MessageName name, MessageHandler hear)
    {
        MessageHelper.AddListener(name, hear);
        owner.WhenDestroyed(() => MessageHelper.RemoveListener(name, hear));
    }

    public static void Listen<T>(this Component owner, MessageName name, MessageHandler<T> hear)
    {
        MessageHelper.AddListener(name, hear);
        owner.WhenDestroyed(() => MessageHelper.RemoveListener(name, hear));
    }

    public static void Listen<T1, T2>(this Component owner, MessageName name, MessageHandler<T1, T2> hear)
    {
        MessageHelper.AddListener(name, hear);
        owner.WhenDestroyed(() => MessageHelper.RemoveListener(name, hear));
    }

    public static void Listen<T1, T2, T3>(this Component owner, MessageName name, MessageHandler<T1, T2, T3> hear)
    {
        MessageHelper.AddListener(name, hear);
        owner.WhenDestroyed(() => MessageHelper.RemoveListener(name, hear));
    }

    public static void Listen<T1, T2, T3, T4>(this Component owner, MessageName name, MessageHandler<T1, T2, T3, T4> hear)
    {
        MessageHelper.AddListener(name, hear);
        owner.WhenDestroyed(() => MessageHelper.RemoveListener(name, hear));
    }

    private static void ListenToMessage(Component owner, ProtocolType id, MessageDispatcher.GameMsgFunc hear)
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)id, hear);
        owner.WhenDestroyed(() => MessageDispatcher.Instance().UnRegeditMsgFunc((int)id, hear));
    }
}
