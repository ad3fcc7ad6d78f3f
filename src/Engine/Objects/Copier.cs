using System.Collections;
using System.Collections.Concurrent;

namespace Engine;

/// <summary>Copies a branch: builds it silently, fills all fields, attaches it, and only then lets the hooks run.</summary>
internal static class Copier
{
    private static readonly ConcurrentDictionary<Type, LayoutField[]> _dataFields = new();

    public static SceneObject Copy(SceneObject from, Transform? parent)
    {
        var top = CopySilently(from);
        top.Name = from.Name + "(Clone)";
        top.Transform.Attach(parent);
        top.RenewActive();
        return top;
    }

    /// <summary>Copies what stands below, to the top level. All of it stands before the first hook runs.</summary>
    public static void CopyChildren(SceneObject from)
    {
        var copy = CopySilently(from);
        var tops = new List<SceneObject>();
        foreach (var child in copy.Transform)
        {
            child.Detach();
            child.Attach(null);
            tops.Add(child.Owner);
        }
        foreach (var top in tops)
        {
            top.RenewActive();
        }
    }

    /// <summary>A copy that stands nowhere and never runs until it is attached.</summary>
    public static SceneObject CopySilently(SceneObject from)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var parts = new List<(Component From, Component To)>();
        var top = CopyObject(from, copies, parts);
        foreach (var (source, target) in parts)
        {
            foreach (var field in ComponentType.Of(source.GetType()).Fields)
            {
                field.Set(target, CopyValue(field.Get(source), copies));
            }
        }
        return top;
    }

    private static SceneObject CopyObject(SceneObject from, Dictionary<object, object> copies, List<(Component, Component)> parts)
    {
        var to = new SceneObject(from.Name, from.Active) { Tag = from.Tag, Layer = from.Layer };
        to.Transform.TakePlace(from.Transform);
        copies[from] = to;
        copies[from.Transform] = to.Transform;
        foreach (var part in from.Parts)
        {
            if (!part.IsDestroyed)
            {
                var copy = ComponentType.Of(part.GetType()).Make();
                copy.PresetEnabled(part.Enabled);
                to.AttachSilently(copy);
                copies[part] = copy;
                parts.Add((part, copy));
            }
        }
        for (var i = 0; i < from.Transform.ChildCount; i++)
        {
            CopyObject(from.Transform.Child(i).Owner, copies, parts).Transform.Attach(to.Transform);
        }
        return to;
    }

    private static object? CopyValue(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            case null or string or ValueType:
                return value;
            case EngineObject o:
                return copies.GetValueOrDefault(o, o);
            case Array { Rank: 1 } array:
                var newArray = (Array)array.Clone();
                if (!array.GetType().GetElementType()!.IsValueType)
                {
                    for (var i = 0; i < newArray.Length; i++)
                    {
                        newArray.SetValue(CopyValue(newArray.GetValue(i), copies), i);
                    }
                }
                return newArray;
            case IList list when value.GetType().IsGenericType:
                var newList = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (var item in list)
                {
                    newList.Add(CopyValue(item, copies));
                }
                return newList;
            default:
                return value.GetType().IsDefined(typeof(LayoutDataAttribute), true) ? CopyData(value, copies) : value;
        }
    }

    private static object CopyData(object from, Dictionary<object, object> copies)
    {
        var to = Activator.CreateInstance(from.GetType())!;
        foreach (var field in _dataFields.GetOrAdd(from.GetType(), ComponentType.ReadFields))
        {
            field.Set(to, CopyValue(field.Get(from), copies));
        }
        return to;
    }
}
