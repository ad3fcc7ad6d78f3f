namespace Workshop;

/// <summary>Finds the classes that fill a role in the build.</summary>
public static class Found
{
    public static List<T> All<T>() => [.. Makers<T>().Select(static make => make())];

    /// <summary>For classes whose constructors may fail to read what they need.</summary>
    public static IEnumerable<Func<T>> Makers<T>() =>
        from type in typeof(T).Assembly.GetTypes()
        where type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T))
        orderby type.Name
        select (Func<T>)(() => (T)Activator.CreateInstance(type)!);
}
