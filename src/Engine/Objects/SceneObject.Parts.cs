namespace Engine;

public sealed partial class SceneObject
{
    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach(ComponentType.Of(type).Make());

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of that class, base class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var part in Parts)
        {
            if (part is T found && !part.IsDestroyed)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The first component whose class or base class has that name, without its namespace.</summary>
    public Component? Get(string typeName)
    {
        foreach (var part in Parts)
        {
            for (var t = part.GetType(); t != typeof(Component) && t is not null && !part.IsDestroyed; t = t.BaseType)
            {
                if (t.Name == typeName)
                {
                    return part;
                }
            }
        }
        return null;
    }

    public T[] GetAll<T>() where T : class => [.. Parts.OfType<T>()];

    /// <summary>Looks at this object first, then depth first below it.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !ActiveInScene)
        {
            return null;
        }
        var found = Get<T>();
        for (var i = 0; i < Transform.ChildCount && found is null; i++)
        {
            found = Transform.Child(i).Owner.GetBelow<T>(inactiveToo);
        }
        return found;
    }

    public T[] GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactiveToo);
        return [.. found];
    }

    /// <summary>Looks at this object first, then at its ancestors.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var t = Transform; t is not null; t = t.Parent)
        {
            if (t.Owner.Get<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>
    /// Calls the method of that name on the components of this object.
    /// Nobody listening is no error; see <see cref="Messages"/>.
    /// </summary>
    public void SendHere(string message, object? arg = null)
    {
        for (var i = 0; i < Parts.Count; i++)
        {
            Messages.Deliver(Parts[i], message, arg);
        }
    }

    /// <summary>To this object and every ancestor.</summary>
    public void SendUp(string message, object? arg = null)
    {
        for (var t = Transform; t is not null; t = t.Parent)
        {
            t.Owner.SendHere(message, arg);
        }
    }

    /// <summary>To this object and all active ones below.</summary>
    public void SendDown(string message, object? arg = null)
    {
        if (!ActiveInScene)
        {
            return;
        }
        SendHere(message, arg);
        foreach (var child in Transform)
        {
            child.Owner.SendDown(message, arg);
        }
    }

    /// <summary>A clip's mark: calls the method of that name, and the mark hook of every component.</summary>
    internal void PassMark(string text)
    {
        SendHere(text);
        for (var i = 0; i < Parts.Count; i++)
        {
            Parts[i].PassMark(text);
        }
    }

    internal void Collect<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !ActiveInScene)
        {
            return;
        }
        foreach (var part in Parts)
        {
            if (part is T t && !part.IsDestroyed)
            {
                found.Add(t);
            }
        }
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.Child(i).Owner.Collect(found, inactiveToo);
        }
    }

    /// <summary>Adds without any hook: for a branch that is being built.</summary>
    internal void AttachSilently(Component part)
    {
        part.Owner = this;
        Parts.Add(part);
    }

    private Component Attach(Component part)
    {
        AttachSilently(part);
        // An object that still waits for its turn switches all its components then, in their order.
        if (Awake)
        {
            part.SwitchOn();
        }
        return part;
    }
}
