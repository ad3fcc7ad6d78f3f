using System.Collections.Concurrent;
using System.Reflection;

namespace Server;

/// <summary>Keeps the name under which a part was saved before its class was renamed.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class SavedAsAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The name under which a class is saved. A class that would not come back as it was saved gets none.</summary>
internal static class PartShape
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, string> _checked = [];
    private static readonly ConcurrentDictionary<Assembly, ILookup<string, Type>> _candidates = [];

    /// <exception cref="InvalidOperationException">The class can't be a part; the message says what to change.</exception>
    public static string NameOf(Type type) => _checked.GetOrAdd(type, static type =>
        (Namesake(type) ?? Flaw(type, [])) is { } flaw
            ? throw new InvalidOperationException($"{type} can't be saved: {flaw}.")
            : Name(type));

    /// <summary>The classes of an assembly that could be saved under a name.</summary>
    public static IEnumerable<Type> Called(string name, Assembly assembly) =>
        _candidates.GetOrAdd(assembly, static assembly => assembly.GetTypes()
            .Where(type =>
                type is { IsClass: true, IsAbstract: false, IsNestedPublic: false } && type.GetConstructor([]) is not null)
            .ToLookup(OwnName))[name];

    private static string OwnName(Type type) => type.GetCustomAttribute<SavedAsAttribute>()?.Name ?? type.Name.Split('`')[0];

    private static string Name(Type type) =>
        type.IsGenericType ? $"{OwnName(type)}<{string.Join(',', type.GenericTypeArguments.Select(NameOf))}>" : OwnName(type);

    private static string? Namesake(Type type)
    {
        var own = type.IsGenericType ? type.GetGenericTypeDefinition() : type;
        var classes = Called(OwnName(own), own.Assembly).Concat(Called(OwnName(own), typeof(PartShape).Assembly));
        return classes.FirstOrDefault(other => other != own) is { } namesake
            ? $"{namesake} has the same name, so rename the newer one"
            : null;
    }

    private static string? Flaw(Type type, HashSet<Type> seen)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || !seen.Add(type))
        {
            return null;
        }

        if (type == typeof(object) || type.IsAbstract || type.IsSubclassOf(typeof(Delegate))
            || type.Name.StartsWith("Stack`", StringComparison.Ordinal))
        {
            return $"a {type.Name} doesn't come back as it was";
        }

        if (type.IsArray || type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) == true)
        {
            Type[] held = type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments;
            return held.Select(inner => Flaw(inner, seen)).FirstOrDefault(flaw => flaw is not null);
        }

        var fresh = type.GetConstructor([])?.Invoke(null);
        return type.GetFields(Members).Select(field => Flaw(field, fresh) ?? Flaw(field.FieldType, seen))
            .FirstOrDefault(flaw => flaw is not null);
    }

    private static string? Flaw(FieldInfo field, object? fresh)
    {
        // The field behind a property is called "<Name>...".
        var property =
            field.Name[0] == '<' ? field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Members) : null;
        var name = $"{field.DeclaringType!.Name}.{property?.Name ?? field.Name}";
        if (property is null ? !field.IsPublic || field.IsInitOnly : property.SetMethod?.IsPublic != true)
        {
            return $"{name} must be public and writable";
        }

        // Zeros are left out of the row, and would come back as the initial value.
        return fresh is not null && field.FieldType.IsValueType
            && !Equals(field.GetValue(fresh), Activator.CreateInstance(field.FieldType))
            ? $"{name} has an initial value, which belongs into the start given to Part"
            : null;
    }
}
