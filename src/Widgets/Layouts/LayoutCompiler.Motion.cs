using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class LayoutCompiler
{
    /// <summary>Seconds in which a window or dialog comes.</summary>
    private const float UsualTime = 0.24f;

    private void AddTween(LayoutNode tween, TemplateNode made)
    {
        var type = tween["kind"] switch
        {
            "scale" => nameof(TweenScale),
            "fade" => nameof(TweenFade),
            "turn" => nameof(TweenTurn),
            _ => nameof(TweenMove),
        };
        tween.Made = tween.Holder = made;
        var part = made.Add(type).Set("duration", tween["time"] is { } time ? Number(tween, "time", time) : UsualTime)
            .Set("delay", tween["delay"] is { } delay ? Number(tween, "delay", delay) : 0f);
        foreach (var end in (ReadOnlySpan<string>)["from", "to"])
        {
            if (tween[end] is { } text)
            {
                part.Set(end, TweenValue(tween, type, end, text));
            }
        }

        if (tween["curve"] is { } curve && Easing.Find(curve) is { } shape)
        {
            part.Set("curve", Easing.Curve(shape));
        }

        part.Set("loop", tween["loop"] switch
        {
            "repeat" => UITween.Loop.Repeat,
            "pingpong" => UITween.Loop.PingPong,
            _ => UITween.Loop.Once,
        });
    }

    private object TweenValue(LayoutNode tween, string type, string attribute, string text) => type switch
    {
        nameof(TweenFade) => Number(tween, attribute, text),
        nameof(TweenTurn) => new Vector3(0, 0, Number(tween, attribute, text)),
        nameof(TweenScale) => new Vector3(new Vector2(Number(tween, attribute, text)), 1),
        _ => new Vector3(Pair(tween, attribute) ?? default, 0),
    };

    /// <summary>Clips written here, and shared ones. Their numbers are relative to how the object stands in the layout.</summary>
    private void AddClips(LayoutNode node, TemplateNode made)
    {
        var clips = node.Children.Where(child => child.Tag == "anim").ToArray();
        if (clips.Length == 0)
        {
            return;
        }

        if (node["edge"] is not null)
        {
            Report(node, "a clip would move it back from the edge of the screen: put the clip on a box inside");
        }

        var part = new TemplatePart(nameof(UIClips));
        var entries = new List<object>();
        foreach (var anim in clips)
        {
            var keys = new List<(LayoutNode Place, Func<string, string?> Read)>();
            Func<string, string?> given = attribute => anim[attribute];
            if (anim["clip"] is { } shared)
            {
                if (_shared.Clip(shared) is not { } found)
                {
                    Report(anim, $"no clip '{shared}'");
                    continue;
                }

                given = attribute => anim[attribute] ?? found.Attribute(attribute)?.Value;
                keys.AddRange(found.Elements().Select(e => (anim, (Func<string, string?>)(a => e.Attribute(a)?.Value))));
            }

            keys.AddRange(anim.Children.Where(c => c.Tag == "key").Select(c => (c, (Func<string, string?>)(a => c[a]))));
            float Given(string attribute, float otherwise) =>
                given(attribute) is { } text ? Number(anim, attribute, text) : otherwise;
            entries.Add(new TemplateData([
                new("Name", anim["name"] ?? anim["clip"] ?? "clip"),
                new("Length", Given("time", UsualTime)),
                new("AutoPlay", anim["play"] == "yes" || (anim["clip"] is not null && anim["play"] != "no")),
                new("Keys", keys.Select(key => (object)Key(key.Place, key.Read)).ToArray()),
                new("Delay", Given("delay", 0)), new("Each", Given("each", 0)), new("First", (int)Given("first", 1000))]));
        }

        var fades = entries.Cast<TemplateData>().SelectMany(entry => (object[])entry.Fields[3].Value!)
            .Any(key => ((int)((TemplateData)key).Fields[1].Value! & 2) != 0);
        if (fades && !made.Parts.Any(p =>
            p.Type == nameof(UIDrawPanel) || ComponentTypes.Find(p.Type)?.Type.IsSubclassOf(typeof(UIWidget)) == true))
        {
            AddWidget(node, made, nameof(UIGroup));
        }

        // The clips have to be there when the player starts.
        made.Parts.Add(part.Set("Clips", entries.ToArray()));
        made.Add(nameof(ClipPlayer));
    }

    /// <summary>Lets a popup's veil come along with its dialog.</summary>
    private static void FadeIn(TemplateNode veil, float strength)
    {
        static TemplateData Key(float at, float alpha) => new([new("At", at), new("Has", 2), new("Alpha", alpha)]);
        var clip = new TemplateData([new("Name", "veil"), new("Length", UsualTime), new("AutoPlay", true),
            new("Keys", new object[] { Key(0, 0), Key(1, strength) })]);
        veil.Add(nameof(UIClips)).Set("Clips", new object[] { clip });
        veil.Add(nameof(ClipPlayer));
    }

    private TemplateData Key(LayoutNode place, Func<string, string?> read)
    {
        float? Read(string attribute) => read(attribute) is { } text ? Number(place, attribute, text) : null;
        var move = read("move") is { } way ? Pair(place, "move", way) : (Vector2?)null;
        return new TemplateData([
            new("At", Read("at") ?? 0),
            new("Has", (read("scale") is null ? 0 : 1) | (read("alpha") is null ? 0 : 2) | (move is null ? 0 : 4)
                | (read("turn") is null ? 0 : 8)),
            new("Scale", Read("scale") ?? 1), new("Alpha", Read("alpha") ?? 1), new("Turn", Read("turn") ?? 0),
            new("Move", move ?? default), new("Curve", read("curve") ?? "out"),
        ]);
    }
}
