using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>A field or property of a component that clips can set: a number, a flag, a vector or a colour.</summary>
internal sealed class NumberMember
{
    private static readonly ConcurrentDictionary<(Type, string), NumberMember?> _all = new();

    private NumberMember(Action<object, Vector4> set) => Set = set;

    public Action<object, Vector4> Set { get; }

    public static NumberMember? Find(Type type, string name) => _all.GetOrAdd((type, name), Make);

    private static NumberMember? Make((Type Class, string Name) key)
    {
        for (var t = key.Class; t is not null; t = t.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
                | BindingFlags.DeclaredOnly;
            var member = (MemberInfo?)t.GetField(key.Name, Own) ?? t.GetProperty(key.Name, Own);
            if (member is null || member is PropertyInfo { CanWrite: false })
            {
                continue;
            }
            var component = Expression.Parameter(typeof(object));
            var value = Expression.Parameter(typeof(Vector4));
            var place = Expression.MakeMemberAccess(Expression.Convert(component, t), member);
            return Convert(value, place.Type) is { } converted
                ? new NumberMember(
                    Expression.Lambda<Action<object, Vector4>>(Expression.Assign(place, converted), component, value).Compile())
                : null;
        }
        return null;
    }

    private static Expression? Convert(Expression value, Type to)
    {
        Expression Part(string name) => Expression.Field(value, name);
        if (to == typeof(float) || to == typeof(double))
        {
            return Expression.Convert(Part("X"), to);
        }
        if (to == typeof(int) || to.IsEnum)
        {
            return Expression.Convert(Expression.Call(typeof(MathF), nameof(MathF.Round), null, Part("X")), to);
        }
        if (to == typeof(bool))
        {
            return Expression.GreaterThanOrEqual(Part("X"), Expression.Constant(0.5f));
        }
        string[] parts = ["X", "Y", "Z", "W"];
        var count = to == typeof(Vector2) ? 2 : to == typeof(Vector3) ? 3 : to == typeof(Vector4) || to == typeof(Color) ? 4 : 0;
        return count == 0
            ? null
            : Expression.New(to.GetConstructor([.. Enumerable.Repeat(typeof(float), count)])!, parts[..count].Select(Part));
    }
}
