using System.Numerics;

namespace Workshop;

/// <summary>How somebody holds himself at one moment. Angles are in degrees.</summary>
/// <param name="Step">Place in the round of a stride or a breath, as an angle in radians.</param>
/// <param name="Pace">0 standing, 1 running.</param>
/// <param name="Look">Turn of the head.</param>
/// <param name="Wave">How far the free arm is raised in greeting, 0 to 1.</param>
public readonly record struct Bearing(float Step, float Pace, float Look = 0, float Wave = 0)
{
    public static Bearing Standing(float t) => new(t * 2 * MathF.Tau, 0, 24 * MathF.Pow(MathF.Sin(t * MathF.Tau), 3));

    public static Bearing Greeting(float t) => new(t * 2 * MathF.Tau, 0, 0, MathF.Min(1, 2 * MathF.Sin(t * MathF.PI)));

    /// <summary>He gathers himself, and leaps up and out of sight.</summary>
    public static Bearing Leaping(float t)
    {
        const float TakeOff = .35f;
        float flown = MathF.Max(0, t - TakeOff) / (1 - TakeOff);
        return new(0, 0, 0, MathF.Min(1, 3 * flown))
        {
            Crouch = t < TakeOff ? MathF.Sin(t / TakeOff * MathF.PI * .8f) : .5f * flown,
            Rise = 7 * flown,
        };
    }

    public static Bearing Sleeping(float t) =>
        new(t * MathF.Tau, 0) { Crouch = .55f + .05f * MathF.Sin(t * MathF.Tau), Lies = true };

    /// <summary>How far the knees are drawn up, 0 to 1.</summary>
    public float Crouch { get; init; }

    /// <summary>Metres above the ground.</summary>
    public float Rise { get; init; }

    public bool Lies { get; init; }

    public float Swing => MathF.Sin(Step) * Pace;
}

/// <summary>Somebody of the roster as he walks the cities: a large head, and clothes that move.</summary>
public sealed partial class Person
{
    const float Hip = .66f,
        HeadSize = 1.32f;

    static readonly Vector3 Gold = Solid.C(0xE2A93C),
        Linen = Solid.C(0xF4EAD2),
        Leather = Solid.C(0x5A3624),
        Boot = Solid.C(0x33282A),
        Steel = Solid.C(0xC4CED8),
        Wood = Solid.C(0x96602F);

    /// <summary>For sashes and hems of those whose own colours are plain.</summary>
    static readonly uint[] Accents = [0xC8341F, 0x2E8F86, 0xE0A030, 0x3B74B8, 0xB8456A, 0x5C9A48];

    readonly Solid _m = new();
    readonly General _who;
    readonly Bearing _now;
    readonly Vector3 _cloth,
        _accent,
        _skin;

    Person(General who, Bearing now)
    {
        (_who, _now, _skin) = (who, now, Solid.C(who.Skin) * 1.12f);
        _cloth = Dyed(Solid.C(who.ArmorColor));
        _accent = who.Kind == "npc" || who.Cape == 0 ? Solid.C(Accents[who.Id % Accents.Length]) : Dyed(Solid.C(who.Cape));
    }

    bool IsRobed => _who.Armor == Armor.Robe;

    bool IsArmoured => _who.Armor is Armor.Plate or Armor.Lamellar;

    public static Solid Of(General who, Bearing now) => new Person(who, now).Build();

    /// <summary>What is painted for a portrait looks dull at the size of a thumb.</summary>
    public static Vector3 Dyed(Vector3 colour)
    {
        var grey = new Vector3(Vector3.Dot(colour, new(.3f, .59f, .11f)));
        return Vector3.Clamp((grey + (colour - grey) * 1.08f) * 1.35f, new(.012f), new(.85f));
    }

    Solid Build()
    {
        float breath = MathF.Sin(_now.Step) * (1 - _now.Pace);
        if (_now.Lies)
        {
            _m.Tr(.8f, .22f, 0).RZ(82);
        }

        _m.Tr(0, Hip + _now.Rise - .2f * _now.Crouch + _now.Pace * (.02f - .035f * MathF.Cos(2 * _now.Step)), 0);
        Leg(1);
        Leg(-1);
        Skirt();
        _m.Tr(0, .008f * breath, 0).RX(11 * _now.Pace + 24 * _now.Crouch + .8f * breath).RY(9 * _now.Swing);
        Chest();
        Back();
        Arm(1);
        Arm(-1);
        _m.Tr(0, .5f, .01f).RY(_now.Look - 8 * _now.Swing).RX(-7 * _now.Pace - 3).RZ(6 * _now.Wave);
        _m.M = Matrix4x4.CreateScale(HeadSize) * _m.M;
        GeneralHead.Build(_m, _who, _skin);
        return _m;
    }

    void Leg(int side)
    {
        _m.Push();
        _m.Tr(side * .088f, 0, 0).RX(-side * _now.Swing * (IsRobed ? 32 : 46) - 8 * _now.Pace - 48 * _now.Crouch).RZ(side * 2.5f);
        new Lathe(6, IsRobed ? Linen * .8f : _cloth * .35f + new Vector3(.03f)).Turn(_m, (-.34f, .066f),
            (-.24f, .088f), (0, .08f));
        _m.Tr(0, -.31f, 0).RX(92 * _now.Crouch + _now.Pace * (34 + 34 * MathF.Cos(_now.Step) * side));
        new Lathe(6, Boot * 1.5f).Turn(_m, (-.31f, .052f), (-.06f, .072f), (.02f, .06f));
        new Lathe(6, Boot) { Depth = 1.8f }.Ball(_m, new(0, -.305f, .04f), .066f, .048f);
        _m.Pop();
    }

    /// <summary>A robe reaches the ankles, a coat the knees; both follow the legs.</summary>
    void Skirt()
    {
        float hem = IsRobed ? -.55f : -.27f,
            wide = IsRobed ? (_who.Female ? .31f : .28f) : .255f,
            swing = _now.Swing,
            pace = _now.Pace,
            crouch = _now.Crouch;
        Vector3 Follow(Vector3 p) =>
            p + new Vector3(0, pace * .12f + crouch * .3f, swing * p.X * 1.5f + pace * (p.Z * .7f - .06f) + crouch * .3f)
                * MathF.Max(0, -p.Y);
        var cloth = new Lathe(12, IsArmoured ? _accent : _cloth) { Depth = .84f, Bend = Follow, Foot = .85f };
        cloth.Turn(_m, (hem + .06f, wide - .008f), (hem * .4f, .215f), (.14f, .155f));
        (cloth with { Colour = IsArmoured ? Gold : _accent }).Turn(_m, (hem, wide), (hem + .06f, wide - .008f));
        if (IsArmoured)
        {
            (cloth with { Colour = _cloth, Stripe = _cloth * .7f, Open = 18 }).Turn(_m, (-.16f, .262f), (.12f, .175f));
        }

        // The ends of the sash.
        _m.Push();
        _m.Tr(.04f, .12f, .145f).RX(-14 - 16 * pace - 10 * swing);
        _m.Box(0, -.36f, 0, .085f, .36f, .014f, IsArmoured ? Gold : _accent * 1.1f, .6f);
        _m.Pop();
    }

    void Chest()
    {
        float wide = _who.Female ? .178f : .2f;
        var round = new Lathe(10, _cloth) { Depth = .76f };
        round.Turn(_m, (.1f, .16f), (.32f, wide), (.44f, wide), (.51f, .07f));
        (round with { Colour = IsRobed ? _accent : Leather, Depth = .84f }).Turn(_m, (.08f, .178f),
            (_who.Female ? .23f : .18f, .18f), (_who.Female ? .24f : .19f, .15f));
        new Lathe(6, Gold) { Depth = .4f }.Ball(_m, new(0, .135f, .152f), .04f, .04f);
        if (IsArmoured)
        {
            new Lathe(8, Gold) { Depth = .35f }.Ball(_m, new(0, .33f, .145f), .075f, .075f);
        }
        else
        {
            // The collar closes from left to right.
            foreach (int side in new[] { -1, 1 })
            {
                _m.Push();
                _m.Tr(-.012f, .27f, .147f + side * .003f).RZ(side * 24).RX(-7);
                _m.Box(0, 0, 0, .042f, .23f, .016f, Linen);
                _m.Pop();
            }
        }

        bool wrapped = IsArmoured || _who.Extras.Contains(Extra.Scarf);
        var collar = _who.Armor == Armor.Fur || !wrapped ? Linen : _accent;
        float thick = wrapped || _who.Armor == Armor.Fur ? .165f : .105f;
        new Lathe(8, collar) { Depth = .9f }.Turn(_m, (.44f, thick * .85f), (.49f, thick), (.545f, thick * .6f));
    }

    void Arm(int side)
    {
        bool holds = side < 0 && Held.ContainsKey(_who.Weapon);
        float wave = side > 0 ? _now.Wave : 0,
            still = 1 - _now.Pace,
            swing = side * _now.Swing * (holds ? 20 : 52) + still * 2 * MathF.Sin(_now.Step),
            // A free hand rests on the belt, or hangs.
            rest = !holds && (IsRobed || _who.Pose is Pose.Belt or Pose.Chest) ? still * (1 - wave) : 0,
            bend = holds ? -78 : -16 - 56 * _now.Pace - 62 * rest - 30 * wave;
        _m.Push();
        _m.Tr(side * (_who.Female ? .19f : .215f), .42f, 0).RX(swing)
            .RZ(side * (13 + wave * (112 + 14 * MathF.Sin(2 * _now.Step))));
        var sleeve = new Lathe(7, IsArmoured ? _accent : _cloth);
        sleeve.Turn(_m, (-.22f, .064f), (0, .07f), (.055f, 0));
        if (IsArmoured)
        {
            new Lathe(7, _cloth * 1.15f).Turn(_m, (-.07f, .112f), (.03f, .098f), (.085f, 0));
            new Lathe(7, Gold).Turn(_m, (-.1f, .116f), (-.07f, .112f));
        }

        _m.Tr(0, -.19f, 0).RY(side * (holds ? 14 : -46 * rest)).RX(bend);
        float cuff = IsRobed ? .112f : .052f;
        (sleeve with { Colour = IsRobed ? _cloth : Leather * 1.4f }).Turn(_m, (-.16f, cuff), (0, .066f), (.04f, 0));
        (sleeve with { Colour = IsRobed ? _accent : Linen, Foot = .5f }).Turn(_m, (-.17f, 0), (-.195f, cuff + .008f),
            (-.16f, cuff));
        new Lathe(6, _skin).Ball(_m, new(0, -.225f, 0), .05f, .056f);
        if (holds)
        {
            _m.Tr(0, -.23f, 0).RX(-bend + 22 * _now.Pace).RZ(side * -9);
            Held[_who.Weapon](_m);
        }

        _m.Pop();
    }
}
