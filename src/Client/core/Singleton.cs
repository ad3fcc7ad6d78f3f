using Shared;

namespace Client;

/// <summary>Base of a client system: one process-wide instance, made on first use and dropped on release.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? _instance;

    public static T Instance() => _instance ??= new T();

    public static void Release() => _instance = null;

    protected static void Listen<TRecord>(ProtocolType id, Action<TRecord> hear) where TRecord : class => Wire.Listen(id, hear);

    protected static void Send(object? record, ProtocolType id) => Wire.Send(record, id);

    /// <inheritdoc cref="Wire.Ask"/>
    protected static void Ask(object? record, ProtocolType id, ProtocolType answer) => Wire.Ask(record, id, answer);
}
