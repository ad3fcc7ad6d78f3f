using System.Collections;
using System.Numerics;
using System.Reflection;
using Engine;
using Lua;
using Shared;

namespace Client;

/// <summary>
/// What scripts can do with the client's objects: read and write public fields and properties (input.value), call public
/// methods (icon:SetResData(reward)) and actions, read lists from 0 on and ask for their count (#list or list.Count). What else
/// .NET itself declares stays hidden.
/// </summary>
internal static class ScriptObjects
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance;

    private static readonly HashSet<Assembly> _ownAssemblies =
        [typeof(ScriptObjects).Assembly, typeof(Shared.CSVReader).Assembly];
    private static readonly HashSet<Assembly> _sceneAssemblies =
        [typeof(EngineObject).Assembly, typeof(Widgets.UIWidget).Assembly];
    private static readonly Dictionary<(Type, string), MemberInfo[]> _members = [];

    public static void Open(LuaState state)
    {
        state.HasEnded = static value => value is EngineObject { IsDestroyed: true };

        // One function serves all methods of a name; it finds the right one by the object that it is called on.
        var calls = state.NewTable();
        state.Register(calls, nameof(UIScript.CallMethod),
            static (in a) => a.ReturnAll(a.Get<UIScript>(1).CallMethod(a.String(2), [.. a.popArgs(3) ?? []])));
        state.RegisterObjectOperation("__index", (in a) =>
        {
            var (from, key) = (a.Any(1), a.Any(2));
            if (from is IDictionary || key is not string name || Members(from, name) is not [MethodInfo, ..])
            {
                return a.Return(Read(from, key));
            }

            using var known = calls[name] as LuaFunction;
            if (known is null)
            {
                state.Register(calls, name, (in arguments) => Call(arguments, name));
            }

            return a.Return(known ?? calls[name]);
        });
        state.RegisterObjectOperation("__newindex", Write);
        state.RegisterObjectOperation("__len", static (in a) => a.Return(a.Any(1) is ICollection items ? items.Count : 0));

        // A callback is a function of a script or an action of the client, and scripts call both alike.
        state.RegisterObjectOperation("__call", static (in a) =>
        {
            a.Get<Action>(1)();
            return 0;
        });
        state.RegisterObjectOperation("__eq", static (in a) => a.Return(Equals(a.Any(1), a.Any(2))));
        state.RegisterObjectOperation("__tostring", static (in a) => a.Return(a.Any(1)?.ToString() ?? "nil"));
    }

    /// <summary>Whether scripts may make and name a class: the client's own, and vectors.</summary>
    public static bool IsOpen(Type type) =>
        type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Color)
        || (_ownAssemblies.Contains(type.Assembly) && !IsClosed(type));

    public static bool IsClosed(Type type) => type.IsDefined(typeof(ClosedToScriptsAttribute), false);

    /// <summary>Whether scripts can call a method of this name on the objects of a class.</summary>
    public static bool HasMethod(Type type, string name) => Find(type, name) is [MethodInfo, ..];

    /// <summary>The classes whose objects scripts may hold.</summary>
    public static IEnumerable<Type> Classes => _ownAssemblies.Concat(_sceneAssemblies).SelectMany(static all => all.GetTypes());

    /// <summary>Nothing for a member or an item that isn't there, as in a script's own table.</summary>
    private static object? Read(object? from, object? key) => (from, key) switch
    {
        (IDictionary map, not null) when key is not nameof(ICollection.Count) || KeyType(map) == typeof(string) =>
            map[ScriptValues.To(key, KeyType(map))!],
        (IList list, double place) => place >= 0 && place < list.Count ? list[(int)place] : null,
        (ICollection items, nameof(ICollection.Count)) => items.Count,
        (_, string name) => Members(from, name).FirstOrDefault() switch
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
            list[(int)place] = a.As(3, ItemType(list));
            return 0;
        }

        switch (key is string name ? Members(to, name).FirstOrDefault() : null)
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

    /// <summary>Of several methods of one name, calls the one with the fewest parameters that takes the values.</summary>
    private static int Call(in LuaArguments a, string name)
    {
        var (target, given) = (a.Get<object>(1), a.popArgs(2) ?? []);
        var method = Members(target, name).OfType<MethodInfo>().Where(method => Takes(method.GetParameters(), given))
            .MinBy(static method => method.GetParameters().Length)
            ?? throw new ArgumentException($"{target.GetType().Name} has no method {name} for these values");
        object?[] values = [.. method.GetParameters().Select((parameter, i) =>
            i < given.Count ? ScriptValues.To(given[i], parameter.ParameterType)
            : parameter.HasDefaultValue ? parameter.DefaultValue
            : null)];
        var result = method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
        return method.ReturnType == typeof(void) ? 0 : a.Return(result);
    }

    private static bool Takes(ParameterInfo[] parameters, List<object?> given) =>
        given.Count <= parameters.Length && parameters.All(parameter =>
        {
            var type = Nullable.GetUnderlyingType(parameter.ParameterType) ?? parameter.ParameterType;
            return !type.IsByRef && given.ElementAtOrDefault(parameter.Position) switch
            {
                null => parameter.IsOptional || !parameter.ParameterType.IsValueType || type != parameter.ParameterType,
                double when type.IsEnum || (type.IsPrimitive && type != typeof(bool)) => true,
                var value => type.IsInstanceOfType(value),
            };
        });

    private static MemberInfo[] Members(object? of, string name)
    {
        if (of?.GetType() is not { } type)
        {
            return [];
        }

        if (!_members.TryGetValue((type, name), out var members))
        {
            _members[(type, name)] = members = Find(type, name);
        }

        return members;
    }

    /// <summary>Members of vectors and of the engine may be written in lower case: v.x, tween.enabled.</summary>
    private static MemberInfo[] Find(Type type, string name)
    {
        return Named(Public) is { Length: > 0 } exact ? exact
            : Array.FindAll(Named(Public | BindingFlags.IgnoreCase),
                static member => !_ownAssemblies.Contains(member.DeclaringType!.Assembly));

        MemberInfo[] Named(BindingFlags flags) => Array.FindAll(
            type.GetMember(name, MemberTypes.Field | MemberTypes.Property | MemberTypes.Method, flags),
            member => member is not MethodInfo { IsGenericMethod: true }
                && (IsOpen(member.DeclaringType!) || _sceneAssemblies.Contains(member.DeclaringType!.Assembly)));
    }

    private static Type KeyType(IDictionary map) =>
        map.GetType() is { IsGenericType: true } type ? type.GetGenericArguments()[0] : typeof(object);

    private static Type ItemType(IList list) =>
        list.GetType() is { IsGenericType: true } type
            ? type.GetGenericArguments()[0]
            : list.GetType().GetElementType() ?? typeof(object);
}
