using System.Numerics;
using System.Reflection;
using Engine;

namespace Client;

/// <summary>Types and members by name, for scripts.</summary>
public static partial class MotorTools
{
    private const BindingFlags OwnMembers = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance
        | BindingFlags.Static | BindingFlags.DeclaredOnly | BindingFlags.IgnoreCase;

    /// <summary>Also finds nested types as "Outer.Inner".</summary>
    public static Type? GetType(string fullName)
    {
        if ((KnownType(fullName) ?? LuaStatic.GetType(fullName)) is { } direct)
        {
            return direct;
        }

        string[] parts = fullName.Split('.');
        Type? type = KnownType(parts[0]);
        foreach (string part in parts.Skip(1))
        {
            if (type is null)
            {
                DebugEx.LogError("Fail to find type:" + fullName);
                return null;
            }

            type = type.GetNestedType(part);
        }

        return type;
    }

    public static object? GetProperty(object go, string fieldName) =>
        go.GetType().GetProperty(fieldName, OwnMembers)?.GetValue(go);

    public static bool SetProperty(SceneObject go, string fieldName, object? value)
    {
        PropertyInfo? property = go.GetType().GetProperty(fieldName, OwnMembers);
        property?.SetValue(go, value);
        return property != null;
    }

    public static object? GetField(object go, string fieldName) => go.GetType().GetField(fieldName, OwnMembers)?.GetValue(go);

    public static bool SetField(SceneObject go, string fieldName, object? value)
    {
        FieldInfo? field = go.GetType().GetField(fieldName, OwnMembers);
        field?.SetValue(go, value);
        return field != null;
    }

    /// <summary>Scripts name the client's classes without a namespace.</summary>
    private static Type? KnownType(string name) => name switch
    {
        "" => null,
        nameof(Vector2) => typeof(Vector2),
        nameof(Vector3) => typeof(Vector3),
        _ => Type.GetType("Client." + name) ?? typeof(Shared.CSVReader).Assembly.GetType("Shared." + name)
            ?? Scenes.ComponentType(name) ?? typeof(Widgets.UIWidget).Assembly.GetType("Widgets." + name)
            ?? typeof(Engine.Transform).Assembly.GetType("Engine." + name) ?? Type.GetType(name),
    };
}
