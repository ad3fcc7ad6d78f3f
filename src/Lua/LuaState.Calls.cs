using System.Text;
using static Lua.Native;

namespace Lua;

/// <summary>Compiling and running scripts.</summary>
public sealed unsafe partial class LuaState
{
    private const byte PrecompiledMark = 0x1B;

    /// <summary>Compiles a script text; its global names are looked up in the environment when one is given.</summary>
    /// <exception cref="LuaException">It doesn't compile.</exception>
    public LuaFunction Compile(ReadOnlySpan<byte> source, string name, LuaTable? environment = null)
    {
        var top = Enter(4);
        PushChunk(source, name);
        if (environment is not null)
        {
            PushHeld(environment);
            _ = lua_setfenv(_current, -2);
        }

        var function = new LuaFunction(this, luaL_ref(_current, Registry));
        lua_settop(_current, top);
        return function;
    }

    /// <summary>Runs a function whose failure the caller handles.</summary>
    /// <exception cref="LuaException">It ended in an error.</exception>
    public object?[] Invoke(LuaFunction function, params ReadOnlySpan<object?> arguments)
    {
        var top = Begin(function, arguments);
        try
        {
            var status = lua_pcall(_current, arguments.Length, AllResults, top + 1);
            return status == 0 ? Results(top + 1) : throw new LuaException(ErrorText(status));
        }
        finally
        {
            lua_settop(_current, top);
        }
    }

    internal object?[]? Call(LuaFunction function, ReadOnlySpan<object?> arguments)
    {
        if (!function.IsAlive)
        {
            LogError("call of a released Lua function");
            return null;
        }

        if (lua_checkstack(_current, arguments.Length + 10) == 0)
        {
            LogError("Lua stack overflow");
            return null;
        }

        return DoCall(Begin(function, arguments), arguments.Length);
    }

    internal bool Tick(LuaFunction function, double a, double b, double c, double d)
    {
        if (!function.IsAlive)
        {
            return false;
        }

        var top = Begin(function, []);
        lua_pushnumber(_current, a);
        lua_pushnumber(_current, b);
        lua_pushnumber(_current, c);
        lua_pushnumber(_current, d);
        var status = lua_pcall(_current, 4, 0, top + 1);
        if (status != 0)
        {
            Fail(status);
        }

        lua_settop(_current, top);
        return status == 0;
    }

    // Leaves handler, function and arguments on the stack, and gives the height before them.
    private int Begin(LuaFunction function, ReadOnlySpan<object?> arguments)
    {
        var top = Enter(arguments.Length);
        lua_rawgeti(_current, Registry, cs_errorReport.Reference);
        lua_rawgeti(_current, Registry, function.Reference);
        foreach (var argument in arguments)
        {
            Push(_current, argument);
        }

        return top;
    }

    private object?[]? DoCall(int top, int arguments)
    {
        var status = lua_pcall(_current, arguments, AllResults, top + 1);
        try
        {
            if (status == 0)
            {
                return Results(top + 1);
            }

            Fail(status);
            return null;
        }
        finally
        {
            lua_settop(_current, top);
        }
    }

    private void Fail(int status)
    {
        var text = ErrorText(status);
        LogError("DoCall error:" + text);
        CallFailed?.Invoke(text);
    }

    private string ErrorText(int status) =>
        lua_type(_current, -1) == LuaType.String ? ReadString(_current, -1) : "Unknown Lua Error:" + status;

    private object?[] Results(int below)
    {
        var count = lua_gettop(_current) - below;
        if (count == 0)
        {
            return [];
        }

        if (lua_checkstack(_current, 4) == 0)
        {
            throw new InvalidOperationException("Lua stack overflow");
        }

        var results = new object?[count];
        for (var i = 0; i < count; i++)
        {
            results[i] = Read(_current, below + 1 + i);
        }

        return results;
    }

    private void PushChunk(ReadOnlySpan<byte> source, string name)
    {
        // A prepared binary chunk can break out of Lua; only texts are scripts here.
        if (source is [PrecompiledMark, ..])
        {
            throw new LuaException(name + ": precompiled chunks are refused");
        }

        var nameBytes = new byte[Encoding.UTF8.GetByteCount(name) + 1];
        _ = Encoding.UTF8.GetBytes(name, nameBytes);
        byte nothing = 0;
        fixed (byte* text = source, chunk = nameBytes)
        {
            if (luaL_loadbuffer(_current, text == null ? &nothing : text, (nuint)source.Length, chunk) == 0)
            {
                return;
            }
        }

        var message = ReadString(_current, -1);
        lua_settop(_current, -2);
        throw new LuaException(message);
    }

    // For the start, before there is an error handler.
    private object?[] RunUnhandled(ReadOnlySpan<byte> source, string name)
    {
        PushChunk(source, name);
        if (lua_pcall(_current, 0, AllResults, 0) != 0)
        {
            throw new LuaException(ReadString(_current, -1));
        }

        var results = Results(0);
        lua_settop(_current, 0);
        return results;
    }
}
