namespace Client;

/// <summary>A function of the running scripts.</summary>
public class LuaFunction
{
    public object?[]? Call(params object?[] args) => null;
}
