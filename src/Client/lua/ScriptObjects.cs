using System.Collections;
using System.Numerics;
using System.Reflection;
using Engine;
using Lua;

namespace Client;

/// <summary>
/// What scripts can do with the client's objects: read and write the fields of plain data (message records, table rows, rewards,
/// vectors), read lists from 1 on and ask for their length. Of scene objects and components they get no fields, only the few
/// calls named here.
/// </summary>
internal static class ScriptObjects
{
    private const BindingFlags Members = BindingFlags.Public | BindingFlags.Instance;

    private static readonly HashSet<Assembly> _ownAssemblies = [typeof(ScriptObjects).Assembly, typeof(Shared.CSVReader).Assembly];
    private static readonly Dictionary<(Type, string), MemberInfo?> _members = [];

    public static void Open(LuaState state)
    {
        state.HasEnded = static value => value is EngineObject { IsDestroyed: true };

        var calls = state.NewTable();
        state.Register(calls, nameof(UIScript.WaitForLua), static (in a) => a.Return(a.Get<UIScript>(1).WaitForLua(a.Float(2), a.Function(3))));
        state.Register(calls, nameof(UIScript.StepForLua), static (in a) => a.Return(a.Get<UIScript>(1).StepForLua(a.Int(2), a.Function(3))));
        state.Register(calls, nameof(UIScript.StopCoroutineForLua), static (in a) => Done(a.Get<UIScript>(1).StopCoroutineForLua, a.Int(2)));
        state.Register(calls, nameof(UIScript.Refresh), static (in a) => Done(a.Get<UIScript>(1).Refresh));
        state.Register(calls, nameof(UIScript.Init), static (in a) => Done(a.Get<UIScript>(1).Init));
        state.Register(calls, nameof(UIScript.ForceDispose), static (in a) => Done(a.Get<UIScript>(1).ForceDispose));
        state.Register(calls, nameof(UIScript.GetScript), static (in a) => a.Return(a.Get<UIScript>(1).GetScript()));
        state.Register(calls, nameof(UIScript.UpdateParams), static (in a) => Done(a.Get<UIScript>(1).UpdateParams));
        state.Register(calls, nameof(UIScript.CallMethod), static (in a) => a.ReturnAll(a.Get<UIScript>(1).CallMethod(a.String(2), [.. a.popArgs(3) ?? []])));

        state.RegisterObjectOperation("__index", (in a) => a.Any(1) is UIScript ? a.Return(calls[a.String(2)]) : a.Return(Read(a.Any(1), a.Any(2))));
        state.RegisterObjectOperation("__newindex", Write);
        state.RegisterObjectOperation("__len", static (in a) => a.Return(a.Any(1) is ICollection items ? items.Count : 0));
        state.RegisterObjectOperation("__eq", static (in a) => a.Return(Equals(a.Any(1), a.Any(2))));
        state.RegisterObjectOperation("__tostring", static (in a) => a.Return(a.Any(1)?.ToString() ?? "nil"));
    }

    /// <summary>Whether scripts may make and name a class: the client's own, and vectors.</summary>
    public static bool IsOpen(Type type) =>
        type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Color) || _ownAssemblies.Contains(type.Assembly);

    /// <summary>Nothing for a member or an item that isn't there, as in a script's own table.</summary>
    private static object? Read(object? from, object? key) => (from, key) switch
    {
        (IDictionary map, not null) => map[ScriptValues.To(key, KeyType(map))!],
        (IList list, double place) => place >= 1 && place <= list.Count ? list[(int)place - 1] : null,
        (not null, string name) => Member(from.GetType(), name) switch
        {
            FieldInfo field => field.GetValue(from),
            PropertyInfo property => property.GetValue(from),
            _ => null,
        },
        _ => null,
    };

    private static int Write(in LuaArguments a)
    {
        var (to, key) = (a.Any(1), a.Any(2));
        if (to is IList list && key is double place)
        {
            list[(int)place - 1] = a.As(3, ItemType(list));
            return 0;
        }

        switch (key is string name && to is not null ? Member(to.GetType(), name) : null)
        {
            case FieldInfo { IsInitOnly: false } field:
                field.SetValue(to, a.As(3, field.FieldType));
                return 0;
            case PropertyInfo { SetMethod.IsPublic: true } property:
                property.SetValue(to, a.As(3, property.PropertyType));
                return 0;
            default:
                throw new ArgumentException($"{to?.GetType().Name ?? "nil"} has no field {key} to write");
        }
    }

    private static MemberInfo? Member(Type type, string name)
    {
        if (!_members.TryGetValue((type, name), out var member))
        {
            var flags = _ownAssemblies.Contains(type.Assembly) ? Members : Members | BindingFlags.IgnoreCase; // the x, y and z of vectors
            member = IsData(type) ? type.GetField(name, flags) ?? (MemberInfo?)type.GetProperty(name, flags, null, null, [], null) : null;
            _members[(type, name)] = member;
        }

        return member;
    }

    private static bool IsData(Type type) =>
        IsOpen(type) && !type.IsAssignableTo(typeof(EngineObject)) && !type.IsAssignableTo(typeof(Delegate));

    private static Type KeyType(IDictionary map) => map.GetType() is { IsGenericType: true } type ? type.GetGenericArguments()[0] : typeof(object);

    private static Type ItemType(IList list) =>
        list.GetType() is { IsGenericType: true } type ? type.GetGenericArguments()[0] : list.GetType().GetElementType() ?? typeof(object);

    private static int Done(Action call)
    {
        call();
        return 0;
    }

    private static int Done(Action<int> call, int argument)
    {
        call(argument);
        return 0;
    }
}
