using System.Buffers;
using System.Text;
using static Lua.Native;

namespace Lua;

/// <summary>Values between host and scripts.</summary>
public sealed unsafe partial class LuaState
{
    public LuaTable NewTable()
    {
        _ = Enter(2);
        lua_createtable(_current, 0, 0);
        return new LuaTable(this, luaL_ref(_current, Registry));
    }

    /// <summary>The table of global names.</summary>
    public LuaTable GlobalTable()
    {
        _ = Enter(2);
        lua_pushvalue(_current, Globals);
        return new LuaTable(this, luaL_ref(_current, Registry));
    }

    internal static string TypeName(LuaType type) => type switch
    {
        LuaType.None => "no value",
        LuaType.Nil => "nil",
        LuaType.Boolean => "boolean",
        LuaType.Number => "number",
        LuaType.String => "string",
        LuaType.Table => "table",
        LuaType.Function => "function",
        LuaType.Thread => "thread",
        _ => "userdata",
    };

    internal static string ReadString(nint thread, int index)
    {
        nuint length;
        var text = lua_tolstring(thread, index, &length);
        return text == null ? "" : Encoding.UTF8.GetString(text, (int)length);
    }

    internal static byte[] ReadBytes(nint thread, int index)
    {
        nuint length;
        var text = lua_tolstring(thread, index, &length);
        return text == null ? [] : new ReadOnlySpan<byte>(text, (int)length).ToArray();
    }

    internal object? GetField(LuaTable table, object key)
    {
        var top = Enter(6);
        PushHeld(table);
        Push(_current, key);
        lua_rawget(_current, -2);
        if (lua_type(_current, -1) != LuaType.Nil || lua_getmetatable(_current, top + 1) == 0)
        {
            var value = Read(_current, -1);
            lua_settop(_current, top);
            return value;
        }

        // A metatable may run script code.
        lua_settop(_current, top);
        return Call(_readField, [table, key]) is [var found, ..] ? found : null;
    }

    internal void SetField(LuaTable table, object key, object? value) => _ = Call(_writeField, [table, key, value]);

    internal int Length(LuaTable table)
    {
        var top = Enter(2);
        PushHeld(table);
        var length = (int)lua_objlen(_current, -1);
        lua_settop(_current, top);
        return length;
    }

    internal List<KeyValuePair<object, object?>> Pairs(LuaTable table)
    {
        var top = Enter(6);
        var pairs = new List<KeyValuePair<object, object?>>();
        PushHeld(table);
        lua_pushnil(_current);
        while (lua_next(_current, top + 1) != 0)
        {
            pairs.Add(new(Read(_current, -2)!, Read(_current, -1)));
            lua_settop(_current, -2);
        }

        lua_settop(_current, top);
        return pairs;
    }

    internal void Push(nint thread, object? value)
    {
        switch (value)
        {
            case null:
                lua_pushnil(thread);
                break;
            case double number:
                lua_pushnumber(thread, number);
                break;
            case int number:
                lua_pushnumber(thread, number);
                break;
            case bool flag:
                lua_pushboolean(thread, flag ? 1 : 0);
                break;
            case string text:
                PushText(thread, text);
                break;
            case float or long or uint or ulong or short or ushort or byte or sbyte or Enum:
                lua_pushnumber(thread, Convert.ToDouble(value, null));
                break;
            case byte[] bytes:
                PushBytes(thread, bytes);
                break;
            case LuaReference reference when reference.Owner == this && reference.IsAlive:
                lua_rawgeti(thread, Registry, reference.Reference);
                break;
            case LuaReference:
                lua_pushnil(thread);
                break;
            case AsObject kept:
                PushHostObject(thread, kept.Value);
                break;
            case var ended when HasEnded(ended):
                lua_pushnil(thread);
                break;
            default:
                PushHostObject(thread, value);
                break;
        }
    }

    internal object? Read(nint thread, int index)
    {
        switch (lua_type(thread, index))
        {
            case LuaType.Number:
                return lua_tonumber(thread, index);
            case LuaType.Boolean:
                return lua_toboolean(thread, index) != 0;
            case LuaType.String:
                return ReadString(thread, index);
            case LuaType.Table:
                lua_pushvalue(thread, index);
                return new LuaTable(this, luaL_ref(thread, Registry));
            case LuaType.Function:
                lua_pushvalue(thread, index);
                return new LuaFunction(this, luaL_ref(thread, Registry));
            case LuaType.Userdata:
                return ReadHostObject(thread, index);
            default:
                return null;
        }
    }

    private static void PushText(nint thread, string text)
    {
        const int small = 512;
        var most = Encoding.UTF8.GetMaxByteCount(text.Length);
        var rented = most <= small ? null : ArrayPool<byte>.Shared.Rent(most);
        Span<byte> bytes = rented ?? stackalloc byte[small];
        PushBytes(thread, bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
        if (rented is not null)
        {
            ArrayPool<byte>.Shared.Return(rented);
        }
    }

    private static void PushBytes(nint thread, ReadOnlySpan<byte> bytes)
    {
        byte nothing = 0;
        fixed (byte* text = bytes)
        {
            lua_pushlstring(thread, text == null ? &nothing : text, (nuint)bytes.Length);
        }
    }
}
