using Lua;

namespace Client;

/// <summary>A script object and its methods.</summary>
public sealed class ScriptAdapter(LuaTable scriptTable) : IDisposable
{
    private LuaTable? m_scriptTable = scriptTable;

    public LuaTable? GetLuaTable() => m_scriptTable;

    public LuaFunction? GetMethod(string name) => m_scriptTable is { IsAlive: true } table ? table[name] as LuaFunction : null;

    public object?[]? CallMethod(string name, params object?[] args) => GetMethod(name)?.Call(args);

    public void Dispose()
    {
        m_scriptTable?.Dispose();
        m_scriptTable = null;
    }
}
