namespace Client;

/// <summary>What scripts reach of the client without an object.</summary>
public static class LuaStatic
{
    /// <summary>Looks through the client's own types, then through everything loaded.</summary>
    public static Type? GetType(string name) =>
        Type.GetType("Client." + name) ?? Type.GetType(name)
        ?? AppDomain.CurrentDomain.GetAssemblies().Select(a => a.GetType(name)).FirstOrDefault(static t => t is not null);
}
