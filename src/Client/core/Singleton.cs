using Shared;

namespace Client;

/// <summary>Base of a client system: one process-wide instance, made on first use and dropped on release.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? _instance;

    public static T Instance() => _instance ??= new T();

    public static void Release() => _instance = null;

    protected static void Listen<TRecord>(ProtocolType id, Action<TRecord> hear) where TRecord : class => Wire.Listen(id, hear);

    /// <inheritdoc cref="Wire.Send"/>
    protected static void Send(object? record, ProtocolType id, Action? refused = null) => Wire.Send(record, id, refused);

    /// <inheritdoc cref="Wire.Ask"/>
    protected static void Ask(object? record, ProtocolType id, ProtocolType answer, Action? refused = null) =>
        Wire.Ask(record, id, answer, refused: refused);
}
