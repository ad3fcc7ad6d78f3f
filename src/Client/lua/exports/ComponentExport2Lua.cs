using System.Numerics;
using Client;
using Engine;
using Lua;

namespace Script;

/// <summary>Scene objects for scripts: finding, making and ending them, and their components.</summary>
public static partial class ComponentExport2Lua
{
    public static int Find(in LuaArguments a) => Found(a, MotorTools.FindChild(a.Find<SceneObject>(1), a.String(2)));

    public static int FindRecursive(in LuaArguments a) => Found(a, MotorTools.FindRecursive(a.Find<SceneObject>(1), a.String(2)));

    /// <summary>Takes pairs of a name and a component's class; an empty class asks for the object itself.</summary>
    public static int FindObjects(in LuaArguments a)
    {
        var found = new object?[(a.Count - 1) / 2];
        if (!a.HasRoom(found.Length))
        {
            DebugEx.LogError("FindObjects Lua stack overflow!!");
            return 0;
        }

        var root = a.Find<SceneObject>(1);
        for (var i = 0; i < found.Length; i++)
        {
            var (name, type) = (a.String(2 + (i * 2)), a.Text(3 + (i * 2)));
            var place = MotorTools.FindChild(root, name) ?? MotorTools.FindRecursive(root, name);
            found[i] = string.IsNullOrEmpty(type) ? place : place?.Part(type);
        }

        return a.ReturnAll(found);
    }

    public static int SceneObject_Find(in LuaArguments a) => a.Return(Scenes.Find(a.String(1)));

    public static int GetChildrenSceneObject(in LuaArguments a) =>
        a.Find<SceneObject>(1) is { } parent ? a.ReturnTable(Children(parent)) : 0;

    public static int GetSceneObject(in LuaArguments a) => a.ReturnFound(a.Find<Component>(1)?.Owner);

    public static int IsActive(in LuaArguments a) => a.ReturnFound(a.Find<SceneObject>(1)?.Active);

    public static int IsDestroyed(in LuaArguments a) => a.Return(a.Any(1) is null);

    public static int CreateSceneObject(in LuaArguments a) => a.Return(new SceneObject(a.String(1)));

    public static void SetSceneObjectName(in LuaArguments a) => a.Find<SceneObject>(1)?.Name = a.String(2);

    public static void SetActive(in LuaArguments a) => a.Get<SceneObject>(1).SetActive(a.Bool(2));

    public static void SetTag(in LuaArguments a) => a.Get<SceneObject>(1).Tag = a.String(2);

    public static void DestroyObject(in LuaArguments a) => Scenes.Destroy(a.Find<EngineObject>(1));

    public static void ClearChild(in LuaArguments a)
    {
        var (first, second) = (a.Find<SceneObject>(2), a.Find<SceneObject>(3));
        foreach (var child in Children(a.Get<SceneObject>(1)))
        {
            if (child != first && child != second)
            {
                Scenes.Destroy(child);
            }
        }
    }

    public static void SetLayer(in LuaArguments a) => MotorTools.SetLayerRecursively(a.Get<SceneObject>(1), a.Int(2));

    public static void SetLayerRecursively(in LuaArguments a)
    {
        var top = a.Get<SceneObject>(1);
        MotorTools.SetLayerRecursively(top, top.Layer);
    }

    public static int GetComponent(in LuaArguments a) => a.Return(Owner(a.Any(1))?.Part(a.String(2)));

    public static int HasComponent(in LuaArguments a) => a.Return(a.Get<SceneObject>(1).Part(a.String(2)) != null);

    public static int AddComponent(in LuaArguments a) =>
        a.Return(a.Get<SceneObject>(1)
            .Add(OpenType(a.String(2)) ?? throw new ArgumentException($"there is no component {a.String(2)}")));

    public static int GetComponents(in LuaArguments a) =>
        a.Find<SceneObject>(1) is not { } owner ? 0
        : a.String(2) == nameof(Transform) ? a.Return(new[] { owner.Transform })
        : MotorTools.GetType(a.String(2)) is { } type ? a.Return(owner.GetAll<Component>().Where(type.IsInstanceOfType).ToArray())
        : 0;

    public static int GetComponentType(in LuaArguments a) => a.Return(OpenType(a.String(1)));

    public static int IsMotorEditor(in LuaArguments a) => a.Return(Device.InEditor);

    // Objects take a type as well as a name.
    private static Type? OpenType(string name) => MotorTools.GetType(name) is { } type && !ScriptObjects.IsClosed(type) ? type : null;

    private static SceneObject[] Children(SceneObject parent) =>
        [.. Enumerable.Range(0, parent.Transform.ChildCount).Select(i => parent.Transform.Child(i).Owner)];

    private static SceneObject? Owner(object? thing) => thing switch
    {
        SceneObject itself => itself,
        Component part => part.Owner,
        Transform place => place.Owner,
        _ => null,
    };

    private static int Found(in LuaArguments a, SceneObject? found) =>
        found is null ? 0 : a.Return(a.Text(3) is { Length: > 0 } type ? found.Part(type) : found);
}
