namespace TVG;

/// <summary>Base of a framework class with one process-wide instance, made on first use and never dropped.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? _instance;

    public static T Instance() => _instance ??= new T();
}
