namespace Workshop;

/// <summary>Finds the classes that fill a role in the build.</summary>
public static class Found
{
    public static List<T> All<T>() =>
    [
        .. from type in typeof(T).Assembly.GetTypes()
           where type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T))
           orderby type.Name
           select (T)Activator.CreateInstance(type)!,
    ];
}
