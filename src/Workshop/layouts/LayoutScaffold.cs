using Engine;
using Widgets;

namespace Workshop;

/// <summary>Writes a first layout for a component class: every field bound and in a place of its own, ready to arrange.</summary>
public sealed class LayoutScaffold
{
    private const int CellWidth = 260, CellHeight = 52;

    // This many cells fill the screen; with more, all get smaller.
    private const int Columns = 4, Rows = 12;

    private readonly List<string> _lines = [];
    private readonly int _screens;
    private int _placed;

    private LayoutScaffold(ComponentType type, int screens)
    {
        _screens = screens;
        WriteFields(type, screens == 1 ? "  " : "    ", [type.Type]);
    }

    public static int Print(string name, TextWriter to)
    {
        _ = new LayoutSources();
        if (ComponentTypes.Find(name) is not { } type)
        {
            Console.Error.WriteLine($"There is no component class {name}.");
            return 1;
        }

        var screens = Math.Max(1,
            (int)Math.Ceiling(Math.Sqrt((double)new LayoutScaffold(type, 1)._placed / (Columns * Rows))));
        List<string> lines = new LayoutScaffold(type, screens)._lines;
        if (screens > 1)
        {
            lines = [FormattableString.Invariant($"  <box scale=\"{1.0 / screens:0.###}\">"), .. lines, "  </box>"];
        }

        lines = [$"<window is=\"{name}\">", .. lines, "</window>"];
        lines.ForEach(to.WriteLine);
        return 0;
    }

    private void WriteFields(ComponentType type, string pad, HashSet<Type> above)
    {
        foreach (var field in type.Fields)
        {
            var element = field.Type.IsArray ? field.Type.GetElementType()!
                : field.Type.IsGenericType ? field.Type.GetGenericArguments()[0]
                : field.Type;
            if (!typeof(EngineObject).IsAssignableFrom(element) || typeof(Engine.Asset).IsAssignableFrom(element)
                || above.Contains(element))
            {
                continue;
            }

            var id = $"id=\"{field.Name}{(element == field.Type ? "" : "[]")}\"";
            var isPiece = element == typeof(Client.UT_UIScrollView) || element == typeof(Client.UICommonButton);
            if (!isPiece && element.Assembly == typeof(Client.UIManager).Assembly
                && ComponentTypes.Find(element.Name) is { } inner)
            {
                _lines.Add($"{pad}<item {id} is=\"{element.Name}\" eg=\"1\">");
                WriteFields(inner, pad + "  ", [.. above, element]);
                _lines.Add($"{pad}</item>");
            }
            else
            {
                _lines.Add(pad + Element(element, field.Name, $"{id} at=\"{NextPlace()}\""));
            }
        }
    }

    // From the middle, so that what is written beside them without a place is on the screen too.
    private string NextPlace()
    {
        var (column, row) = Math.DivRem(_placed++, Rows * _screens);
        return $"{(CellWidth * (1 + (2 * column) - (Columns * _screens)) / 2)},{CellHeight * ((Rows * _screens) - 1 - (2 * row)) / 2}";
    }

    private static string Element(Type type, string field, string placed) => type.Name switch
    {
        nameof(UILabel) => $"<text {placed} size=\"250,30\" eg=\"{field}\"/>",
        nameof(UISprite) or nameof(UIWidget) => $"<sprite {placed} s=\"bg_Plain_Tex\" size=\"60,40\"/>",
        nameof(UIPicture) => $"<pic {placed} src=\"UI/Bg/Transparent\" size=\"60,40\"/>",
        nameof(UIGridBox) => $"<grid {placed} cell=\"100,100\" dir=\"right\"/>",
        nameof(UITableBox) => $"<table {placed}/>",
        nameof(UIScrollArea) or nameof(UIDrawPanel) => $"<scroll {placed} size=\"250,48\" dir=\"down\"/>",
        nameof(Client.UT_UIScrollView) => $"<list {placed} cell=\"80,48\" cols=\"3\" rows=\"1\" dir=\"down\"/>",
        nameof(UISlider) => $"<progress {placed} w=\"250\"/>",
        nameof(Client.UICommonButton) => $"<common-button {placed}/>",
        nameof(UITextInput) => $"<field {placed}/>",
        nameof(UICheckBox) => $"<tick-box {placed}/>",
        nameof(BoxCollider) or nameof(Collider) => $"<box {placed} tap=\"100,44\"/>",
        nameof(UITween) => $"<box {placed} is=\"{nameof(TweenMove)}\"/>",
        _ when typeof(Component).IsAssignableFrom(type) => $"<box {placed} is=\"{type.Name}\"/>",
        _ when field.Contains("Btn", StringComparison.OrdinalIgnoreCase)
            || field.Contains("Button", StringComparison.OrdinalIgnoreCase) => $"<button {placed}/>",
        _ => $"<box {placed}/>",
    };
}
