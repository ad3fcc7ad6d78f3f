using Engine;
using Widgets;

namespace Workshop;

/// <summary>Writes a first layout for a component class: every field bound, stacked down the screen, ready to arrange.</summary>
internal static class LayoutScaffold
{
    private const int Rows = 12;

    public static int Print(string name, TextWriter to)
    {
        _ = new LayoutSources();
        if (ComponentTypes.Find(name) is not { } type)
        {
            Console.Error.WriteLine($"There is no component class {name}.");
            return 1;
        }

        to.WriteLine($"<window is=\"{name}\">");
        WriteFields(type, "  ", [type.Type], to);
        to.WriteLine("</window>");
        return 0;
    }

    private static void WriteFields(ComponentType type, string pad, HashSet<Type> above, TextWriter to)
    {
        var placed = 0;
        foreach (var field in type.Fields)
        {
            var element = field.Type.IsArray ? field.Type.GetElementType()! : field.Type.IsGenericType ? field.Type.GetGenericArguments()[0] : field.Type;
            if (!typeof(EngineObject).IsAssignableFrom(element) || typeof(Asset).IsAssignableFrom(element) || above.Contains(element))
            {
                continue;
            }

            var id = field.Name + (element == field.Type ? "" : "[]");
            var at = above.Count > 1 ? "" : $" at=\"{-380 + placed / Rows * 260},{290 - placed % Rows * 50}\"";
            placed++;
            var ownFields = element != typeof(Client.UT_UIScrollView) && ComponentTypes.Find(element.Name) is { } known && element.Assembly != typeof(UIWidget).Assembly && element.Assembly != typeof(Component).Assembly ? known : null;
            if (ownFields is not null)
            {
                to.WriteLine($"{pad}<item id=\"{id}\" is=\"{element.Name}\">");
                WriteFields(ownFields, pad + "  ", [.. above, element], to);
                to.WriteLine($"{pad}</item>");
            }
            else
            {
                to.WriteLine(pad + Element(element, field.Name, id, at));
            }
        }
    }

    private static string Element(Type type, string field, string id, string at) => type.Name switch
    {
        nameof(UILabel) => $"<text id=\"{id}\" size=\"200,30\"{at} eg=\"{field}\"/>",
        nameof(UISprite) => $"<sprite id=\"{id}\" s=\"bg_Plain_Tex\" size=\"60,40\"{at}/>",
        nameof(UIPicture) => $"<pic id=\"{id}\" src=\"UI/Bg/Transparent\" size=\"60,40\"{at}/>",
        nameof(UIGridBox) => $"<grid id=\"{id}\" cell=\"100,100\" dir=\"right\"{at}/>",
        nameof(UITableBox) => $"<table id=\"{id}\"{at}/>",
        nameof(UIScrollArea) or nameof(UIDrawPanel) => $"<scroll id=\"{id}\" size=\"300,200\" dir=\"down\"{at}/>",
        nameof(Client.UT_UIScrollView) => $"<list id=\"{id}\" cell=\"100,100\" cols=\"3\" rows=\"2\" dir=\"down\"{at}/>",
        nameof(UISlider) => $"<progress id=\"{id}\"{at}/>",
        nameof(UITextInput) => $"<field id=\"{id}\"{at}/>",
        nameof(UICheckBox) => $"<tick-box id=\"{id}\"{at}/>",
        nameof(BoxCollider) => $"<box id=\"{id}\" tap=\"100,40\"{at}/>",
        _ when field.Contains("Btn", StringComparison.OrdinalIgnoreCase) || field.Contains("Button", StringComparison.OrdinalIgnoreCase) => $"<button id=\"{id}\"{at}/>",
        _ => $"<box id=\"{id}\"{at}/>",
    };
}
