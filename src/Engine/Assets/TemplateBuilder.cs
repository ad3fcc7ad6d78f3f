using System.Collections;
using System.Globalization;

namespace Engine;

/// <summary>
/// Makes silent objects from template data: first all objects and components, then their fields,
/// so that references find their target.
/// </summary>
internal sealed class TemplateBuilder
{
    private readonly Dictionary<object, EngineObject> _made = new(ReferenceEqualityComparer.Instance);
    private readonly Func<string, Type, Asset?> _find;

    private TemplateBuilder(Func<string, Type, Asset?> find) => _find = find;

    public static SceneObject Build(TemplateNode root, Func<string, Type, Asset?> find)
    {
        var builder = new TemplateBuilder(find);
        var made = builder.Make(root);
        builder.Fill(root);
        return made;
    }

    private SceneObject Make(TemplateNode node)
    {
        var o = new SceneObject(node.Name, node.Active) { Tag = node.Tag, Layer = node.Layer };
        o.Transform.LocalPosition = node.Position;
        o.Transform.LocalRotation = node.Rotation;
        o.Transform.LocalScale = node.Scale;
        _made[node] = o;
        foreach (var part in node.Parts)
        {
            if (ComponentTypes.Find(part.Type) is not { } type)
            {
                EngineLog.Error($"Template \"{node.Name}\" names a component \"{part.Type}\", which doesn't exist.");
                continue;
            }
            var component = type.Make();
            component.PresetEnabled(part.Enabled);
            o.AttachSilently(component);
            _made[part] = component;
        }
        foreach (var child in node.Children)
        {
            Make(child).Transform.Attach(o.Transform);
        }
        return o;
    }

    private void Fill(TemplateNode node)
    {
        foreach (var part in node.Parts)
        {
            if (_made.TryGetValue(part, out var component))
            {
                Fill(component, ComponentType.Of(component.GetType()).Fields, part.Fields, part.Type);
            }
        }
        foreach (var child in node.Children)
        {
            Fill(child);
        }
    }

    private void Fill(object target, LayoutField[] fields, IEnumerable<TemplateField> values, string type)
    {
        foreach (var (name, value) in values)
        {
            var field = Array.Find(fields, f => f.Name == name);
            try
            {
                if (field is null)
                {
                    EngineLog.Error($"{type} has no layout field \"{name}\".");
                    continue;
                }
                field.Set(target, Convert(value, field.Type));
            }
            catch (Exception e) when (e is InvalidCastException or FormatException or ArgumentException or OverflowException)
            {
                EngineLog.Error($"{type}.{name} doesn't take {value}: {e.Message}");
            }
        }
    }

    private object? Convert(object? value, Type to)
    {
        to = Nullable.GetUnderlyingType(to) ?? to;
        switch (value)
        {
            case null:
                return to.IsValueType ? Activator.CreateInstance(to) : null;
            case TemplateNode or TemplatePart:
                return Reference(value, to);
            case AssetName name:
                return _find(name.Path, to);
            case TemplateData data:
                var target = ComponentType.Of(to).MakeObject();
                Fill(target, ComponentType.Of(to).Fields, data.Fields, to.Name);
                return target;
            case IList list when to.IsArray:
                var array = Array.CreateInstance(to.GetElementType()!, list.Count);
                for (var i = 0; i < array.Length; i++)
                {
                    array.SetValue(Convert(list[i], to.GetElementType()!), i);
                }
                return array;
            case IList list when to.IsGenericType:
                var made = (IList)Activator.CreateInstance(to)!;
                foreach (var item in list)
                {
                    made.Add(Convert(item, to.GetGenericArguments()[0]));
                }
                return made;
        }
        if (to.IsInstanceOfType(value))
        {
            return value;
        }
        if (to.IsEnum)
        {
            return value is string text ? Enum.Parse(to, text) : Enum.ToObject(to, value);
        }
        return value is Color color && to == typeof(Color32)
            ? (Color32)color
            : System.Convert.ChangeType(value, to, CultureInfo.InvariantCulture);
    }

    /// <summary>An object stands for whatever the field wants of it: itself, its transform, or a component.</summary>
    private EngineObject? Reference(object target, Type to)
    {
        var made = _made.GetValueOrDefault(target);
        if (made is null || to.IsInstanceOfType(made))
        {
            return made;
        }
        var owner = made as SceneObject ?? ((Component)made).Owner;
        if (to == typeof(SceneObject))
        {
            return owner;
        }
        return to == typeof(Transform) ? owner.Transform : owner.Parts.Find(to.IsInstanceOfType);
    }
}
