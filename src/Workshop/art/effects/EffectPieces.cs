using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// What effects are put together from: each piece is one emitter, or a sign on the ground. Sizes are in metres; an effect inside a window is drawn in units of
/// the screen and says how many of them a metre is.
/// </summary>
public static class EffectPieces
{
    /// <summary>A piece's texture, whether it adds light, and its emitter's fields.</summary>
    public sealed record Piece(string Texture, bool Light, Action<TemplateNode, Words, float> Fill);

    static readonly Color Clear = Color.White with { A = 0 };

    public static readonly Dictionary<string, Piece> All = new()
    {
        ["fire"] = new("flame", false, (node, words, unit) => Cone(node, words, unit, rate: 26, life: (.5f, .9f), speed: (.9f, 1.8f), size: (.35f, .7f), 12, .22f, Fade("FFE27A", "FF9A2E", "D8401C"))),
        ["smoke"] = new("smoke", false, (node, words, unit) => Cone(node, words, unit, rate: 9, life: (1.6f, 2.8f), speed: (.4f, .9f), size: (.6f, 1.3f), 16, .3f, Fade("6A5E58", "4A4240", "3A3430"), swell: true)),
        ["dust"] = new("smoke", false, (node, words, unit) => Cone(node, words, unit, rate: 12, life: (.6f, 1.2f), speed: (.2f, .6f), size: (.4f, .9f), 70, .4f, Fade("D9BF92", "CDAE78", "B9986A"), swell: true)),
        ["fog"] = new("smoke", false, (node, words, unit) => Area(node, words, unit, rate: 3, life: (6, 10), fall: new(.3f, 0, 0), size: (5, 9), Fade("E8E4DA", "DDE3DA", "E8E4DA"))),
        ["cloud"] = new("smoke", false, (node, words, unit) => Area(node, words, unit, rate: 2.5f, life: (9, 14), fall: new(.5f, 0, 0), size: (7, 13), Fade("FFFFFF", "FFF9EA", "FFFFFF"))),
        ["sparks"] = new("spark", true, (node, words, unit) => Cone(node, words, unit, rate: 18, life: (.6f, 1.3f), speed: (1, 2.6f), size: (.05f, .12f), 40, .25f, Fade("FFF6C4", "FFC84A", "FF7A1E"), stretch: .06f)),
        ["glints"] = new("star", true, (node, words, unit) => Area(node, words, unit, rate: 7, life: (.5f, 1.1f), fall: new(0, .12f, 0), size: (.12f, .3f), Fade("FFFFFF", "FFE9A0", "FFC84A"))),
        ["burst"] = new("spark", true, (node, words, unit) => Once(node, words, unit, count: 30, life: (.4f, .8f), speed: (2.5f, 5), size: (.06f, .14f), Fade("FFFFFF", "FFD25E", "FF7A1E"), stretch: .08f)),
        ["glow"] = new("glow", true, (node, words, unit) => Held(node, words, unit, 1.6f, spin: 0, "FFC84A")),
        ["rays"] = new("rays", true, (node, words, unit) => Held(node, words, unit, 2.6f, spin: 14, "FFE9A0")),
        ["flash"] = new("glow", true, (node, words, unit) => Once(node, words, unit, count: 1, life: (.35f, .35f), speed: (0, 0), size: (2.4f, 2.4f), Fade("FFFFFF", "FFE9A0", "FFC84A"))),
        ["blast"] = new("blast", false, (node, words, unit) => Once(node, words, unit, count: 4, life: (.35f, .6f), speed: (.8f, 2), size: (1.1f, 2), [Color.White, Color.White, Color.White, Clear], swell: true)),
        ["shock"] = new("ring", true, (node, words, unit) => Once(node, words, unit, count: 1, life: (.5f, .5f), speed: (0, 0), size: (2.6f, 2.6f), Fade("FFFFFF", "FFD25E", "FF9A2E"), swell: true)),
        ["circle"] = new("circle", false, Circle),
        ["ring"] = new("ring", false, (node, words, unit) => Held(node, words, unit, 1.8f, spin: 30, "FFD25E")),
        ["motes"] = new("spark", true, (node, words, unit) => Cone(node, words, unit, rate: 14, life: (.9f, 1.6f), speed: (.5f, 1.1f), size: (.06f, .13f), 8, .5f, Fade("FFFFFF", "C9FFE6", "3CC08E"))),
        ["bubbles"] = new("ring", false, (node, words, unit) => Cone(node, words, unit, rate: 10, life: (.8f, 1.5f), speed: (.4f, .9f), size: (.1f, .26f), 14, .35f, Fade("D9B0FF", "8B55B8", "5A219A"))),
        ["rain"] = new("drop", false, (node, words, unit) => Area(node, words, unit, rate: 700, life: (.8f, 1), fall: new(1.2f, -16, 0), size: (.06f, .1f), Fade("DDEEFF", "BFD4EE", "BFD4EE"), stretch: .06f)),
        ["snow"] = new("flake", false, (node, words, unit) => Area(node, words, unit, rate: 90, life: (4, 6), fall: new(.4f, -1.7f, 0), size: (.14f, .3f), Fade("FFFFFF", "FFFFFF", "FFFFFF"))),
        ["sand"] = new("glow", false, (node, words, unit) => Area(node, words, unit, rate: 44, life: (1.6f, 2.6f), fall: new(9, .1f, 0), size: (5, 10), Fade("F0DDB470", "E8D0A070", "E8D0A070"))),
        ["gust"] = new("drop", false, (node, words, unit) => Area(node, words, unit, rate: 160, life: (.6f, 1.1f), fall: new(15, -.6f, 0), size: (.05f, .1f), Fade("FFF0CC", "F4DCAC", "F4DCAC"), stretch: .09f)),
        ["petals"] = new("petal", false, (node, words, unit) => Area(node, words, unit, rate: 6, life: (4, 6), fall: new(.5f, -.8f, 0), size: (.1f, .18f), Fade("F8C8CE", "F2A7B4", "E9899E"))),
        ["trail"] = new("smoke", false, (node, words, unit) => Cone(node, words, unit, rate: 30, life: (.3f, .7f), speed: (0, .1f), size: (.2f, .4f), 90, .05f, Fade("E8D6B0", "8A7A6A", "5A4E48"))),
        ["word"] = new("word", false, (node, words, unit) => Once(node, words, unit, count: 1, life: (1.1f, 1.1f), speed: (.7f, .7f), size: (2.2f, 2.2f), [Color.White, Color.White, Color.White, Clear])),
    };

    static Color[] Fade(string first, string middle, string last) => [Hex(first) with { A = 0 }, Hex(first), Hex(middle), Hex(last) with { A = 0 }];

    static Color Hex(string hex) => Color.TryParse(hex, out var colour) ? colour : throw new FormatException($"'{hex}' is no colour.");

    static void Cone(TemplateNode node, Words words, float unit, float rate, (float, float) life, (float, float) speed, (float, float) size, float spread, float width, Color[] colours, bool swell = false, float stretch = 0)
    {
        Common(node, words, unit, life, speed, size, colours, swell, stretch)
            .Set(nameof(Emitter.Rate), rate * words.Number("rate", 1))
            .Set(nameof(Emitter.Shape), EmitterShape.Cone)
            .Set(nameof(Emitter.ShapeSize), new Vector3(width * unit * words.Number("wide", 1)))
            .Set(nameof(Emitter.Spread), spread);
    }

    /// <summary>Falls or drifts through a wide box.</summary>
    static void Area(TemplateNode node, Words words, float unit, float rate, (float, float) life, Vector3 fall, (float, float) size, Color[] colours, float stretch = 0)
    {
        float wide = words.Number("wide", 1) * unit,
            pace = fall.Length();
        // Particles leave along the object's up.
        node.Rotation = Quaternion.CreateFromAxisAngle(fall.X == 0 ? Vector3.UnitX : Vector3.UnitZ, fall.X == 0 && fall.Y > 0 ? 0 : -MathF.Acos(fall.Y / pace));
        node.Position = unit == 1 ? new Vector3(0, wide * words.Number("high", .5f), 0) : default;
        float perSecond = rate * words.Number("rate", 1);
        Common(node, words, unit, life, (pace, pace), size, colours, false, stretch)
            .Set(nameof(Emitter.Rate), perSecond)
            // The air is full from the first moment.
            .Set(nameof(Emitter.Local), true)
            .Set(nameof(Emitter.Burst), (int)(perSecond * life.Item1))
            .Set(nameof(Emitter.Limit), (int)(perSecond * life.Item2 * 2) + 10)
            .Set(nameof(Emitter.Shape), EmitterShape.Box)
            .Set(nameof(Emitter.ShapeSize), new Vector3(wide, wide * words.Number("high", .5f), wide));
    }

    static void Once(TemplateNode node, Words words, float unit, int count, (float, float) life, (float, float) speed, (float, float) size, Color[] colours, bool swell = false, float stretch = 0)
    {
        AboveGround(node, words, unit, size.Item2);
        Common(node, words, unit, life, speed, size, colours, swell, stretch)
            // The game makes an effect first and moves it then: what is thrown at once must follow.
            .Set(nameof(Emitter.Local), true)
            .Set(nameof(Emitter.Rate), 0f)
            .Set(nameof(Emitter.Burst), count)
            .Set(nameof(Emitter.Duration), words.Number("again", 1))
            .Set(nameof(Emitter.Loop), words.Option("again") != "")
            .Set(nameof(Emitter.Shape), count == 1 ? EmitterShape.Point : EmitterShape.Ball)
            .Set(nameof(Emitter.ShapeSize), new Vector3(.1f * unit));
    }

    /// <summary>One picture that stays: it is thrown anew before the last one has faded.</summary>
    static void Held(TemplateNode node, Words words, float unit, float size, float spin, string tint)
    {
        var colour = Hex(words.Option("tint", tint));
        AboveGround(node, words, unit, size);
        Common(node, words, unit, (2, 2), (0, 0), (size, size), [colour with { A = 0 }, colour, colour with { A = 0 }], false, 0)
            .Set(nameof(Emitter.Rate), 1f).Set(nameof(Emitter.Burst), 1).Set(nameof(Emitter.Shape), EmitterShape.Point).Set(nameof(Emitter.Spin), new Vector2(spin)).Set(nameof(Emitter.Local), true);
    }

    /// <summary>In the world the ground would cut a picture off.</summary>
    static void AboveGround(TemplateNode node, Words words, float unit, float size) => node.Position = new Vector3(0, unit == 1 ? size * words.Number("size", 1) * .4f : 0, 0);

    /// <summary>Lies on the ground.</summary>
    static void Circle(TemplateNode node, Words words, float unit)
    {
        node.Position = new Vector3(0, .06f * unit, 0);
        node.Scale = new Vector3(1.1f * unit * words.Number("size", 1));
        node.Add(nameof(MeshDrawable));
    }

    static TemplatePart Common(TemplateNode node, Words words, float unit, (float Least, float Most) life, (float Least, float Most) speed, (float Least, float Most) size, Color[] colours, bool swell, float stretch)
    {
        float scale = unit * words.Number("size", 1);
        if (words.Option("tint") is { Length: > 0 } tint)
        {
            var wanted = Hex(tint);
            colours = [.. colours.Select(colour => Color.Lerp(wanted, colour, .25f) with { A = colour.A })];
        }

        return node.Add(nameof(Emitter))
            .Set(nameof(Emitter.Life), new Vector2(life.Least, life.Most))
            .Set(nameof(Emitter.Speed), new Vector2(speed.Least, speed.Most) * scale)
            .Set(nameof(Emitter.Size), new Vector2(size.Least, size.Most) * scale)
            .Set(nameof(Emitter.Colours), colours)
            .Set(nameof(Emitter.Stretch), stretch)
            .Set(nameof(Emitter.SizeOverLife), swell ? ValueCurve.Line(0, .35f, 1, 1) : null);
    }
}
