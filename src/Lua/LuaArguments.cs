using System.Globalization;
using static Lua.Native;

namespace Lua;

/// <summary>
/// A function that scripts can call: it reads its arguments by position,
/// returns its results and gives their number.
/// </summary>
public delegate int HostFunction(in LuaArguments arguments);

/// <summary>What an exported function was called with, and the way to return results. Positions count from 1.</summary>
public readonly ref struct LuaArguments
{
    private readonly nint _thread;

    internal LuaArguments(LuaState state, nint thread)
    {
        State = state;
        _thread = thread;
    }

    public LuaState State { get; }

    public int Count => lua_gettop(_thread);

    public bool IsNil(int position) => lua_type(_thread, position) <= LuaType.Nil;

    public double Number(int position) =>
        Is(position, LuaType.Number) ? lua_tonumber(_thread, position)
        : Any(position) is Enum member ? ToNumber(member)
        : throw Wrong(position, "number");

    public float Float(int position) => (float)Number(position);

    public int Int(int position) => unchecked((int)(long)Number(position));

    public long Long(int position) => (long)Number(position);

    public bool Bool(int position) =>
        Is(position, LuaType.Boolean) ? lua_toboolean(_thread, position) != 0 : throw Wrong(position, "boolean");

    /// <summary>A text; a number is taken as its text.</summary>
    public string String(int position) =>
        Is(position, LuaType.String) || Is(position, LuaType.Number)
            ? LuaState.ReadString(_thread, position)
            : throw Wrong(position, "string");

    /// <summary>A text, or null for nil.</summary>
    public string? Text(int position) => IsNil(position) ? null : String(position);

    /// <summary>The bytes of a text as the script holds them.</summary>
    public byte[] Bytes(int position) =>
        Is(position, LuaType.String) ? LuaState.ReadBytes(_thread, position) : throw Wrong(position, "string");

    /// <summary>A script function, or null for nil.</summary>
    public LuaFunction? Function(int position) =>
        IsNil(position) ? null
        : Is(position, LuaType.Function) ? (LuaFunction)State.Read(_thread, position)!
        : throw Wrong(position, "function");

    public LuaTable Table(int position) =>
        Is(position, LuaType.Table) ? (LuaTable)State.Read(_thread, position)! : throw Wrong(position, "table");

    /// <summary>A host object of a kind, or null for nil and for objects that have ended.</summary>
    public T? Find<T>(int position) where T : class => Any(position) switch
    {
        null => null,
        T found => found,
        _ => throw Wrong(position, typeof(T).Name),
    };

    /// <summary>A host object that has to be there.</summary>
    public T Get<T>(int position) where T : class => Find<T>(position) ?? throw Wrong(position, typeof(T).Name);

    public int Int(int position, int otherwise) => IsNil(position) ? otherwise : Int(position);

    public float Float(int position, float otherwise) => IsNil(position) ? otherwise : Float(position);

    public bool Bool(int position, bool otherwise) => IsNil(position) ? otherwise : Bool(position);

    /// <summary>Any value in its nearest host form: double, bool, string, table, function, host object or null.</summary>
    public object? Any(int position) => State.Read(_thread, position);

    /// <summary>Every value from a position on, or null when fewer were passed.</summary>
    public List<object?>? popArgs(int first)
    {
        var count = Count;
        if (count < first)
        {
            return null;
        }

        var rest = new List<object?>(count - first + 1);
        for (var i = first; i <= count; i++)
        {
            rest.Add(State.Read(_thread, i));
        }

        return rest;
    }

    public int Return(double value)
    {
        lua_pushnumber(_thread, value);
        return 1;
    }

    public int Return(bool value)
    {
        lua_pushboolean(_thread, value ? 1 : 0);
        return 1;
    }

    public int Return(object? value)
    {
        Room(4);
        State.Push(_thread, value);
        return 1;
    }

    public int ReturnAll(params ReadOnlySpan<object?> values)
    {
        Room(values.Length + 4);
        foreach (var value in values)
        {
            State.Push(_thread, value);
        }

        return values.Length;
    }

    private static double ToNumber(Enum member) => Convert.ToDouble(member, CultureInfo.InvariantCulture);

    private static ArgumentException Wrong(int position, string wanted, LuaType got) =>
        new($"argument {position}: {wanted} expected, got {LuaState.TypeName(got)}");

    private bool Is(int position, LuaType type) => lua_type(_thread, position) == type;

    private ArgumentException Wrong(int position, string wanted) => Wrong(position, wanted, lua_type(_thread, position));

    /// <summary>Whether that many results can be returned.</summary>
    public bool HasRoom(int results) => lua_checkstack(_thread, results + 4) != 0;

    private void Room(int extra)
    {
        if (!HasRoom(extra))
        {
            throw new InvalidOperationException("Lua stack overflow");
        }
    }
}
