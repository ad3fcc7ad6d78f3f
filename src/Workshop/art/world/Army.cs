using System.Numerics;
using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

public enum Soldier
{
    Spear,
    Archer,
    Sword,
    Horse,
    General,
}

/// <summary>The special troops of an arm are known by what they carry on their backs, and its general by his gold.</summary>
public enum Corps
{
    Line,
    Guard,
    Raid,
    Command,
}

public enum Motion
{
    Idle,
    Run,
    Attack,
    Shoot,
    Climb,
    Cheer,
    Die,
}

/// <summary>Soldiers: one skeleton, poses as joint angles, baked to plain meshes (same topology in every frame)</summary>
public static partial class Army
{
    /// <summary>
    /// HP and HY are pitch and yaw of the head, WP and WY of the weapon. Left and right: hip (LH), knee, arm, how far that is
    /// spread (LO), elbow.
    /// </summary>
    public enum Joint
    {
        Z,
        Hip,
        Fall,
        Yaw,
        Pitch,
        Roll,
        HP,
        HY,
        LH,
        LK,
        RH,
        RK,
        LA,
        LO,
        LE,
        RA,
        RO,
        RE,
        WP,
        WY,
        Pull,
        N,
    }

    static float[] K(params (Joint j, float v)[] a)
    {
        var p = new float[(int)Joint.N];
        p[(int)Joint.Hip] = .62f;
        p[(int)Joint.LA] = -18;
        p[(int)Joint.LO] = 14;
        p[(int)Joint.LE] = -55;
        p[(int)Joint.RA] = -12;
        p[(int)Joint.RO] = 16;
        p[(int)Joint.RE] = -62;
        p[(int)Joint.LH] = -6;
        p[(int)Joint.RH] = 8;
        p[(int)Joint.LK] = 4;
        p[(int)Joint.RK] = 4;
        foreach (var (j, v) in a)
        {
            p[(int)j] = v;
        }

        return p;
    }

    static readonly float[][] _idle =
    {
        K(), K((Joint.Hip, .605f), (Joint.Pitch, 3), (Joint.LE, -58), (Joint.RE, -66), (Joint.LK, 9), (Joint.RK, 9)),
    };

    static readonly float[][] _run =
    {
        K((Joint.Pitch, 16), (Joint.LH, -55), (Joint.LK, 30), (Joint.RH, 38), (Joint.RK, 40), (Joint.LA, 25), (Joint.RA, -50), (Joint.WP, 62), (Joint.Yaw, 10)),
        K((Joint.Pitch, 14), (Joint.Hip, .68f), (Joint.LH, -15), (Joint.LK, 10), (Joint.RH, -5), (Joint.RK, 95), (Joint.LA, -10), (Joint.RA, -30), (Joint.WP, 66)),
        K((Joint.Pitch, 16), (Joint.RH, -55), (Joint.RK, 30), (Joint.LH, 38), (Joint.LK, 40), (Joint.LA, -45), (Joint.RA, 5), (Joint.WP, 62), (Joint.Yaw, -10)),
        K((Joint.Pitch, 14), (Joint.Hip, .68f), (Joint.RH, -15), (Joint.RK, 10), (Joint.LH, -5), (Joint.LK, 95), (Joint.LA, -10), (Joint.RA, -30), (Joint.WP, 66)),
    };

    static readonly float[][] _thrust =
    {
        K((Joint.Yaw, 38), (Joint.LH, -25), (Joint.RH, 22), (Joint.Hip, .58f), (Joint.LK, 30), (Joint.RA, 30), (Joint.RE, -85),
            (Joint.WP, 84), (Joint.HY, -38), (Joint.LA, -50)),
        K(
            (Joint.Yaw, -28),
            (Joint.Pitch, 16),
            (Joint.Z, .4f),
            (Joint.Hip, .54f),
            (Joint.LH, -58),
            (Joint.LK, 58),
            (Joint.RH, 38),
            (Joint.RK, 4),
            (Joint.RA, -88),
            (Joint.RE, -6),
            (Joint.WP, 92),
            (Joint.HY, 28),
            (Joint.LA, 15)
        ),
        K((Joint.Yaw, 10), (Joint.Hip, .6f), (Joint.LH, -20), (Joint.LK, 20), (Joint.RA, -20), (Joint.WP, 80), (Joint.HY, -10)),
    };

    static readonly float[][] _slash =
    {
        K((Joint.Yaw, 35), (Joint.RA, -165), (Joint.RE, -50), (Joint.WP, -30), (Joint.HY, -35), (Joint.LH, -20), (Joint.RH, 20)),
        K((Joint.Yaw, -35), (Joint.Pitch, 22), (Joint.Z, .2f), (Joint.RA, -60), (Joint.RE, -8), (Joint.WP, 115), (Joint.HY, 30),
            (Joint.LH, -50), (Joint.LK, 50), (Joint.RH, 35), (Joint.Hip, .55f)),
        K((Joint.RA, -25), (Joint.WP, 60)),
    };

    static readonly float[] _nocked = K((Joint.Yaw, -55), (Joint.HY, 55), (Joint.LO, 60), (Joint.LA, 0), (Joint.LE, 0),
        (Joint.RA, -40), (Joint.RE, -70), (Joint.LH, -12), (Joint.RH, 14)),
        _drawn = K((Joint.Yaw, -78), (Joint.HY, 76), (Joint.LO, 97), (Joint.LA, 0), (Joint.LE, 0), (Joint.RO, 88), (Joint.RA, 0),
            (Joint.RE, 0), (Joint.Pull, 1), (Joint.Roll, 6), (Joint.Hip, .6f), (Joint.LH, -14), (Joint.RH, 16)),
        _loosed = K((Joint.Yaw, -78), (Joint.HY, 76), (Joint.LO, 97), (Joint.LA, 0), (Joint.LE, 0), (Joint.RO, 100),
            (Joint.RA, 10), (Joint.RE, 0), (Joint.Pull, .15f), (Joint.Roll, 4));

    /// <summary>The string is let go after four fifths of the motion, when the battle sends the volley off.</summary>
    static readonly float[][] _shoot = [_nocked, _drawn, _drawn, _drawn, _drawn, _loosed, _nocked];

    static readonly float[][] _climb =
    [
        K((Joint.Pitch, 12), (Joint.HP, -28), (Joint.LA, -150), (Joint.LE, -18), (Joint.RA, -62), (Joint.RE, -70),
            (Joint.RH, -88), (Joint.RK, 100), (Joint.LH, -14), (Joint.LK, 16), (Joint.Roll, -5)),
        K((Joint.Pitch, 12), (Joint.HP, -28), (Joint.RA, -150), (Joint.RE, -18), (Joint.LA, -62), (Joint.LE, -70),
            (Joint.LH, -88), (Joint.LK, 100), (Joint.RH, -14), (Joint.RK, 16), (Joint.Roll, 5)),
    ];

    /// <summary>The weapon goes up, and the man with it.</summary>
    static readonly float[][] _cheer =
    [
        K((Joint.Hip, .56f), (Joint.LK, 34), (Joint.RK, 34), (Joint.LH, -20), (Joint.RH, -14), (Joint.RA, -110), (Joint.RE, -60),
            (Joint.LA, -70), (Joint.WP, 10)),
        K((Joint.Hip, .8f), (Joint.Pitch, -8), (Joint.HP, -16), (Joint.RA, -172), (Joint.RE, -6), (Joint.RO, 22),
            (Joint.LA, -150), (Joint.LE, -12), (Joint.LO, 30)),
    ];

    static readonly float[][] _die =
    {
        K((Joint.Pitch, -18), (Joint.HP, -20), (Joint.LO, 50), (Joint.RO, 55), (Joint.LA, -30), (Joint.Hip, .58f), (Joint.LK, 25), (Joint.RK, 25)),
        K((Joint.Fall, -40), (Joint.Pitch, -12), (Joint.Hip, .5f), (Joint.LH, -45), (Joint.LK, 55), (Joint.RH, -20),
            (Joint.RK, 50), (Joint.LO, 85), (Joint.RO, 85), (Joint.WP, 8)),
        K((Joint.Fall, -86), (Joint.Hip, .62f), (Joint.LH, -18), (Joint.LK, 22), (Joint.RH, 4), (Joint.RK, 8), (Joint.LO, 70),
            (Joint.RO, 110), (Joint.LE, -10), (Joint.RE, -20), (Joint.WP, 2), (Joint.HP, -8)),
    };

    static float[] Pose(Motion a, Soldier u, float t)
    {
        var k = a switch
        {
            Motion.Run => _run,
            Motion.Attack => u is Soldier.Spear or Soldier.Horse ? _thrust : _slash,
            Motion.Shoot => _shoot,
            Motion.Climb => _climb,
            Motion.Cheer => _cheer,
            Motion.Die => _die,
            _ => _idle,
        };
        bool loop = a is Motion.Idle or Motion.Run or Motion.Attack or Motion.Climb or Motion.Cheer;
        float f = loop ? t * k.Length : t * (k.Length - 1);
        int i = (int)f;
        f -= i;
        f = f * f * (3 - 2 * f);
        var p = k[Math.Min(i, k.Length - 1) % k.Length];
        var q = k[loop ? (i + 1) % k.Length : Math.Min(i + 1, k.Length - 1)];
        var r = new float[p.Length];
        for (int j = 0; j < r.Length; j++)
        {
            r[j] = p[j] + (q[j] - p[j]) * f;
        }

        return r;
    }

    static readonly Vector3 _steel = Solid.C(0xB9C4CE),
        _dark = Solid.C(0x4A3A36),
        _wood = Solid.C(0x8A5630),
        _gold = Solid.C(0xE2A93C),
        skin = Solid.C(0xE0A47A),
        _boot = Solid.C(0x3C2C28),
        _hair = Solid.C(0x2A1E1C),
        _bone = Solid.C(0xEFE2C6);

    public static Solid Man(
        Soldier u, Motion an, float t, Vector3 team, bool ride = false, Solid? into = null, Corps corps = Corps.Line)
    {
        var m = into ?? new Solid();
        new Body(m, u, corps, an, Pose(an, u, t), team, ride).Build();
        return m;
    }

    /// <summary>
    /// Each general has a head of his own. The game puts it on by the model's last three vertices:
    /// the neck, before it, and over it.
    /// </summary>
    static void MarkNeck(Solid m, Matrix4x4 neck)
    {
        const float Small = .03f;
        Vector3 At(float up, float ahead) => Vector3.Transform(new Vector3(0, up, ahead), neck);
        m.T.Add(new Tri { A = At(0, 0), B = At(Small, 0), C = At(0, Small), CA = skin, CB = skin, CC = skin });
    }

    /// <summary>A trace of the side's colour marks it for the baker, which gives it the metal of the troop's rank.</summary>
    static Vector3 Metal(Vector3 team) => Vector3.Lerp(_steel, team, .06f);

    static void Carry(Solid m, Corps corps, Vector3 team)
    {
        if (corps == Corps.Guard)
        {
            m.Cyl(new(0, .4f, -.2f), new(0, .4f, -.25f), .42f, .42f, 8, _gold);
            m.Cyl(new(0, .4f, -.25f), new(0, .4f, -.33f), .34f, .16f, 8, team);
        }

        foreach (int side in corps == Corps.Raid ? new[] { -1, 1 } : [])
        {
            m.Cyl(new(0, .2f, -.2f), new(side * .26f, 1.3f, -.3f), .016f, .016f, 3, _wood);
            m.Sheet(new(side * .16f, .86f, -.26f), new(side * .55f, .92f, -.5f), new(side * .58f, 1.08f, -.52f),
                new(side * .26f, 1.3f, -.3f), team, team * 1.15f);
        }
    }

    public static Solid Rider(
        Motion an, float t, Vector3 team, Soldier rider = Soldier.Horse, uint coat = 0x7A4A2C, Corps corps = Corps.Line)
    {
        var m = new Solid();
        var c = Solid.C(coat);
        var mane = corps == Corps.Command ? _gold : c * .3f;
        float ph = t * MathF.Tau;
        bool run = an is Motion.Run or Motion.Attack or Motion.Climb;
        float bob = run ? MathF.Sin(ph) * .07f : 0,
            fall = an == Motion.Die ? Math.Clamp(t * 1.3f, 0, 1) : 0;
        m.Push();
        m.Tr(0, .25f * fall, 0);
        m.RZ(82 * fall);
        m.Tr(0, .98f + bob - .1f * fall, 0);
        m.RX((run ? MathF.Cos(ph) * 6 : 0) - (an == Motion.Climb ? 34 : 0) - (an == Motion.Cheer ? 7 - MathF.Cos(ph) * 7 : 0));

        // The barrel lies along z, and the cloth around it is open below.
        bool near = Solid.Lod == 0;
        m.Push();
        m.Tr(0, .02f, 0);
        m.RX(90);
        new Lathe(near ? 12 : 6, c) { Foot = .95f }.Turn(m, (-.76f, 0), (-.66f, .2f), (-.42f, .275f), (.3f, .255f),
            (.62f, .2f), (.72f, 0));
        static Vector3 Hang(Vector3 p) => p.Z > 0 ? p with { X = p.X * 1.12f, Z = p.Z * 1.25f } : p;
        var cloth = new Lathe(near ? 10 : 6, team) { Open = 48, Bend = Hang };
        cloth.Turn(m, (-.38f, .315f), (.24f, .3f));
        (cloth with { Colour = corps == Corps.Command ? _gold : team * .7f }).Turn(m, (-.46f, .312f), (-.38f, .315f));
        (cloth with { Open = 0, Bend = null }).Turn(m, (.46f, .268f), (.65f, .2f));
        m.Pop();
        m.Push();
        m.Tr(0, .1f, .5f);
        m.RX(run ? 44 + MathF.Sin(ph) * 6 : 30);
        new Lathe(near ? 10 : 6, c) { Depth = 1.25f }.Turn(m, (-.04f, .2f), (.54f, .115f));
        m.Box(0, .06f, -.17f, .06f, .54f, .12f, mane);
        m.Tr(0, .52f, 0);
        m.RX(58);
        new Lathe(near ? 10 : 6, c).Turn(m, (-.16f, .05f), (-.06f, .14f), (.16f, .1f), (.3f, .095f), (.38f, 0));
        m.Mat = FaceMesh.Metal;
        m.Box(0, -.06f, -.115f, .14f, .3f, .03f, _gold, .7f, 1);
        m.Mat = FaceMesh.Plain;
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * .07f, -.1f, -.08f), new(s * .085f, -.2f, -.16f), .035f, .008f, 4, c * .8f);
        }

        m.Box(0, .05f, -.03f, .27f, .045f, .045f, Solid.C(0x1A1010));
        m.Pop();
        m.Push();
        m.Tr(0, .12f, -.7f);
        m.RX(run ? -105 : -160);
        m.Cyl(default, new(0, .55f, 0), .045f, .09f, 5, mane);
        m.Pop();
        for (int f = 0; f < 2; f++)
        {
            foreach (int s in new[] { -1, 1 })
            {
                float o = ph + f * 2.4f + s * .35f,
                    hp = run ? MathF.Sin(o) * 46 : s * f * 4 + 3,
                    kn = run ? MathF.Max(0, MathF.Cos(o)) * 75 : 4;
                m.Push();
                m.Tr(s * .15f, -.08f, f == 0 ? .42f : -.5f);
                m.RX(-hp);
                m.Cyl(default, new(0, -.44f, 0), .13f, .07f, 6, c);
                m.Tr(0, -.44f, 0);
                m.RX(kn * (f == 0 ? 1 : .8f));
                m.Cyl(default, new(0, -.38f, 0), .07f, .055f, 5, c * .85f);
                m.Cyl(new(0, -.47f, 0), new(0, -.37f, 0), .075f, .05f, 5, Solid.C(0x2A1E1C));
                m.Pop();
            }
        }

        m.Push();
        m.Tr(0, .3f, -.06f);
        Man(rider, an is Motion.Die or Motion.Run or Motion.Climb ? Motion.Idle : an, t, team, true, m, corps);
        m.Pop();
        m.Pop();
        return m;
    }

    static void Wheel(Solid m, float x, float y, float z, float r, float a = 0)
    {
        m.Cyl(new(x - .06f, y, z), new(x + .06f, y, z), r, r, 12, _wood * .8f);
        m.Cyl(new(x - .09f, y, z), new(x + .09f, y, z), r * .28f, r * .28f, 8, Solid.C(0x5E646E));
        for (int i = 0; i < 6; i++)
        {
            m.Push();
            m.Tr(x, y, z);
            m.RX(i * 60 + a);
            m.Box(0, .04f, 0, .14f, r * .82f, .05f, _wood * 1.25f);
            m.Pop();
        }
    }

    public static readonly Vector3 Red = Solid.C(0xC8341F),
        Blue = Solid.C(0x2E70BE),
        Green = Solid.C(0x2E8F68);
}
