using System.Numerics;

namespace Workshop;

/// <summary>Things that stand about, by the name that data uses.</summary>
public static class Props
{
    static readonly Vector3 Wood = Solid.C(0x8A5630),
        Iron = Solid.C(0x626A78),
        Steel = Solid.C(0xB9C4CE),
        Gold = Solid.C(0xE2A93C),
        Rope = Solid.C(0xCDAE78),
        Red = Solid.C(0xC2301F),
        Earth = Solid.C(0x6A4A34);

    public static readonly Dictionary<string, Func<Solid>> All = new()
    {
        ["chest"] = () => Chest(Red),
        ["bigchest"] = () => Chest(Solid.C(0x3B7FC0)),
        ["tent"] = () => Buildings.Tent(Red),
        ["camp"] = Camp,
        ["caltrops"] = Caltrops,
        ["pit"] = Pit,
        ["pot"] = Pot,
        ["arrowtower"] = () => ArrowTower(Red),
        ["ballista"] = Ballista,
        ["barricade"] = Barricade,
        ["drum"] = Drum,
        ["statue"] = StoneStatue,
        ["statuegold"] = GoldStatue,
        ["sandtable"] = SandTable,
        ["noticeboard"] = NoticeBoard,
        ["moonlamp"] = () => Drawn(m =>
        {
            m.Cyl(new(0, 0, 0), new(0, 3.2f, 0), .09f, .07f, 6, Wood);
            m.Ball(0, 4, 0, .95f, .95f, .95f, Solid.C(0xFFF0C0), 0, .95f, -2, 1);
            m.Box(0, 0, 0, .9f, .25f, .9f, Buildings.Stone);
        }),
        ["snowman"] = () => Drawn(m =>
        {
            m.Ball(0, .55f, 0, .75f, .65f, .75f, Solid.C(0xF4F6FA), .05f);
            m.Ball(0, 1.45f, 0, .5f, .48f, .5f, Solid.C(0xF4F6FA), .05f);
            m.Cyl(new(0, 1.5f, .45f), new(0, 1.46f, .8f), .06f, 0, 6, Solid.C(0xE8622C));
            m.Cyl(new(0, 1.85f, 0), new(0, 2.2f, 0), .55f, .05f, 10, Solid.C(0xCDAE78));
            m.Cyl(new(0, 1.08f, 0), new(0, 1.2f, 0), .46f, .44f, 10, Red);
        }),
        ["festivalboat"] = () => Street.Boat(Red),
        ["festivallanterns"] = () => Street.LanternString(8),
        ["pointer"] = Pointer,
    };

    public static Solid Pointer() => Drawn(m => m.Cyl(new(0, 1, 0), new(0, 0, 0), .4f, .02f, 6, Gold));

    static Solid Drawn(Action<Solid> draw)
    {
        var m = new Solid();
        draw(m);
        return m;
    }

    static Solid Chest(Vector3 cloth) =>
        Drawn(m =>
        {
            m.Box(0, 0, 0, 1.1f, .62f, .8f, cloth);
            m.Box(0, .62f, 0, 1.16f, .2f, .86f, cloth * 1.15f, .92f, .9f);
            m.Box(0, 0, 0, .2f, .84f, .89f, Gold);
            m.Box(0, 0, 0, 1.19f, .84f, .16f, Gold);
            m.Ball(-.16f, .94f, 0, .16f, .12f, .1f, Gold);
            m.Ball(.16f, .94f, 0, .16f, .12f, .1f, Gold);
        });

    static Solid Camp()
    {
        var m = new Solid();
        m.Append(Buildings.Tent(Red), Matrix4x4.CreateTranslation(-.8f, 0, 0));
        m.Append(Buildings.Tent(Solid.C(0xC98A2E)), Matrix4x4.CreateScale(.85f) * Matrix4x4.CreateTranslation(1.5f, 0, -.9f));
        m.Append(Buildings.Banner(Red, 3), Matrix4x4.CreateTranslation(.5f, 0, 1.1f));
        return m;
    }

    static Solid Caltrops() =>
        Drawn(m =>
        {
            var random = new Random(4);
            for (int i = 0; i < 14; i++)
            {
                var at = new Vector3(random.NextSingle() * 2 - 1, .09f, random.NextSingle() * 2 - 1);
                foreach (var way in new Vector3[]
                {
                    new(0, .16f, 0), new(.14f, -.08f, 0), new(-.07f, -.08f, .12f), new(-.07f, -.08f, -.12f),
                })
                {
                    m.Cyl(at, at + way, .03f, 0, 4, Iron);
                }
            }
        });

    static Solid Pit() =>
        Drawn(m =>
        {
            m.Cyl(new(0, .01f, 0), new(0, .05f, 0), 1.05f, .9f, 12, Earth);
            m.Cyl(new(0, .04f, 0), new(0, .07f, 0), .85f, .85f, 12, Solid.C(0x1E1412));
            for (int i = 0; i < 7; i++)
            {
                float angle = i * MathF.Tau / 7;
                m.Cyl(new(.5f * MathF.Cos(angle), .05f, .5f * MathF.Sin(angle)),
                    new(.5f * MathF.Cos(angle), .5f, .5f * MathF.Sin(angle)), .06f, 0, 5, Wood * 1.2f);
            }
        });

    static Solid Pot() =>
        Drawn(m =>
        {
            m.Ball(0, .42f, 0, .4f, .38f, .4f, Solid.C(0x4A3230));
            m.Cyl(new(0, .7f, 0), new(0, .84f, 0), .2f, .24f, 8, Solid.C(0x6A4A3A));
            m.Cyl(new(0, .84f, 0), new(.06f, 1.12f, 0), .07f, 0, 5, Solid.C(0xFF9A2E), .9f);
            m.Cyl(new(0, .36f, 0), new(0, .46f, 0), .42f, .42f, 10, Rope);
        });

    public static Solid ArrowTower(Vector3 side) =>
        Drawn(m =>
        {
            foreach (int x in new[] { -1, 1 })
            {
                foreach (int z in new[] { -1, 1 })
                {
                    m.Cyl(new(x * .9f, 0, z * .9f), new(x * .65f, 2.7f, z * .65f), .09f, .08f, 5, Wood);
                    m.Cyl(new(x * .62f, 2.7f, z * .62f), new(x * .62f, 3.8f, z * .62f), .05f, .05f, 5, Wood);
                }

                m.Cyl(new(x * .85f, .5f, -.85f), new(x * .72f, 2f, .72f), .05f, .05f, 4, Wood * 1.2f);
            }

            m.Box(0, 2.6f, 0, 1.7f, .12f, 1.7f, Wood * 1.2f);
            for (int wall = 0; wall < 4; wall++)
            {
                m.Push();
                m.RY(wall * 90);
                m.Box(0, 2.7f, .8f, 1.64f, .5f, .06f, side);
                m.Pop();
            }

            Pennant(m, side, new(0, 4.5f, 0));
            m.Cyl(new(0, 3.75f, 0), new(0, 4.6f, 0), 1.25f, .05f, 4, Solid.C(0x4C5F6B));
        });

    /// <summary>Tells from afar whose engine it is.</summary>
    public static void Pennant(Solid m, Vector3 side, Vector3 foot)
    {
        m.Cyl(foot, foot + new Vector3(0, 1.5f, 0), .04f, .03f, 4, Wood);
        m.Sheet(foot + new Vector3(0, .8f, 0), foot + new Vector3(0, 1.45f, 0), foot + new Vector3(0, 1.3f, -1.1f),
            foot + new Vector3(0, .95f, -1.1f), side * .9f, side * 1.2f);
    }

    public static Solid Ballista() =>
        Drawn(m =>
        {
            m.Box(0, .5f, .1f, .22f, .16f, 2f, Wood);
            foreach (int s in new[] { -1, 1 })
            {
                m.Cyl(new(s * .5f, 0, -.6f), new(0, .55f, 0), .07f, .06f, 5, Wood);
                m.Cyl(new(s * .5f, 0, .6f), new(0, .55f, .2f), .07f, .06f, 5, Wood);
                m.Cyl(new(0, .62f, 1f), new(s * .95f, .62f, .62f), .07f, .04f, 5, Solid.C(0x7A3A1E));
                m.Cyl(new(s * .95f, .62f, .62f), new(0, .66f, -.5f), .012f, .012f, 3, Rope);
            }

            m.Cyl(new(0, .7f, -.5f), new(0, .7f, 1.1f), .03f, .03f, 5, Wood * 1.3f);
            m.Cyl(new(0, .7f, 1.1f), new(0, .7f, 1.4f), .07f, 0, 5, Steel);
        });

    public static Solid Barricade() =>
        Drawn(m =>
        {
            m.Cyl(new(-1.2f, .45f, 0), new(1.2f, .45f, 0), .09f, .09f, 6, Wood);
            for (int i = 0; i < 7; i++)
            {
                int lean = i % 2 == 0 ? 1 : -1;
                m.Cyl(new(-1.05f + i * .35f, 0, -lean * .5f), new(-1.05f + i * .35f, 1.05f, lean * .55f), .06f, .01f, 5,
                    Wood * 1.25f);
            }
        });

    public static Solid Drum() =>
        Drawn(m =>
        {
            m.Cyl(new(0, .9f, -.3f), new(0, .9f, .3f), .55f, .55f, 14, Red);
            m.Cyl(new(0, .9f, .3f), new(0, .9f, .33f), .52f, .52f, 14, Solid.C(0xF4E7CB));
            foreach (int s in new[] { -1, 1 })
            {
                m.Cyl(new(s * .5f, 0, 0), new(s * .42f, .9f, 0), .07f, .06f, 5, Wood);
                m.Box(0, 0, s * .26f, 1.1f, .1f, .1f, Wood);
            }
        });

    /// <summary>A champion on his plinth.</summary>
    public static Solid StoneStatue() => Statue(Solid.C(0xA9A294));

    public static Solid GoldStatue() => Statue(Gold);

    static Solid Statue(Vector3 stone)
    {
        var m = new Solid();
        m.Box(0, 0, 0, 1.7f, .3f, 1.7f, Buildings.Stone);
        m.Box(0, .3f, 0, 1.3f, 1f, 1.3f, Buildings.Stone * 1.1f, .94f, .94f);
        m.Box(0, 1.28f, 0, 1.45f, .14f, 1.45f, Buildings.Stone);
        var man = Army.Man(Soldier.General, Motion.Idle, 0, stone);
        for (int i = 0; i < man.T.Count; i++)
        {
            var face = man.T[i];
            float light = .45f + .7f * Vector3.Dot(face.CA, new(.3f, .5f, .2f));
            (face.CA, face.CB, face.CC, face.Mat) = (stone * light, stone * light, stone * light, 0);
            man.T[i] = face;
        }

        m.Append(man, Matrix4x4.CreateScale(1.5f) * Matrix4x4.CreateTranslation(0, 1.42f, 0));
        return m;
    }

    /// <summary>Where the generals plan: a relief of the land on a table.</summary>
    public static Solid SandTable() =>
        Drawn(m =>
        {
            m.Box(0, .75f, 0, 2.6f, .16f, 1.8f, Wood);
            m.Box(0, .9f, 0, 2.3f, .08f, 1.5f, Solid.C(0xD9B27A));
            foreach (int x in new[] { -1, 1 })
            {
                foreach (int z in new[] { -1, 1 })
                {
                    m.Cyl(new(x * 1.1f, 0, z * .7f), new(x * 1.1f, .75f, z * .7f), .08f, .08f, 6, Wood * .8f);
                }
            }

            m.Cyl(new(-.5f, .95f, .2f), new(-.5f, 1.45f, .2f), .45f, .03f, 7, Solid.C(0x8A9A60));
            m.Cyl(new(.4f, .95f, -.2f), new(.4f, 1.3f, -.2f), .35f, .03f, 7, Solid.C(0x9AA870));
            m.Cyl(new(.8f, .95f, .4f), new(.8f, 1.35f, .4f), .015f, .015f, 4, Wood);
            m.Box(.88f, 1.22f, .4f, .16f, .12f, .01f, Red);
        });

    public static Solid NoticeBoard() =>
        Drawn(m =>
        {
            foreach (int s in new[] { -1, 1 })
            {
                m.Cyl(new(s * .95f, 0, 0), new(s * .95f, 2.1f, 0), .08f, .07f, 6, Wood);
            }

            m.Box(0, .8f, 0, 1.9f, 1.1f, .1f, Wood * 1.2f);
            m.Box(-.45f, 1f, .06f, .6f, .75f, .02f, Solid.C(0xF4E7CB));
            m.Box(.35f, 1.1f, .06f, .7f, .6f, .02f, Solid.C(0xE3CDA0));
            m.Cyl(new(-1.3f, 2.1f, 0), new(1.3f, 2.1f, 0), .3f, .3f, 3, Solid.C(0x4C5F6B));
        });
}
