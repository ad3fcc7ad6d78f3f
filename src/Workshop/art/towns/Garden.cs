using System.Numerics;

namespace Workshop;

/// <summary>What grows in the towns, and the stones between.</summary>
public static class Garden
{
    static readonly Vector3 Bark = Solid.C(0x6A4834),
        Leaf = Solid.C(0x5E9444);

    public static readonly uint[] Petals = [0xF2A7B4, 0xF4D04A, 0xE87A9A, 0xF07A50, 0xB48AD8];

    /// <summary>A crooked trunk under many small clouds of leaves or blossom.</summary>
    public static Solid Tree(int seed, Vector3 colour)
    {
        var m = new Solid();
        var random = new Random(seed);
        var fork = new Vector3(.18f, 1.35f, 0);
        m.Cyl(default, fork, .21f, .14f, 6, Bark, caps: false);
        Solid.Lod = 1;
        for (int i = 0; i < 30; i++)
        {
            float reach = 1.55f * MathF.Sqrt(i / 29f),
                size = .38f + .2f * random.NextSingle();
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var at = new Vector3(.2f + sin * reach, 3.45f - reach * reach * .46f + .42f * random.NextSingle(), cos * reach);
            if (i > 24)
            {
                m.Cyl(fork * .92f, at, .1f, .04f, 4, Bark);
            }

            m.Ball(at.X, at.Y, at.Z, size * 1.15f, size * .85f, size * 1.15f,
                Vector3.Lerp(colour * .82f, colour * .9f + new Vector3(.12f), random.NextSingle()), .22f, 0, -2, .62f, seed + i);
        }

        Solid.Lod = 0;
        return m;
    }

    /// <summary>With fallen petals around its foot.</summary>
    public static Solid Cherry(int seed)
    {
        var pink = Solid.C(0xFAA8BE);
        var m = Tree(seed, pink);
        var random = new Random(seed);
        for (int i = 0; i < 90; i++)
        {
            m.M = Matrix4x4.CreateRotationY(i)
                * Matrix4x4.CreateTranslation(Within(random, 1.5f, 1.5f) + Within(random, 1.5f, 1.5f));
            m.Add(new(-.07f, .025f, 0), new(.07f, .025f, 0), new(0, .025f, .13f), pink, pink, pink * 1.3f);
        }

        return m;
    }

    public static Solid Willow(int seed)
    {
        var m = Tree(seed, Solid.C(0x86B04C));
        var random = new Random(seed);
        for (int i = 0; i < 60; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float reach = 1.45f + .45f * random.NextSingle();
            var top = new Vector3(.2f + sin * reach, 2.75f, cos * reach);
            var end = top + new Vector3(sin * .18f, -1.1f - .9f * random.NextSingle(), cos * .18f);
            var side = new Vector3(cos, 0, -sin) * .085f;
            var green = Solid.C(0x9CC458) * (.75f + .4f * random.NextSingle());
            m.Sheet(end - side * .25f, end + side * .25f, top + side, top - side, green * 1.2f, green * .8f);
        }

        return m;
    }

    /// <summary>Far trees, strewn over a rectangle.</summary>
    public static Solid Grove(float wide, float deep, int seed)
    {
        uint[] crowns = [0x5A8A42, 0x6E9C48, 0x4A7A50, 0xE9A0B0, 0x88A848];
        var m = new Solid();
        var random = new Random(seed);
        Solid.Lod = 1;
        for (int i = 0; i < wide * deep / 3.2f; i++)
        {
            var at = Within(random, wide, deep);
            float size = 1.3f + random.NextSingle();
            if (i % 3 == 0)
            {
                m.Append(Buildings.Tree(0, i), Matrix4x4.CreateScale(size * .8f) * Matrix4x4.CreateTranslation(at));
                continue;
            }

            m.Cyl(at, at with { Y = size * 1.2f }, .2f, .15f, 4, Bark);
            var colour = Solid.C(crowns[random.Next(crowns.Length)]);
            for (int cloud = -1; cloud <= 1; cloud++)
            {
                m.Ball(at.X + cloud * size * .55f, size * (1.9f - .45f * cloud * cloud), at.Z - .3f * cloud * cloud, size * .85f,
                    size * .7f, size * .85f, colour, .2f, 0, -2, .6f, i + cloud);
            }
        }

        Solid.Lod = 0;
        return m;
    }

    public static Solid Bamboo(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 9; i++)
        {
            var foot = Within(random, .6f, .6f);
            var top = foot * 2 + new Vector3(0, 3.4f + 1.6f * random.NextSingle(), 0);
            m.Cyl(foot, top, .05f, .025f, 3, Solid.C(0x8CB050), caps: false);
            for (int leaf = 0; leaf < 7; leaf++)
            {
                var from = Vector3.Lerp(foot, top, .5f + leaf / 12f);
                var tip = from + Vector3.Normalize(Within(random, 1, 1)) * .75f - new Vector3(0, .2f, 0);
                m.Sheet(from, (from + tip) / 2 - new Vector3(0, .08f, 0), tip, (from + tip) / 2 + new Vector3(0, .14f, 0),
                    Leaf, Leaf * 1.4f);
            }
        }

        return m;
    }

    /// <summary>Low plants in bloom, strewn over a rectangle.</summary>
    public static Solid Flowers(float wide, float deep, int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < MathF.Max(wide * deep * 4.5f, MathF.Max(wide, deep) * 2.6f); i++)
        {
            var bloom = Solid.C(Petals[(seed + i % 3 / 2) % Petals.Length]);
            m.M = Matrix4x4.CreateRotationY(i) * Matrix4x4.CreateScale(.75f + .5f * random.NextSingle())
                * Matrix4x4.CreateTranslation(Within(random, wide, deep));
            new Lathe(6, Leaf * (.9f + .5f * random.NextSingle())) { Foot = .55f }.Turn(m, (0, .26f), (.18f, .36f), (.38f, 0));
            for (int cluster = 0; cluster < 6; cluster++)
            {
                m.Push();
                m.RY(cluster * 72).RZ(cluster == 0 ? 0 : -38).Tr(0, cluster == 0 ? .36f : .33f, 0);
                new Lathe(5, bloom * (.9f + cluster % 3 * .15f)) { Foot = .7f }.Turn(m, (.02f, .125f), (.1f, 0));
                m.Pop();
            }
        }

        return m;
    }

    /// <summary>Leaves and flowers on the water.</summary>
    public static Solid Lotus(float wide, float deep, int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < wide * deep * 4; i++)
        {
            m.M = Matrix4x4.CreateTranslation(
                Within(random, wide, deep) with { Y = Town.WaterLevel + .03f + .1f * random.NextSingle() });
            new Lathe(7, Leaf * (.75f + .6f * random.NextSingle())).Turn(m, (.04f, .22f + .2f * random.NextSingle()), (0, 0));
            if (i % 4 == 0)
            {
                new Lathe(6, Solid.C(0xF49AB4)) { Stripe = Solid.C(0xFAD0D8) }.Turn(m, (.05f, .04f), (.24f, .17f), (.16f, 0));
            }
        }

        return m;
    }

    /// <summary>Rows of cabbages in dark soil.</summary>
    public static Solid Field(float wide, float deep)
    {
        var m = new Solid();
        for (float z = -deep; z <= deep; z += .9f)
        {
            m.Box(0, 0, z, wide * 2 + .7f, .12f, .7f, Solid.C(0x7A5A3C), .98f, .6f);
            for (float x = -wide; x <= wide; x += .65f)
            {
                m.Push();
                m.Tr(x, .1f, z).RY(x * 90);
                new Lathe(5, Solid.C(0x8CC060) * (1 + .25f * MathF.Sin(z * 9))).Turn(m, (0, .12f), (.16f, .25f), (.28f, 0));
                m.Pop();
            }
        }

        return m;
    }

    public static Solid Fence(float length)
    {
        var m = new Solid();
        var cane = Solid.C(0xB8925A);
        for (float x = -length / 2; x <= length / 2; x += .6f)
        {
            m.Cyl(new(x, 0, 0), new(x + .02f, .85f + .08f * MathF.Sin(x * 9), 0), .045f, .04f, 4, cane, caps: false);
        }

        m.Box(0, .28f, 0, length, .05f, .05f, cane * .75f);
        m.Box(0, .62f, 0, length, .05f, .05f, cane * .75f);
        return m;
    }

    /// <summary>Stones in staggered rows. A ragged pavement loses some towards its sides.</summary>
    public static Solid Paving(float wide, float deep, float stone, Vector3 colour, bool ragged)
    {
        var m = new Solid();
        var random = new Random((int)(wide * 7 + deep * 13));
        int rows = (int)MathF.Round(deep * 2 / stone);
        float pitch = deep * 2 / rows,
            joint = ragged ? .03f : .016f;
        for (int row = 0; row < rows; row++)
        {
            float near = -deep + row * pitch;
            for (float left = -wide, right; left < wide; left = right)
            {
                right = left + stone * (ragged ? .9f + random.NextSingle() : left == -wide && row % 2 == 0 ? .8f : 1.6f);
                right = right > wide - stone * .4f ? wide : right;
                var tint = colour * (.86f + .24f * random.NextSingle()) * new Vector3(1, 1, .9f + .2f * random.NextSingle());
                Vector3 Corner(float x, float z) => new Vector3(x, .01f, z) + (ragged ? Within(random, .03f, .03f) : default);
                if (!ragged || (left > -wide && right < wide) || random.Next(2) == 0)
                {
                    m.Quad(
                        Corner(left + joint, near + joint), Corner(right - joint, near + joint),
                        Corner(right - joint, near + pitch - joint), Corner(left + joint, near + pitch - joint), tint, tint);
                }
            }
        }

        return m;
    }

    /// <summary>Rings of coloured stone in the middle of a square.</summary>
    public static Solid Rosette(Vector3 colour)
    {
        var m = new Solid();
        var pale = Solid.C(0xD8C8A4);
        new Lathe(32, colour * .8f) { Foot = 1 }.Turn(m, (.016f, 2.4f), (.016f, 2.25f));
        new Lathe(32, pale) { Stripe = pale * .8f, Foot = 1 }.Turn(m, (.016f, 2.25f), (.016f, 1.65f));
        new Lathe(32, colour) { Foot = 1 }.Turn(m, (.016f, 1.65f), (.016f, 1.5f));

        // With fewer corners than the ring around it, it reaches below that one.
        new Lathe(16, pale * .9f) { Stripe = Vector3.Lerp(pale, colour, .7f), Foot = 1 }.Turn(m, (.012f, 1.53f), (.016f, .5f));
        new Lathe(16, Buildings.TileGold * .8f) { Foot = 1 }.Turn(m, (.016f, .5f), (.016f, 0));
        return m;
    }

    /// <summary>Swims along the x of the scene.</summary>
    public static Solid Duck()
    {
        var m = new Solid();
        m.RY(-90);
        var white = new Lathe(6, Solid.C(0xFAF4E4));
        (white with { Depth = 1.6f }).Ball(m, new(0, .07f, 0), .19f, .14f);
        white.Ball(m, new(0, .3f, .2f), .1f, .12f);
        m.Box(0, .27f, .34f, .08f, .04f, .13f, Solid.C(0xF09A2C));
        return m;
    }

    static Vector3 Within(Random random, float wide, float deep) =>
        new((random.NextSingle() * 2 - 1) * wide, 0, (random.NextSingle() * 2 - 1) * deep);
}
