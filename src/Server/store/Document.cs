namespace Server;

/// <summary>
/// A player, a guild or the world itself: a set of parts, each of one class, loaded when first asked for
/// and saved as a row of its own. <see cref="PartShape"/> says which classes can be parts.
/// </summary>
internal sealed class Document(string key, Documents store)
{
    private readonly Dictionary<string, DocumentPart> _parts = [];

    public string Key => key;

    /// <summary>The part as it stands; what a turn changes in it is saved at the turn's end.</summary>
    public T Part<T>(Func<T>? start = null)
        where T : class, new()
    {
        var part = Find(PartName<T>.Name);
        var value = part.Get<T>() ?? part.Set(start?.Invoke() ?? new T());
        store.Use(part);
        return value;
    }

    /// <summary>The part, for reading only: spares the look for changes where many documents are walked through.</summary>
    public T Look<T>(Func<T>? start = null)
        where T : class, new() => Kept<T>() ?? start?.Invoke() ?? new T();

    /// <summary>The same; null where there is no such part yet.</summary>
    public T? Kept<T>()
        where T : class => Find(PartName<T>.Name).Get<T>();

    public void Remove<T>() => Remove(PartName<T>.Name);

    /// <summary>Removes all parts. Like any change it is undone with its turn.</summary>
    public void Delete()
    {
        foreach (var name in store.PartNames(key).Union(_parts.Keys).ToList())
        {
            Remove(name);
        }
    }

    public byte[]? Restore(string part, byte[] damaged, Func<byte[], bool> isWhole) =>
        store.Restore(key, part, damaged, isWhole);

    private void Remove(string name)
    {
        Find(name).Remove();
        store.Use(Find(name));
    }

    /// <summary>Worked out once: many documents are asked for a part when all players are walked through.</summary>
    private static class PartName<T>
    {
        public static readonly string Name = PartShape.NameOf(typeof(T));
    }

    private DocumentPart Find(string name)
    {
        if (!_parts.TryGetValue(name, out var part))
        {
            _parts.Add(name, part = new DocumentPart(this, name, store.Read(key, name)));
        }

        return part;
    }
}
