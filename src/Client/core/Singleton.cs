namespace Client;

/// <summary>Base of a client system: one process-wide instance, made on first use and dropped on release.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? _instance;

    public static T Instance() => _instance ??= new T();

    public static void Release() => _instance = null;
}
