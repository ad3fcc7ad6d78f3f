using System.Numerics;

namespace Workshop;

/// <summary>Stalls, carts and what else people leave standing in a street.</summary>
public static class Market
{
    static readonly Vector3 Wood = Solid.C(0x8A5630),
        Wicker = Solid.C(0xC9A05E),
        Linen = Solid.C(0xF4EAD2);

    static readonly uint[] Fruit = [0xE8622C, 0xE8C23A, 0x8FB84A, 0xC23A4A],
        Silks = [0xC8341F, 0x2E8F86, 0xE8B03A, 0x3B74B8, 0xD87A9A, 0x7A52A0],
        Glazes = [0x3F8F9A, 0xA85A34, 0xE6E0D0, 0x34508A];

    /// <summary>Striped cloth that falls towards z, with a scalloped hem.</summary>
    public static void Awning(Solid m, float wide, float deep, float front, float back, Vector3 colour)
    {
        const int stripes = 9;
        for (int i = 0; i < stripes; i++)
        {
            float left = -wide + i * wide * 2 / stripes,
                right = left + wide * 2 / stripes,
                sag = (front + back) / 2 - .08f;
            var cloth = i % 2 == 0 ? colour : Linen;
            m.Sheet(new(left, front, deep), new(right, front, deep), new(right, sag, 0), new(left, sag, 0), cloth, cloth);
            m.Sheet(new(left, sag, 0), new(right, sag, 0), new(right, back, -deep), new(left, back, -deep), cloth, cloth);
            m.Sheet(new(left + .06f, front - .2f, deep), new(right - .06f, front - .2f, deep), new(right, front, deep),
                new(left, front, deep), cloth, cloth);
        }
    }

    /// <summary>Sells fruit, silk, pots or buns.</summary>
    public static Solid Stall(Vector3 colour, string goods)
    {
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * 1.1f, 0, .6f), new(side * 1.1f, 2.15f, .6f), .045f, .045f, 4, Wood, caps: false);
            m.Cyl(new(side * 1.1f, 0, -.8f), new(side * 1.1f, 2.5f, -.8f), .045f, .045f, 4, Wood, caps: false);
        }

        Awning(m, 1.25f, .85f, 2.12f, 2.55f, colour);
        m.Box(0, 0, .35f, 2.1f, .68f, .75f, Wood);
        m.Box(0, .68f, .35f, 2.25f, .06f, .9f, Wood * 1.6f);
        Houses.Panel(m, 0, .26f, .81f, 1.3f, .48f, colour);
        Lights.Lantern(m, new(1.25f, 1.62f, .9f), .62f, Lights.Amber);
        for (int i = 0; i < 4; i++)
        {
            m.Push();
            m.Tr(-.78f + i * .52f, .74f, .38f);
            Ware(m, goods, i);
            m.Pop();
        }

        return m;
    }

    public static Solid Jars(int seed)
    {
        var m = new Solid();
        for (int i = 0; i < 3; i++)
        {
            m.M = Matrix4x4.CreateScale(2.1f - i * .45f) * Matrix4x4.CreateTranslation(i * .55f - .5f, 0, i % 2 * .45f);
            Jar(m, Solid.C(Glazes[(seed + i) % Glazes.Length]));
        }

        return m;
    }

    /// <summary>A handcart full of sacks.</summary>
    public static Solid Cart()
    {
        var m = new Solid();
        m.Box(0, .55f, 0, 1.1f, .3f, 1.7f, Wood * 1.3f);
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * .58f, .5f, -.1f), new(side * .68f, .5f, -.1f), .5f, .5f, 10, Wood * .7f);
            m.Cyl(new(side * .6f, .5f, -.1f), new(side * .76f, .5f, -.1f), .12f, .1f, 5, Wicker);
            m.Cyl(new(side * .45f, .65f, .8f), new(side * .45f, .05f, 1.8f), .04f, .04f, 4, Wood, caps: false);
        }

        for (int i = 0; i < 5; i++)
        {
            new Lathe(6, (i % 2 == 0 ? Linen : Wicker) * .8f) { Depth = 1.4f }.Ball(m,
                i < 4 ? new(i % 2 * .5f - .25f, .98f, i / 2 * .75f - .38f) : new(0, 1.28f, 0), .28f, .2f);
        }

        return m;
    }

    /// <summary>Tea for three under a paper parasol.</summary>
    public static Solid TeaTable(Vector3 colour)
    {
        var m = new Solid();
        new Lathe(10, Wood * 1.5f).Turn(m, (0, .22f), (.6f, .1f), (.62f, .6f), (.68f, .6f), (.68f, 0));
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .5f);
            m.Cyl(new(sin * .9f, 0, cos * .9f), new(sin * .9f, .4f, cos * .9f), .16f, .19f, 6, Wood);
            m.Cyl(new(sin * .4f, .68f, cos * .4f), new(sin * .4f, .75f, cos * .4f), .04f, .06f, 5, Linen);
        }

        m.Cyl(default, new(0, 2.5f, 0), .03f, .03f, 4, Wicker, caps: false);
        new Lathe(14, colour) { Stripe = colour * .6f + Linen * .3f }.Turn(m, (2.06f, 1.2f), (2.14f, 1.22f),
            (2.55f, .1f), (2.7f, 0));
        return m;
    }

    /// <summary>Spears and shields of a drill yard.</summary>
    public static Solid Rack(Vector3 colour)
    {
        var m = new Solid();
        m.Box(0, 1.15f, 0, 2, .1f, .1f, Wood);
        m.Box(0, 0, 0, 2, .16f, .4f, Wood);
        for (int i = -2; i <= 2; i++)
        {
            m.Push();
            m.Tr(i * .42f, 0, .08f);
            new Lathe(4, Wood * 1.3f).Turn(m, (0, .025f), (1.8f, .025f));
            new Lathe(5, colour).Turn(m, (1.65f, .08f), (1.82f, .03f));
            new Lathe(4, Solid.C(0xC4CED8)) { Depth = .4f }.Turn(m, (1.8f, .02f), (1.9f, .07f), (2.2f, 0));
            m.Pop();
        }

        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * .5f, .42f, .22f), new(side * .5f, .44f, .3f), .38f, .33f, 10, colour);
            m.Cyl(new(side * .5f, .44f, .3f), new(side * .5f, .46f, .38f), .13f, .05f, 6, Buildings.TileGold);
        }

        return m;
    }

    /// <summary>Lies on the ground, border within border.</summary>
    public static Solid Carpet(float wide, float deep, Vector3 colour)
    {
        var m = new Solid();
        Vector3[] rings = [colour * .5f, Buildings.TileGold, colour, Solid.C(0x24506A), Linen * .8f, colour];
        for (int i = 0; i < rings.Length; i++)
        {
            float y = .016f + i * .001f;
            var (x, z) = i < 3 ? (wide - i * .11f, deep - i * .11f) : (wide * (6 - i) * .22f, deep * (6 - i) * .22f);
            Vector3[] corners = i < 3
                ? [new(-x, y, -z), new(x, y, -z), new(x, y, z), new(-x, y, z)]
                : [new(-x, y, 0), new(0, y, -z), new(x, y, 0), new(0, y, z)];
            m.Quad(corners[0], corners[1], corners[2], corners[3], rings[i], rings[i]);
        }

        return m;
    }

    public static Solid Camel(Vector3 blanket)
    {
        var m = new Solid();
        var coat = Solid.C(0xB87A40);
        new Lathe(8, coat) { Depth = 2 }.Ball(m, new(0, 1.35f, 0), .46f, .48f);
        foreach (int end in new[] { -1, 1 })
        {
            new Lathe(6, coat * .75f).Ball(m, new(0, 1.8f, end * .38f), .2f, .3f);
            m.Box(end * .48f, 1, 0, .24f, .45f, .55f, Wicker);
            foreach (int side in new[] { -1, 1 })
            {
                m.Cyl(new(side * .22f, 0, end * .58f + side * .06f), new(side * .22f, 1.3f, end * .5f), .08f, .17f, 5,
                    coat, caps: false);
            }
        }

        m.Box(0, 1.15f, 0, .9f, .65f, .5f, blanket, .6f);
        m.Cyl(new(0, 1.35f, .65f), new(0, 1.4f, 1.15f), .22f, .15f, 6, coat);
        m.Cyl(new(0, 1.32f, 1.1f), new(0, 2.05f, 1.3f), .16f, .11f, 6, coat);
        new Lathe(6, coat * 1.1f) { Depth = 2 }.Ball(m, new(0, 2.1f, 1.42f), .14f, .13f);
        m.Box(0, 2.12f, 1.45f, .27f, .04f, .04f, Solid.C(0x201418));
        return m;
    }

    static void Jar(Solid m, Vector3 glaze) =>
        new Lathe(7, glaze).Turn(m, (0, .09f), (.16f, .18f), (.3f, .15f), (.36f, .07f), (.41f, .1f), (.37f, 0));

    static void Ware(Solid m, string goods, int i)
    {
        switch (goods)
        {
            case "silk":
                m.Cyl(new(-.11f, .1f, -.35f), new(-.11f, .1f, .35f), .11f, .11f, 6, Solid.C(Silks[i]));
                m.Cyl(new(.13f, .1f, -.35f), new(.13f, .1f, .35f), .11f, .11f, 6, Solid.C(Silks[(i + 3) % Silks.Length]));
                break;
            case "pots":
                Jar(m, Solid.C(Glazes[i]));
                break;
            case "buns":
                float top = .14f + i % 3 * .12f;
                new Lathe(8, Wicker).Turn(m, (0, .23f), (top, .23f), (top, 0));
                new Lathe(6, Linen).Ball(m, new(0, top + .05f, 0), .13f, .09f);
                break;
            default:
                new Lathe(6, Wicker * .8f).Turn(m, (0, .18f), (.1f, .26f), (.08f, 0));
                for (int piece = 0; piece < 3; piece++)
                {
                    new Lathe(4, Solid.C(Fruit[i])).Ball(m, new(piece * .12f - .12f, .17f, piece % 2 * .18f - .08f), .11f, .1f);
                }

                break;
        }
    }
}
