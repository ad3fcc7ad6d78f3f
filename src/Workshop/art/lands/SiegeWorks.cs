using System.Numerics;

namespace Workshop;

/// <summary>
/// What besiegers dig, build and leave lying before a wall, in the measure of a man.
/// The wall is where z leads.
/// </summary>
static class SiegeWorks
{
    static readonly Vector3 Wicker = Solid.C(0xC8A468),
        Osier = Solid.C(0x94703E),
        Earth = Solid.C(0x94744E),
        Plank = Solid.C(0x9C7A50),
        Wood = Solid.C(0x7A5636),
        Boulder = Solid.C(0x8E8880);

    /// <summary>A row of baskets full of earth, along x, on the bank that was dug for them.</summary>
    public static Solid Baskets(int count, int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        float half = count * .52f;
        for (int i = -1; i <= count; i++)
        {
            float left = i * 1.04f - half,
                right = left + 1.04f,
                low = i == -1 ? 0 : .38f,
                high = i == count ? 0 : .38f;
            foreach (int side in new[] { -1, 1 })
            {
                var tint = Earth * (.9f + .2f * random.NextSingle());

                // The last one ends in a point: otherwise half of it would lie flat in the ground and flicker.
                m.Quad(new(left, 0, side * 1.05f), new(right, 0, i == count ? 0 : side * 1.05f), new(right, high, 0),
                    new(left, low, 0), tint, tint * 1.15f);
            }
        }

        for (int i = 0; i < count; i++)
        {
            float high = 1.25f + .25f * random.NextSingle();
            m.Push();
            m.Tr((i + .5f) * 1.04f - half, 0, .24f * random.NextSingle() - .12f).RY(random.Next(50)).RZ(random.Next(9) - 4);
            new Lathe(8, Wicker) { Stripe = Osier, Foot = .6f }.Turn(m, (0, .4f), (high * .5f, .5f), (high, .43f));
            new Lathe(8, Earth * .7f).Turn(m, (high, .43f), (high + .1f, 0));
            m.Pop();
        }

        return m;
    }

    /// <summary>A wall of planks on wheels; archers stand behind it.</summary>
    public static Solid Mantlet()
    {
        var m = new Solid();
        m.Push();
        m.Tr(0, .2f, .3f).RX(-12);
        for (int i = 0; i < 6; i++)
        {
            m.Box((i - 2.5f) * .42f, 0, 0, .4f, 1.9f + i % 3 * .12f, .09f, Plank * (i % 2 == 0 ? 1 : .84f));
        }

        m.Box(0, .5f, -.08f, 2.5f, .14f, .08f, Wood);
        m.Box(0, 1.4f, -.08f, 2.5f, .14f, .08f, Wood);
        for (int i = 0; i < 4; i++)
        {
            Vector3 head = new((i - 1.6f) * .55f, .8f + i % 3 * .4f, .04f);
            m.Cyl(head, head + new Vector3(.1f, .25f, .6f), .03f, .03f, 3, Solid.C(0xF2E8D0), caps: false);
        }

        m.Pop();
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * .9f, 1.5f, .05f), new(side * .9f, .1f, -.9f), .06f, .06f, 4, Wood, caps: false);
            m.Cyl(new(side * 1.3f, .36f, .3f), new(side * 1.44f, .36f, .3f), .36f, .36f, 8, Wood * .8f);
        }

        return m;
    }

    /// <summary>Boards over mud, for as long as the way is.</summary>
    public static Solid Boards(float length, int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (float z = -length / 2; z < length / 2; z += .5f)
        {
            if (random.Next(9) == 0)
            {
                continue;
            }

            float half = 1.15f + .25f * random.NextSingle(),
                shift = .3f * random.NextSingle() - .15f,
                turn = .16f * random.NextSingle() - .08f,
                y = .05f + .04f * random.NextSingle();
            var tint = Plank * (.8f + .35f * random.NextSingle());
            m.Quad(new(shift - half, y, z - turn), new(shift + half, y, z + turn), new(shift + half, y, z + turn + .4f),
                new(shift - half, y, z - turn + .4f), tint, tint);
        }

        return m;
    }

    /// <summary>A stone from the wall in the hole that it has struck. Low enough to be walked over.</summary>
    public static Solid Shot(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        new Lathe(9, Earth) { Foot = 1, Stripe = Earth * 1.12f }.Turn(m, (0, 1.6f), (.2f, 1.05f));
        new Lathe(9, Earth * .62f) { Foot = 1, Stripe = Earth * .7f }.Turn(m, (.2f, 1.05f), (.03f, .6f), (.03f, 0));
        m.Tr(.2f * random.NextSingle(), -.06f, .2f).RX(random.Next(40)).RY(random.Next(90));
        new Lathe(6, Boulder).Turn(m, (0, .3f), (.26f, .46f), (.5f, .3f), (.58f, 0));
        return m;
    }

    /// <summary>A ladder that came down again, with some rungs less.</summary>
    public static Solid FallenLadder(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        m.RX(3);
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * .36f, .12f, -2.2f), new(side * .3f, .12f, 2.2f), .07f, .06f, 4, Plank, caps: false);
        }

        for (int i = 0; i < 11; i++)
        {
            if (random.Next(4) > 0)
            {
                m.Cyl(new(-.38f, .14f, i * .4f - 2), new(.38f, .14f, i * .4f - 2), .045f, .045f, 3, Plank * 1.25f, caps: false);
            }
        }

        return m;
    }

    /// <summary>Shields and spears that nobody came back for.</summary>
    public static Solid Dropped(int seed, Vector3 side)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 2; i++)
        {
            m.Push();
            m.Tr(i * 1.5f - .7f, .05f, random.NextSingle() * 2 - 1).RY(random.Next(360)).RX(14 + random.Next(16));
            new Lathe(9, Buildings.TileGold) { Foot = 1 }.Turn(m, (.02f, .62f), (.06f, .52f));
            new Lathe(9, side * .7f) { Foot = 1, Stripe = side * .62f }.Turn(m, (.06f, .52f), (.14f, .16f));
            new Lathe(6, Buildings.TileGold) { Foot = 1 }.Turn(m, (.14f, .16f), (.2f, 0));
            m.Cyl(new(.8f, .05f, -.9f), new(1, .05f, 1.1f), .04f, .04f, 3, Plank, caps: false);
            m.Pop();
        }

        return m;
    }

    /// <summary>Pointed stakes along x, bound to two poles.</summary>
    public static Solid Palisade(float length, int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (float x = -length / 2; x <= length / 2; x += .42f)
        {
            float high = .95f + .2f * random.NextSingle(),
                lean = .16f * random.NextSingle() - .08f;
            var tint = Plank * (.85f + .3f * random.NextSingle());
            m.Cyl(new(x, 0, 0), new(x + lean, high, .12f), .13f, .13f, 5, tint, caps: false);
            m.Cyl(new(x + lean, high, .12f), new(x + lean, high + .28f, .15f), .13f, 0, 5, Wicker * 1.15f, caps: false);
        }

        foreach (float y in new[] { .35f, .75f })
        {
            m.Cyl(new(-length / 2 - .2f, y, -.1f), new(length / 2 + .2f, y, -.1f), .07f, .07f, 4, Wood, caps: false);
        }

        return m;
    }

    /// <summary>Logs on embers in a ring of stones.</summary>
    public static Solid Campfire()
    {
        var m = new Solid();
        new Lathe(9, Solid.C(0x4A3A30)) { Foot = 1 }.Turn(m, (.02f, 1), (.04f, 0));
        new Lathe(7, Solid.C(0xF08030)) { Shine = 1, Stripe = Solid.C(0xB03A18) }.Turn(m, (.05f, .42f), (.16f, 0));
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            m.Ball(sin * .82f, .1f, cos * .82f, .2f, .17f, .2f, Boulder * (.85f + i % 3 * .12f));
        }

        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .3f);
            m.Cyl(new(sin * .6f, .05f, cos * .6f), new(sin * -.08f, .62f, cos * -.08f), .08f, .06f, 5, Wood * (.7f + i % 2 * .3f));
        }

        return m;
    }

    /// <summary>What a cart that carried pitch has left: it still burns.</summary>
    public static Solid Burnt()
    {
        var m = new Solid();
        var coal = Solid.C(0x3A302C);
        new Lathe(9, coal * 1.3f) { Foot = 1 }.Turn(m, (.02f, 1.5f), (.05f, 0));
        for (int i = 0; i < 6; i++)
        {
            m.Push();
            m.Tr((i - 2.5f) * .3f, .1f, 0).RY(i * 47).RX(i % 3 * 14);
            m.Box(0, 0, 0, .16f, .14f, 1.9f, coal * (1 + i % 3 * .5f));
            m.Pop();
        }

        m.Cyl(new(.5f, .55f, .7f), new(.66f, .6f, .7f), .5f, .5f, 8, coal * 1.5f);
        return m;
    }
}
