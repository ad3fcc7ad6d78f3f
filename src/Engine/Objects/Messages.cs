using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// Calls component methods by name, whatever their visibility. With an argument, a method with one parameter that takes it
/// goes before one without; without an argument, only a method without parameters is called.
/// </summary>
public static class Messages
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;
    private static readonly ConcurrentDictionary<(Type, string, Type?), Action<object, object?>?> _receivers = new();

    /// <summary>Answers whether the component has such a method. What the method throws is logged.</summary>
    public static bool Deliver(Component to, string message, object? argument)
    {
        if (to.IsDestroyed || _receivers.GetOrAdd((to.GetType(), message, argument?.GetType()), FindReceiver) is not { } receiver)
        {
            return false;
        }
        try
        {
            receiver(to, argument);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
        return true;
    }

    /// <summary>Whether the component would take such a message.</summary>
    public static bool Reaches(Component to, string message, object? argument) =>
        _receivers.GetOrAdd((to.GetType(), message, argument?.GetType()), FindReceiver) is not null;

    private static Action<object, object?>? FindReceiver((Type Class, string Name, Type? Argument) key)
    {
        MethodInfo? plain = null, taking = null;
        for (var t = key.Class; t != typeof(Component) && t is not null; t = t.BaseType)
        {
            foreach (var method in t.GetMethods(Declared))
            {
                if (method.Name != key.Name || method.IsGenericMethod)
                {
                    continue;
                }
                var parameters = method.GetParameters();
                if (parameters.Length == 0)
                {
                    plain ??= method;
                }
                else if (parameters.Length == 1 && key.Argument is not null
                    && parameters[0].ParameterType.IsAssignableFrom(key.Argument))
                {
                    taking ??= method;
                }
            }
        }
        return (taking ?? plain) is { } best ? Compile(best) : null;
    }

    private static Action<object, object?> Compile(MethodInfo method)
    {
        var target = Expression.Parameter(typeof(object));
        var argument = Expression.Parameter(typeof(object));
        var arguments = method.GetParameters().Select(p => Expression.Convert(argument, p.ParameterType));
        var call = Expression.Call(Expression.Convert(target, method.DeclaringType!), method, arguments);
        return Expression.Lambda<Action<object, object?>>(call, target, argument).Compile();
    }
}
