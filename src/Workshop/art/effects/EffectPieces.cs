using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// What effects are put together from: each piece is one emitter, or a sign on the ground.
/// Sizes are in metres; an effect inside a window is drawn in units of the screen and says how many of them a metre is.
/// </summary>
public static class EffectPieces
{
    /// <summary>A piece's picture, and how its node is filled.</summary>
    public sealed record Piece(string Texture, Action<TemplateNode, Words, float> Fill)
    {
        /// <summary>It adds light instead of covering.</summary>
        public bool Light { get; init; }

        /// <summary>Its colour lies in the picture, which is drawn for each tint. This is the usual one.</summary>
        public string? Painted { get; init; }

        /// <summary>The name that <see cref="Particles"/> draws it by.</summary>
        public string Picture(string tint = "") => Painted is null ? Texture : $"{Texture}_{(tint.Length > 0 ? tint : Painted)}";
    }

    /// <summary>How the particles of a piece live. Ranges are least and most; colours are spread over the life.</summary>
    sealed record Flow(float Rate, (float, float) Life, (float, float) Speed, (float, float) Size, string Colours)
    {
        public ValueCurve? Growth { get; init; }
        public float Stretch { get; init; }
        public float Spin { get; init; }
        public float Weight { get; init; }
        public float Drag { get; init; }
        public float Flutter { get; init; }
        public bool Lying { get; init; }

        /// <summary>A tint goes into the picture, not into the colours.</summary>
        public bool Painted { get; init; }
    }

    const string Gold = "FFD25E",
        Fading = "FFFFFF FFFFFF FFFFFF FFFFFF FFFFFF00";

    static readonly ValueCurve Swell = Curve(.35f, .75f, .9f, 1),
        Lick = Curve(.5f, 1, .7f, .1f),
        Twinkle = Curve(0, 1, .6f, 0),
        Pop = Curve(.3f, 1.1f, 1, 1, 1, 1, 1, 1),
        Dwindle = Curve(1, 1, .7f, 0);

    public static readonly Dictionary<string, Piece> All = new()
    {
        ["fire"] = Rising("flame", new(24, (.5f, .85f), (.7f, 1.5f), (.6f, 1.05f), "FFFFFF FFFFFF FFFFFF FFFFFF") { Growth = Lick, Painted = true }, spread: 8, width: .22f, height: .25f) with { Painted = "FF8A24" },
        ["smoke"] = Rising("puff", new(5, (1.8f, 2.8f), (.7f, 1.1f), (.8f, 1.4f), "6A5A5C00 6A5A5CC8 7A6E7098 8A808450 8A808400")
        {
            Growth = Swell,
            Spin = 14,
            Weight = -.1f,
        }, spread: 14, width: .25f, height: .8f),
        ["plume"] = Plume(Rising("puff",
            new(1.6f, (10, 13), (.24f, .34f), (1, 1.5f), "5E545C00 6A6068B0 857A7C90 A0969050 B8AEA600")
            {
                Growth = Swell,
                Spin = 5,
            }, spread: 5, width: .2f, height: 0)),
        ["dust"] = Rising("puff", new(11, (.6f, 1.1f), (.5f, 1.1f), (.55f, 1), "F0DDB400 F0DDB4D0 E3CDA090 D9BF9200")
        {
            Growth = Swell,
            Spin = 30,
            Drag = 1.2f,
        }, spread: 75, width: .4f, height: .3f),
        ["sparks"] = Rising("shard", new(16, (.6f, 1.3f), (1, 2.6f), (.1f, .2f), "FFF6C4 FFD25E FF9A2E FF7A1E00")
        {
            Growth = Dwindle,
            Stretch = .04f,
            Flutter = 8,
        }, spread: 35, width: .25f, height: .3f),
        ["motes"] = Rising("star",
            new(12, (.9f, 1.5f), (.8f, 1.4f), (.3f, .55f), "FFFFFF C9FFE6 8FE8C0 3CC08E") { Growth = Twinkle }, spread: 6,
            width: .6f, height: .1f),
        ["gleams"] = Rising("gleam", new(14, (.7f, 1.2f), (1, 1.9f), (.3f, .62f), "FFFFFF FFFFFF FFFFFF FFFFFF00") { Growth = Twinkle, Painted = true }, spread: 4, width: .6f, height: 1.2f) with { Painted = "6CE05A" },
        ["crystals"] = Rising("crystal", new(12, (.9f, 1.3f), (0, .1f), (.9f, 1.5f), "FFFFFF FFFFFF FFFFFF FFFFFF FFFFFF00") { Growth = Pop, Painted = true }, spread: 4, width: .5f, height: 1.5f) with { Painted = "7CDCF8" },
        ["bubbles"] = Rising("bubble", new(9, (.9f, 1.6f), (.6f, 1.2f), (.2f, .45f), "D9B0FF00 D9B0FF B080E0 8B55B8 5A219A00")
        {
            Growth = Swell,
            Flutter = 5,
        }, spread: 14, width: .45f, height: .3f),
        ["crosses"] = Rising("cross", new(9, (.9f, 1.2f), (.7f, 1.2f), (.36f, .6f), Fading) { Growth = Pop, Painted = true }, spread: 4, width: .5f, height: 2) with { Painted = "5CE060" },
        ["ups"] = Rising("up", new(9, (.7f, .9f), (1.3f, 1.9f), (.42f, .62f), Fading) { Growth = Pop, Painted = true }, spread: 0, width: .5f, height: 1.6f) with { Painted = Gold },
        ["downs"] = Rising("down", new(9, (.7f, .9f), (-1.4f, -1), (.42f, .62f), Fading) { Growth = Pop, Painted = true }, spread: 0, width: .5f, height: 4.6f) with { Painted = "A060E8" },
        ["blades"] = Rising("blade", new(8, (.7f, .9f), (.8f, 1.2f), (.9f, 1.2f), Fading) { Growth = Pop, Painted = true }, spread: 0, width: .5f, height: 2) with { Painted = "BFE4FF" },
        ["flags"] = Rising("flag", new(8, (.9f, 1.1f), (.3f, .5f), (.9f, 1.1f), Fading) { Growth = Pop, Painted = true }, spread: 0, width: .5f, height: 2) with { Painted = "F2AA2A" },
        ["skulls"] = Rising("skull", new(7, (.9f, 1.2f), (.6f, 1), (.45f, .7f), Fading) { Growth = Pop, Painted = true }, spread: 4, width: .5f, height: 2) with { Painted = "A8E030" },
        ["bolts"] = Rising("bolt", new(7, (.16f, .26f), (0, 0), (3.6f, 4.4f), "FFFFFF FFFFFF FFFFFF80") { Painted = true }, spread: 0, width: .5f, height: 4.6f) with { Painted = "A890FF" },
        ["slashes"] = Rising("slash", new(7, (.24f, .3f), (0, 0), (2, 2.8f), Fading) { Growth = Swell, Spin = 260, Painted = true }, spread: 0, width: .3f, height: 2) with { Painted = "FFB040" },
        ["whirl"] = Rising("slash", new(14, (.5f, .7f), (1.6f, 2.6f), (2, 3), "FFFFFF00 FFFFFFE0 FFFFFFC0 FFFFFF00") { Growth = Swell, Spin = 600, Lying = true, Painted = true }, spread: 0, width: .05f, height: .3f) with { Painted = "D8F4FF" },
        ["shafts"] = Falling("shaft", new(70, (.4f, .45f), (0, 0), (.32f, .36f), "FFFFFF00 FFFFFF FFFFFF FFFFFF") { Stretch = .06f, Painted = true }, new(4, -11, 0)) with { Painted = Gold },
        ["thrusts"] = Falling("shaft", new(18, (.25f, .3f), (0, 0), (.6f, .75f), "FFFFFF00 FFFFFF FFFFFF FFFFFF") { Stretch = .16f, Painted = true }, new(14, -4, 0)) with { Painted = "9CD8FF" },
        ["boulders"] = Falling("rock", new(12, (.42f, .45f), (0, 0), (.8f, 1.4f), "FFFFFF00 FFFFFF FFFFFF FFFFFF") { Spin = 160, Painted = true }, new(2, -11, 0)) with { Painted = "A8845C" },
        ["stone"] = new("rock", static (node, words, unit) =>
            Add(node, words, unit, new(0, (1e6f, 1e6f), (0, 0), (1, 1), "FFFFFF") { Painted = true })
                .Set(nameof(Emitter.Burst), 1).Set(nameof(Emitter.Shape), EmitterShape.Point)
                .Set(nameof(Emitter.Spin), new Vector2(220)).Set(nameof(Emitter.Local), true))
        { Painted = "8A7E6E" },
        ["trail"] = Rising("puff",
            new(40, (.35f, .7f), (0, .15f), (.35f, .6f), "F4E7CBE0 B8A898A0 8A7E7A00") { Growth = Swell, Spin = 40 }, spread: 89,
            width: .05f, height: 0),

        ["glints"] = Filling("star", new(7, (.5f, 1.1f), (0, 0), (.25f, .55f), "FFFFFF FFF6D8 FFE9A0 FFC84A") { Growth = Twinkle }, new(0, .12f, 0)),
        ["fog"] = Filling("mist", new(1.6f, (6, 10), (0, 0), (8, 13), "E8E4DA00 E8E4DA90 DDE3DA90 E8E4DA00"), new(.4f, 0, 0)),
        ["cloud"] = Filling("cloud", new(1, (9, 14), (0, 0), (7, 12), "FFFFFF00 FFFFFFD8 FFFFFFD8 FFF9EAD8 FFFFFF00"), new(.5f, 0, 0)),
        ["rain"] = Filling("drop", new(700, (.6f, .8f), (0, 0), (.06f, .1f), "E8F2FFC0 DDEEFFC0") { Stretch = .06f }, new(2.5f, -18, 0)),
        ["splashes"] = Filling("ring", new(160, (.3f, .45f), (0, 0), (.5f, .9f), "E8F2FFD0 E8F2FF00") { Growth = Swell, Lying = true }, default),
        ["snow"] = Filling("flake", new(130, (4, 6), (0, 0), (.14f, .3f), "FFFFFF00 FFFFFF FFFFFF FFFFFF FFFFFF00") { Spin = 50, Flutter = 4 }, new(.5f, -1.7f, 0)),
        ["sand"] = Filling("mist", new(9, (1.6f, 2.6f), (0, 0), (8, 14), "F0DDB400 F0D49CA0 E8C488A0 E8D0A000"), new(9, .1f, 0)),
        ["gust"] = Filling("drop", new(120, (.6f, 1.1f), (0, 0), (.06f, .11f), "FFF0CC00 FFF0CC F4DCAC F4DCAC00") { Stretch = .11f }, new(15, -.6f, 0)),
        ["petals"] = Filling("petal", new(6, (4, 6), (0, 0), (.14f, .24f), "F8C8CE00 F8C8CE F8C8CE F2A7B4 E9899E00") { Spin = 90, Flutter = 3 }, new(.5f, -.8f, 0)),

        ["burst"] = Once("shard", new(26, (.45f, .85f), (4, 8), (.1f, .22f), "FFFFFF FFD25E FF9A2E FF7A1E") { Growth = Dwindle, Stretch = .04f, Drag = 3, Weight = 4 }),
        ["blast"] = Once("blast", new(1, (.38f, .38f), (0, 0), (2.8f, 2.8f), "FFFFFF FFFFFF FFFFFF FFFFFF00") { Growth = Swell, Spin = 20, Painted = true }) with { Painted = "FF8A24" },
        ["flash"] = Once("glow", new(1, (.4f, .4f), (0, 0), (2.8f, 2.8f), "FFFFFF FFE9A0 FFC84A00")) with { Light = true },
        ["shock"] = Once("ring", new(1, (.5f, .5f), (0, 0), (3, 3), "FFF6D8 FFD25E FF9A2E00") { Growth = Swell, Lying = true }),
        ["sign"] = Once("seal", new(1, (1.7f, 1.7f), (0, 0), (2.2f, 2.2f), $"{Gold}00 {Gold} {Gold} {Gold} {Gold}00") { Growth = Pop, Spin = 30, Lying = true }),
        ["dome"] = Once("dome", new(1, (1.7f, 1.7f), (0, 0), (2.4f, 2.4f), Fading) { Growth = Pop, Painted = true }) with { Painted = "6CC4FF" },
        ["stamp"] = Once("stamp", new(1, (1.4f, 1.4f), (0, 0), (1.4f, 1.4f), Fading) { Growth = Curve(2.4f, 1, 1, 1, 1, 1, 1, 1), Painted = true }) with { Painted = "E8452E" },
        ["word"] = Once("word", new(1, (1.1f, 1.1f), (.4f, .4f), (2.4f, 2.4f), "FFFFFF FFFFFF FFFFFF FFFFFF FFFFFF00") { Growth = Pop }),

        // As wide as a general's portrait and, drawn out upwards, as high. The game puts his picture in.
        ["likeness"] = Once("glow", new(1, (.9f, .9f), (.3f, .3f), (5.5f, 5.5f), "FFFFFF00 FFFFFFD0 FFE9A070 FFC84A00") { Growth = Curve(1, 1.1f, 1.35f), Stretch = 6.1f }) with { Light = true },

        ["glow"] = Held("glow", 1.8f, spin: 0, "FFC84A", light: true),
        ["rays"] = Held("rays", 2.8f, spin: 14, "FFE9A0", light: true),
        ["ring"] = Held("seal", 2.1f, spin: 30, Gold, light: false),
        ["veil"] = new("plain",
            (node, words, unit) => Add(node, words, unit, new(0, (1e6f, 1e6f), (0, 0), (60, 60), words.Option("colour")))
                .Set(nameof(Emitter.Burst), 1).Set(nameof(Emitter.Shape), EmitterShape.Point)),
        ["circle"] = new("circle", Circle) { Painted = Gold },
    };

    static ValueCurve Curve(params float[] values) =>
        new([.. values.Select((value, i) => new CurveKey(i / (values.Length - 1f), value))]);

    static Color Hex(string hex) =>
        Color.TryParse(hex, out var colour) ? colour : throw new FormatException($"'{hex}' is not a colour.");

    static Vector2 Range((float Least, float Most) range) => new(range.Least, range.Most);

    /// <summary>In the world some pieces hang at a height; in a window they stand at its middle.</summary>
    static Vector3 Above(float height, Words words, float unit) =>
        unit == 1 ? new Vector3(0, height * MathF.Min(words.Number("size", 1), 2), 0) : default;

    /// <summary>Rises from a spot for as long as the effect is shown.</summary>
    static Piece Rising(string texture, Flow flow, float spread, float width, float height) => new(texture, (node, words, unit) =>
    {
        node.Position = Above(height, words, unit);
        Add(node, words, unit, flow)
            .Set(nameof(Emitter.Burst), (int)(flow.Rate / 4))
            .Set(nameof(Emitter.Shape), EmitterShape.Cone)
            .Set(nameof(Emitter.ShapeSize), new Vector3(width * unit * words.Number("wide", 1)))
            .Set(nameof(Emitter.Spread), spread);
    });

    /// <summary>A column that has stood for long, and leans with the wind.</summary>
    static Piece Plume(Piece rising) => rising with
    {
        Fill = (node, words, unit) =>
        {
            rising.Fill(node, words, unit);
            node.Parts[0].Set(nameof(Emitter.Warm), true)
                .Set(nameof(Emitter.Drift), new Vector3(0, 0, .1f) * unit * words.Number("size", 1));
        },
    };

    /// <summary>Comes down on a spot along one way, which a caster of the other side turns round.</summary>
    static Piece Falling(string texture, Flow flow, Vector3 way) => new(texture, (node, words, unit) =>
    {
        var speed = way * unit * words.Number("size", 1);
        node.Position = (-speed * flow.Life.Item1) + Above(.6f, words, unit);
        Add(node, words, unit, flow)
            .Set(nameof(Emitter.Drift), speed)
            .Set(nameof(Emitter.Shape), EmitterShape.Box)
            .Set(nameof(Emitter.ShapeSize), new Vector3(.5f, 0, .5f) * unit * words.Number("wide", 1));
    });

    /// <summary>Falls or drifts through a wide box, which is full from the first moment.</summary>
    static Piece Filling(string texture, Flow flow, Vector3 drift) => new(texture, (node, words, unit) =>
    {
        float wide = words.Number("wide", 1) * unit;
        var box = new Vector3(wide, wide * words.Number("high", .5f), unit == 1 ? wide : 0);
        var speed = drift * unit * words.Number("size", 1);
        node.Position = unit == 1 ? new Vector3(0, box.Y + .08f, 0) : default;

        // What drifts starts further back, so that it crosses the middle in the middle of its life.
        node.Position -= speed * (unit == 1 ? Vector3.UnitX : Vector3.One) * (flow.Life.Item1 / 2);
        Add(node, words, unit, flow)
            .Set(nameof(Emitter.Drift), speed)
            .Set(nameof(Emitter.Warm), true)
            .Set(nameof(Emitter.Shape), EmitterShape.Box)
            .Set(nameof(Emitter.ShapeSize), box);
    });

    /// <summary>Its rate is the number of particles, thrown all at once; <c>again=SECONDS</c> repeats that.</summary>
    static Piece Once(string texture, Flow flow) => new(texture, (node, words, unit) =>
    {
        node.Position = flow.Lying ? Above(.08f, words, unit) : Above(1, words, unit);
        Add(node, words, unit, flow with { Rate = 0 })
            .Set(nameof(Emitter.Burst), (int)flow.Rate)
            .Set(nameof(Emitter.Duration), words.Number("again", 1))
            .Set(nameof(Emitter.Loop), words.Option("again") != "")
            .Set(nameof(Emitter.Shape), flow.Rate == 1 ? EmitterShape.Point : EmitterShape.Ball)
            .Set(nameof(Emitter.ShapeSize), new Vector3(.1f * unit));
    });

    /// <summary>
    /// One picture that stays: it is thrown again before the last one has faded.
    /// By daylight it can add less light than in a window.
    /// </summary>
    static Piece Held(string texture, float size, float spin, string colour, bool light) => new(texture, (node, words, unit) =>
    {
        node.Position = Above(.9f, words, unit);
        Add(node, words, unit,
            new(1, (2, 2), (0, 0), (size, size), $"{colour}00 {colour}{(unit == 1 && light ? "90" : "FF")} {colour}00"))
            .Set(nameof(Emitter.Warm), true)
            .Set(nameof(Emitter.Shape), EmitterShape.Point)
            .Set(nameof(Emitter.Spin), new Vector2(spin))
            .Set(nameof(Emitter.Local), true);
    })
    { Light = light };

    /// <summary>Lies on the ground.</summary>
    static void Circle(TemplateNode node, Words words, float unit)
    {
        node.Position = new Vector3(0, .06f * unit, 0);
        node.Scale = new Vector3(1.1f * unit * words.Number("size", 1));
        node.Add(nameof(MeshDrawable));
    }

    static TemplatePart Add(TemplateNode node, Words words, float unit, Flow flow)
    {
        float scale = unit * words.Number("size", 1),
            rate = flow.Rate * words.Number("rate", 1);
        var colours = flow.Colours.Split(' ').Select(Hex).ToArray();
        if (words.Option("tint") is { Length: > 0 } tint && !flow.Painted)
        {
            // Light at first, as the usual colours are.
            colours = [.. colours.Select((colour, i) =>
                Color.Lerp(Hex(tint), Hex("FFF3D8"), .35f * (1 - (float)i / colours.Length)) with { A = colour.A })];
        }

        return node.Add(nameof(Emitter))
            .Set(nameof(Emitter.Rate), rate)
            .Set(nameof(Emitter.Delay), words.Number("after", 0))
            .Set(nameof(Emitter.Limit), (int)(rate * flow.Life.Item2) + 40)
            .Set(nameof(Emitter.Life), Range(flow.Life))
            .Set(nameof(Emitter.Speed), Range(flow.Speed) * scale)
            .Set(nameof(Emitter.Size), Range(flow.Size) * scale)
            .Set(nameof(Emitter.Colours), colours)
            .Set(nameof(Emitter.SizeOverLife), flow.Growth)
            .Set(nameof(Emitter.Stretch), flow.Stretch)
            .Set(nameof(Emitter.Spin), new Vector2(-flow.Spin, flow.Spin))
            .Set(nameof(Emitter.Pull), new Vector3(0, -flow.Weight * scale, 0))
            .Set(nameof(Emitter.Drag), flow.Drag)
            .Set(nameof(Emitter.Turbulence), flow.Flutter * scale)
            .Set(nameof(Emitter.Lying), flow.Lying && unit == 1)
            // In a window they move along with it.
            .Set(nameof(Emitter.Local), unit != 1);
    }
}
