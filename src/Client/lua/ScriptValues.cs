using System.Collections;
using System.Globalization;
using Engine;
using Lua;

namespace Client;

/// <summary>Small steps that the exported functions share.</summary>
internal static class ScriptValues
{
    /// <summary>Three numbers from a position on.</summary>
    public static System.Numerics.Vector3 Vector(this in LuaArguments a, int first) =>
        new(a.Float(first), a.Float(first + 1), a.Float(first + 2));

    /// <summary>Three results; none without a vector.</summary>
    public static int ReturnNumbers(this in LuaArguments a, System.Numerics.Vector3? vector) =>
        vector is { } v ? a.ReturnAll(v.X, v.Y, v.Z) : 0;

    /// <summary>One result; none without a value.</summary>
    public static int ReturnFound(this in LuaArguments a, object? value) => value is null ? 0 : a.Return(value);

    /// <summary>The value true, or no result.</summary>
    public static int ReturnTrue(this in LuaArguments a, bool holds) => holds ? a.Return(true) : 0;

    /// <summary>A new script table with the items at 1, 2, 3, ...</summary>
    public static int ReturnTable(this in LuaArguments a, IEnumerable items)
    {
        using var table = a.State.NewTable();
        var next = 1;
        foreach (var item in items)
        {
            table[next++] = item;
        }

        return a.Return(table);
    }

    /// <summary>Calls a function unless the scripts have released it.</summary>
    public static void CallLive(this LuaFunction? function, params ReadOnlySpan<object?> arguments)
    {
        if (function is { IsAlive: true })
        {
            function.Call(arguments);
        }
    }

    /// <summary>An argument as a class of the client wants it; a text is taken byte for byte where bytes are wanted.</summary>
    public static object? As(this in LuaArguments a, int position, Type type) =>
        type == typeof(byte[]) && !a.IsNil(position) ? a.Bytes(position) : To(a.Any(position), type);

    /// <summary>
    /// A script's value as a class of the client wants it:
    /// numbers of scripts are all doubles, and ties round to the even number.
    /// </summary>
    public static object? To(object? value, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return value is null || type.IsInstanceOfType(value) ? value
            : type.IsEnum ? Enum.ToObject(type, Convert.ToInt64(value, CultureInfo.InvariantCulture))
            : value is IConvertible ? Convert.ChangeType(value, type, CultureInfo.InvariantCulture)
            : throw new ArgumentException($"{type.Name} expected, got {value.GetType().Name}");
    }

    /// <summary>A table's keys and values as the fields of a web form.</summary>
    public static WebForm Form(LuaTable? fields)
    {
        var form = new WebForm();
        foreach (var (key, value) in fields?.Pairs() ?? [])
        {
            form.Add(string.Create(CultureInfo.InvariantCulture, $"{key}"),
                string.Create(CultureInfo.InvariantCulture, $"{value}"));
        }

        return form;
    }

    /// <summary>A component by the name of its class; a transform counts as one.</summary>
    public static EngineObject? Part(this SceneObject owner, string type) =>
        type == nameof(Transform) ? owner.Transform : owner.Get(type);
}
