using Engine;

namespace Client;

/// <summary>
/// The subscriptions behind the hub. A list is replaced as a whole,
/// so a running broadcast keeps the one it began with.
/// </summary>
public static partial class MessageHelper
{
    private static void Add(MessageName message, Delegate handler)
    {
        Delegate[] handlers = _messageTable.GetValueOrDefault(message, []);
        if (handlers.Length > 0 && handlers[0].GetType() != handler.GetType())
        {
            Complain($"Pre-Adding listener for message-{message} failed, since type should be {handlers[0].GetType().Name} but you gave {handler.GetType().Name}");
            return;
        }

        _messageTable[message] = [.. handlers, handler];
    }

    private static void Remove(MessageName message, Delegate handler)
    {
        if (!_messageTable.TryGetValue(message, out Delegate[]? handlers))
        {
            return;
        }

        if (handlers.Length == 0)
        {
            Complain($"Pre-Removing listener for message-{message} failed, since it is null!");
        }
        else if (handlers[0].GetType() != handler.GetType())
        {
            Complain($"Pre-Removing listener for message-{message} failed, since supported type is {handlers[0].GetType().Name} but you try to remove type {handler.GetType().Name}!");
        }
        else
        {
            _messageTable[message] = handlers = handlers.Without(handler);
        }

        if (handlers.Length == 0)
        {
            _messageTable.Remove(message);
        }
    }

    private static Delegate[] Listeners<THandler>(MessageName message)
    {
        if (!_messageTable.TryGetValue(message, out Delegate[]? handlers) || handlers.Length == 0)
        {
            return [];
        }

        if (handlers[0].GetType() != typeof(THandler))
        {
            Complain($"Broadcasting message-{message} failed, since handler type mis-match!");
            return [];
        }

        if (Array.Exists(handlers, _isGone))
        {
            _messageTable[message] = handlers = Array.FindAll(handlers, handler => !_isGone(handler));
        }

        return handlers;
    }

    // A screen that was destroyed without unsubscribing is dropped here.
    private static readonly Predicate<Delegate> _isGone = handler => handler.Target is EngineObject { IsDestroyed: true };

    private static void Complain(string text) => EngineLog.Write("[MessageHelper] " + text, "", LogKind.Exception);
}
