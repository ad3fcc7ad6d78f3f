using Engine;

namespace Widgets;

/// <summary>
/// Connects ids with the layout fields of components. An id belongs to the nearest component above its element, never to the
/// element's own, that has a field of that name; "Class.field" picks a class, "field[]" and "field[3]" fill an array.
/// </summary>
internal sealed class LayoutBinder(List<LayoutProblem> problems)
{
    private readonly record struct Host(LayoutNode Node, ComponentType Type);

    private readonly Dictionary<(LayoutNode Node, string Field), List<(int Place, LayoutNode Node)>> _bound = [];

    public void Bind(LayoutNode root)
    {
        var nodes = root.All.Where(node => node.Made is not null && !node.IsExample).ToList();
        foreach (var node in nodes.Where(node => node["id"] is not null && node.Tag != "com"))
        {
            Bind(node, node["id"]!);
        }

        foreach (var node in nodes.Where(node => node.Class is not null))
        {
            Finish(node, node.Class!);
        }
    }

    private void Bind(LayoutNode node, string id)
    {
        var (wantedClass, field, place) = Parse(id);
        var hosts = Hosts(node.Parent).ToList();
        var host = hosts.Find(h => (wantedClass is null || h.Type.Name == wantedClass) && h.Type.Field(field) is not null);
        if (host.Type is null)
        {
            // Below a script every id becomes an entry of its own list.
            if (node.Parent?.Upwards.FirstOrDefault(up => up["script"] is not null) is { } scripted)
            {
                Inject(scripted, node, field);
                return;
            }

            problems.Add(new LayoutProblem(node.Place, hosts.Count == 0
                ? $"id '{id}': no component stands above"
                : $"id '{id}' names no layout field of {string.Join(", ", hosts.Select(h => h.Type.Name).Distinct())}"));
            return;
        }

        var target = host.Type.Field(field)!;
        var type = ElementType(target.Type) ?? target.Type;
        if (!Fits(node, type))
        {
            problems.Add(new LayoutProblem(node.Place, $"{host.Type.Name}.{field} needs a {type.Name}, <{node.Tag}> has none"));
        }

        if (!_bound.TryGetValue((host.Node, field), out var bound))
        {
            _bound[(host.Node, field)] = bound = [];
        }

        if (place is null && bound.Count > 0)
        {
            problems.Add(new LayoutProblem(node.Place, $"{host.Type.Name}.{field} is bound twice"));
        }

        bound.Add((place is null or < 0 ? bound.Count : place.Value, node));
    }

    /// <summary>Writes the bound fields into the data and finds those that nothing was bound to.</summary>
    private void Finish(LayoutNode node, ComponentType type)
    {
        var part = node.Made!.Parts.Find(p => p.Type == type.Name)!;
        foreach (var field in type.Fields)
        {
            if (part.Fields.Exists(f => f.Name == field.Name))
            {
                continue;
            }

            var element = ElementType(field.Type);
            if (_bound.TryGetValue((node, field.Name), out var bound))
            {
                part.Set(field.Name, element is null ? Reference(bound[0].Node, field.Type) : List(bound, element));
            }
            else if (IsWanted(element ?? field.Type) && !field.Optional && type.Type.Assembly != typeof(LayoutBinder).Assembly
                && type.Type.Assembly != typeof(Component).Assembly)
            {
                if (element is null && Above(node, field.Type) is { } above)
                {
                    part.Set(field.Name, above);
                }
                else
                {
                    problems.Add(new LayoutProblem(node.Place, $"{type.Name}.{field.Name} ({field.Type.Name}) is not bound"));
                }
            }
        }
    }

    private static object?[] List(List<(int Place, LayoutNode Node)> bound, Type element)
    {
        var list = new object?[bound.Max(b => b.Place) + 1];
        foreach (var (place, node) in bound)
        {
            list[place] = Reference(node, element);
        }

        return list;
    }

    /// <summary>A field whose type is a component further up binds by itself: the window of a row, the screen's root.</summary>
    private static TemplatePart? Above(LayoutNode node, Type type)
    {
        for (var up = node.Parent; up is not null; up = up.Parent)
        {
            if (up.Made?.Parts.Find(part => Is(part, type)) is { } part)
            {
                return part;
            }
        }

        return null;
    }

    private static TemplateNode Reference(LayoutNode node, Type type) =>
        !ReferenceEquals(node.Holder, node.Made) && node.Holder!.Parts.Exists(part => Is(part, type)) ? node.Holder : node.Made!;

    private static bool Fits(LayoutNode node, Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || node.Made!.Parts.Exists(part => Is(part, type))
        || node.Holder!.Parts.Exists(part => Is(part, type));

    private static bool Is(TemplatePart part, Type type) =>
        ComponentTypes.Find(part.Type) is { } found && type.IsAssignableFrom(found.Type);

    private static bool IsWanted(Type type) =>
        typeof(EngineObject).IsAssignableFrom(type) && !typeof(Asset).IsAssignableFrom(type);

    private static Type? ElementType(Type type) => type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    private static IEnumerable<Host> Hosts(LayoutNode? from) =>
        from is null ? [] : from.Upwards.SelectMany(up => up.Children.Where(child => child.Tag == "com").Prepend(up))
            .Where(up => up.Class is not null).Select(up => new Host(up, up.Class!));

    private static (string? Class, string Field, int? Place) Parse(string id)
    {
        var dot = id.IndexOf('.', StringComparison.Ordinal);
        var name = id[(dot + 1)..];
        var bracket = name.IndexOf('[', StringComparison.Ordinal);
        int? place = bracket < 0 ? null
            : int.TryParse(name.AsSpan(bracket + 1, name.Length - bracket - 2), out var number) ? number
            : -1;
        return (dot < 0 ? null : id[..dot], bracket < 0 ? name : name[..bracket], place);
    }

    private static void Inject(LayoutNode scripted, LayoutNode node, string name)
    {
        scripted.Injected.Add(name);
        var script = scripted.Made!.Parts.Find(part => part.Type == "UIScript")!;
        var list = script.Fields.Find(f => f.Name == "injections").Value as List<object>;
        if (list is null)
        {
            list = [];
            script.Set("injections", list);
        }

        // Entries of one name become a table.
        var known = list.Cast<TemplateData>().FirstOrDefault(entry => (string?)entry.Fields[0].Value == name);
        if (known is null)
        {
            list.Add(new TemplateData([new("name", name), new("goCount", 1), new("go", node.Holder),
                new("gos", new List<object> { node.Holder! }), new("com", node["as"] ?? "")]));
            return;
        }

        var all = (List<object>)known.Fields[3].Value!;
        all.Add(node.Holder!);
        known.Fields[1] = new TemplateField("goCount", all.Count);
    }
}
