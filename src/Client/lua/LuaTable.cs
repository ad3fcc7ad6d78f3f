namespace Client;

/// <summary>A table of the running scripts.</summary>
public class LuaTable
{
    public object? this[object key] => null;
}
