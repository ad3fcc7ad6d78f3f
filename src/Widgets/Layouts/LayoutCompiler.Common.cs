using System.Numerics;
using System.Reflection;
using Engine;

namespace Widgets;

public sealed partial class LayoutCompiler
{
    private static readonly Dictionary<string, string> _languageNames = new()
    {
        ["zh_CN"] = "Simple Chinese",
        ["zh_TW"] = "Traditional Chinese",
        ["ja"] = "Japanese",
        ["ko"] = "Korean",
        ["th"] = "Thailand",
        ["en"] = "English",
        ["vi"] = "Vietnam",
    };

    /// <summary>What any element may carry.</summary>
    private void AddCommon(LayoutNode node, TemplateNode made)
    {
        AddTap(node, made);
        if (node["is"] is { } name)
        {
            node.Class = ComponentTypes.Find(name);
            if (node.Class is null)
            {
                Report(node, $"no component class '{name}'");
            }
            else
            {
                made.Add(name);
            }
        }

        if (node["script"] is { } script)
        {
            Foreign(node, made, "UIScript").Set("m_kUiScriptFile", script);
        }

        var edge = node["edge"] is { } point ? LayoutText.Point(point) : default;
        if (edge.X != 0)
        {
            Foreign(node, made, "UIAutoPosition").Set("m_eTYpe", edge.X < 0 ? "Left" : "Right")
                .Set("OffsetX", node["inset"] is { } inset ? Number(node, "inset", inset) : 0f);
        }

        if (edge.Y != 0)
        {
            made.Add(nameof(UIVerticalEdge)).Set("top", edge.Y > 0);
        }

        if (node["span"] is { } span)
        {
            var anchor = made.Add(nameof(UIAnchor));

            // The margins before and after it. A background runs under the display's cut-out, content with margins doesn't.
            if (node["margin"] is not null && node.Tag is "sprite" or "pic" or "fill" or "text" or "panel")
            {
                made.Parts[0].Set("inSafeArea", true);
            }

            var margin = Pair(node, "margin") ?? default;
            if (span is "width" or "screen") { anchor.Set("left", Side(0, margin.X)).Set("right", Side(1, -margin.Y)); }
            if (span is "height" or "screen") { anchor.Set("bottom", Side(0, margin.Y)).Set("top", Side(1, -margin.X)); }
        }

        if (_options.Language is null)
        {
            AddLanguages(node, made);
        }

        foreach (var com in node.Children.Where(child => child.Tag == "com"))
        {
            AddComponent(com, made);
        }
    }

    /// <summary>A component that only the client has.</summary>
    private TemplatePart Foreign(LayoutNode node, TemplateNode made, string name)
    {
        if (ComponentTypes.Find(name) is null)
        {
            Report(node, $"no component class '{name}'");
        }

        return made.Add(name);
    }

    private static TemplateData Side(float relative, float absolute) =>
        new([new("Share", relative), new("Offset", (int)absolute)]);

    private void AddTap(LayoutNode node, TemplateNode made)
    {
        if (node["tap"] is { } tap)
        {
            node.IsBackdrop = tap == "screen";
            node.Tap = tap switch
            {
                "yes" => node.Size,
                "screen" => _everywhere,
                _ => Pair(node, "tap") ?? default,
            };
            if (node.Tap == default)
            {
                Report(node, "the tap area has no size");
            }

            var pivot = LayoutText.Point(node["pivot"]);
            made.Add(nameof(BoxCollider)).Set("Size", new Vector3(node.Tap, 0)).Set("Centre", new Vector3(-pivot * node.Tap, 0));
        }
        else if (node["on"] is not null || node["press"] is not null || node["sound"] is not null)
        {
            Report(node, $"<{node.Tag}> answers taps but has no tap area");
        }

        if (node["press"] is not null)
        {
            made.Add(nameof(UIPressZoom));
        }

        if (node["sound"] is { } sound)
        {
            if (!_sources.HasSound(sound))
            {
                Report(node, $"no sound '{sound}'");
            }

            made.Add(nameof(UITapSound)).Set("path", sound);
        }

        if (node["on"] is { } method)
        {
            // Its own component comes first: a row handles its own taps.
            var owner = node.Upwards.FirstOrDefault(up => FindMethod(up, method));
            if (owner is null)
            {
                Report(node, $"no component above has a method '{method}'");
            }
            else if (!ReferenceEquals(owner, node) || method != "OnClick")
            {
                _calls.Add((node, owner, method));
            }
        }
    }

    private readonly List<(LayoutNode Node, LayoutNode Owner, string Method)> _calls = [];

    private static string? ClassName(LayoutNode node) => node["is"] ?? (node["script"] is null ? null : "UIScript");

    private static bool FindMethod(LayoutNode node, string method)
    {
        var type = ClassName(node) is { } name ? ComponentTypes.Find(name)?.Type : null;
        for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
        {
            if (t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Any(m => m.Name == method))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A further component, or the element's own, with any of its fields.</summary>
    private void AddComponent(LayoutNode com, TemplateNode made)
    {
        if (com["is"] is not { } name || ComponentTypes.Find(name) is not { } type)
        {
            Report(com, $"no component class '{com["is"]}'");
            return;
        }

        com.Made = com.Holder = made;

        // With the class of the element itself it only gives that component its numbers.
        var isOwn = name == com.Parent!["is"];
        com.Class = isOwn ? null : type;
        var part = isOwn ? made.Parts.Find(known => known.Type == name)! : made.Add(name);
        foreach (var (attribute, text) in com.Attributes)
        {
            if (attribute is "is" or "id")
            {
                continue;
            }

            if (type.Field(attribute) is not { } field)
            {
                Report(com, $"{name} has no layout field '{attribute}'");
            }
            else if (text.StartsWith('#'))
            {
                _references.Add((com, part, attribute, text[1..]));
            }
            else if (Value(com, attribute, text, field.Type) is { } value)
            {
                part.Set(attribute, value);
            }
        }
    }

    private readonly List<(LayoutNode Node, TemplatePart Part, string Field, string Id)> _references = [];

    private object? Value(LayoutNode node, string attribute, string text, Type type)
    {
        if (type == typeof(string)) { return text; }
        if (type == typeof(bool)) { return text is "yes" or "true"; }
        if (type == typeof(int)) { return (int)Number(node, attribute, text); }
        if (type == typeof(float)) { return Number(node, attribute, text); }
        if (type == typeof(Color)) { return Colour(node, attribute, text); }
        if (type == typeof(Vector2)) { return Pair(node, attribute); }
        if (type == typeof(Vector3) && text.Split(',') is { Length: >= 2 } p)
        {
            return new Vector3(Number(node, attribute, p[0]), Number(node, attribute, p[1]),
                p.Length > 2 ? Number(node, attribute, p[2]) : 0);
        }

        if (type.IsEnum)
        {
            if (Enum.TryParse(type, text, true, out _))
            {
                return text;
            }

            Report(node, $"{attribute}=\"{text}\": only {string.Join(", ", Enum.GetNames(type))}");
            return null;
        }

        if (typeof(Asset).IsAssignableFrom(type))
        {
            return new AssetName(text);
        }

        if (type.IsArray && type.GetElementType() is { } element)
        {
            return text.Split(' ').Select(word => Value(node, attribute, word, element)).ToArray();
        }

        Report(node, $"'{attribute}' is a {type.Name}, which a layout can't write; name an element with \"#id\"");
        return null;
    }

    /// <summary>Places and sizes for single languages, which components apply when the layout is opened.</summary>
    private void AddLanguages(LayoutNode node, TemplateNode made)
    {
        var wanted = LayoutGrammar.Languages.Where(language => node["at." + language] is not null).ToArray();
        var places = Array.FindAll(wanted, _languageNames.ContainsKey);
        foreach (var language in wanted.Except(places))
        {
            Report(node, $"at.{language}: only {string.Join(", ", _languageNames.Keys)} can have places of their own");
        }

        if (places.Length > 0)
        {
            var plain = new Vector2(made.Position.X, made.Position.Y) - (Pair(node, "at") ?? default);
            TemplateData Entry(string language, Vector2 at) => new([
                new("isEnabled", true), new("language", _languageNames[language]),
                new("position", new Vector3(plain + at, 0)), new("rotation", Geo.ToEuler(made.Rotation)),
                new("scale", made.Scale)]);
            Foreign(node, made, "TransformLocalizeMgr").Set("mTransformDataList",
                places.Select(language => Entry(language, Pair(node, "at." + language) ?? default))
                    .Prepend(Entry("zh_CN", Pair(node, "at.zh_CN") ?? Pair(node, "at") ?? default))
                    .DistinctBy(e => e.Fields[1].Value).ToArray<object>());
        }

        var sizes = LayoutGrammar.Languages.Where(language =>
            node["size." + language] is not null || node["pt." + language] is not null).ToArray();
        if (sizes.Length > 0)
        {
            made.Add(nameof(UILanguageSize)).Set("Sizes", sizes.Select(language => new TemplateData([
                new("language", language),
                new("size", Pair(node, "size." + language) ?? default),
                new("fontSize", node["pt." + language] is { } pt ? (int)Number(node, "pt." + language, pt) : 0)]))
                .ToArray<object>());
        }
    }

    /// <summary>Adds motions, and what refers to children: these exist by now.</summary>
    private void AddBehaviour(LayoutNode node, TemplateNode made)
    {
        switch (node.Tag)
        {
            case "bar":
                var bar = made.Add(nameof(UISlider)).Set("value", node["value"] is { } v ? Number(node, "value", v) : 1f)
                    .Set("FillsFrom", node["dir"] == "down" ? UISlider.Fill.TopToBottom : UISlider.Fill.LeftToRight);
                SetPart(node, bar, "Bar", "fill", true);
                SetPart(node, bar, "Knob", "thumb", node["drag"] == "yes");
                break;
            case "input":
                var input = made.Add(nameof(UITextInput)).Set("MaxLength", Whole(node, "max"))
                    .Set("IsSecret", node["secret"] == "yes").Set("ManyLines", node["lines"] is not null);
                SetPart(node, input, "label", "value", true);
                SetPart(node, input, "HintLabel", "hint", false);
                break;
            case "check":
                var check = made.Add(nameof(UICheckBox)).Set("value", node["value"] == "yes").Set("group", Whole(node, "group"));
                SetPart(node, check, "mark", "mark", true);
                break;
        }

        foreach (var tween in node.Children.Where(child => child.Tag == "tween"))
        {
            AddTween(tween, made);
        }

        AddClips(node, made);
        if (node.Parent is null)
        {
            Connect(node);
        }
    }

    private void SetPart(LayoutNode node, TemplatePart part, string field, string name, bool needed)
    {
        var found = node.All.Skip(1).FirstOrDefault(child => child["part"] == name && child.Made is not null);
        if (found is not null)
        {
            part.Set(field, found.Made);
        }
        else if (needed)
        {
            Report(node, $"<{node.Tag}> needs a child with part=\"{name}\"");
        }
    }

    /// <summary>Connects what the file names before its target exists.</summary>
    private void Connect(LayoutNode root)
    {
        foreach (var (node, owner, method) in _calls)
        {
            var target = owner.Made!.Parts.Find(part => part.Type == ClassName(owner));
            node.Made!.Add(nameof(UITapCall)).Set("target", target).Set("method", method);
        }

        foreach (var (node, part, field, id) in _references)
        {
            var found = root.All.FirstOrDefault(other => other["id"] == id && other.Made is not null);
            if (found is null)
            {
                Report(node, $"no element with the id '{id}'");
            }
            else
            {
                part.Set(field, found.Holder);
            }
        }
    }
}
