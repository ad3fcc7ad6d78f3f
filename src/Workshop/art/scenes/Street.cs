using System.Numerics;

namespace Workshop;

/// <summary>Wells, bridges, docks and what else stands in streets and on banks.</summary>
public static class Street
{
    public const float BridgeHeight = .7f;

    static readonly Vector3 Wood = Solid.C(0x8A5630),
        Plank = Solid.C(0xA8784A),
        Cord = Solid.C(0xCDAE78);

    public static Solid Well()
    {
        var m = new Solid();
        m.Cyl(new(0, 0, 0), new(0, .75f, 0), .85f, .8f, 10, Buildings.Stone);
        m.Cyl(new(0, .7f, 0), new(0, .76f, 0), .6f, .6f, 10, Solid.C(0x1E2C34));
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * .75f, 0, 0), new(s * .75f, 2.1f, 0), .07f, .06f, 6, Wood);
        }

        m.Cyl(new(-.8f, 1.7f, 0), new(.8f, 1.7f, 0), .08f, .08f, 7, Plank);
        m.Cyl(new(0, 1.7f, 0), new(0, 1, 0), .02f, .02f, 4, Cord);
        m.Cyl(new(0, .8f, 0), new(0, 1.05f, 0), .13f, .16f, 8, Wood);
        m.Cyl(new(-1.1f, 2.15f, 0), new(1.1f, 2.15f, 0), .42f, .42f, 3, Buildings.Tile);
        return m;
    }

    public static Solid Boat(Vector3 hull)
    {
        var m = new Solid();
        for (int i = 0; i < 8; i++)
        {
            float z0 = -2.2f + i * .55f,
                z1 = z0 + .55f;
            static float Wide(float z) => .72f * MathF.Sqrt(MathF.Max(0, 1 - z * z / 5.3f));
            static float High(float z) => .42f + .09f * z * z;
            foreach (int s in new[] { -1, 1 })
            {
                m.Sheet(new(s * Wide(z0) * .6f, -.15f, z0), new(s * Wide(z1) * .6f, -.15f, z1), new(s * Wide(z1), High(z1), z1),
                    new(s * Wide(z0), High(z0), z0), hull * .75f, hull * 1.1f);
            }

            m.Quad(new(-Wide(z0) * .7f, .05f, z0), new(Wide(z0) * .7f, .05f, z0), new(Wide(z1) * .7f, .05f, z1),
                new(-Wide(z1) * .7f, .05f, z1), Plank * .8f, Plank * .8f);
        }

        for (int i = 0; i < 5; i++)
        {
            float a = MathF.PI * i / 5,
                b = MathF.PI * (i + 1) / 5;
            m.Sheet(
                new(.62f * MathF.Cos(a), .35f + .75f * MathF.Sin(a), -.7f),
                new(.62f * MathF.Cos(b), .35f + .75f * MathF.Sin(b), -.7f),
                new(.62f * MathF.Cos(b), .35f + .75f * MathF.Sin(b), .7f),
                new(.62f * MathF.Cos(a), .35f + .75f * MathF.Sin(a), .7f),
                Cord * .85f, Cord);
        }

        m.Cyl(new(.5f, .5f, -1.2f), new(1.3f, -.1f, -2.6f), .035f, .03f, 5, Wood);
        return m;
    }

    public static Solid Dock(float length)
    {
        var m = new Solid();
        for (float z = 0; z < length; z += .32f)
        {
            m.Box(0, .02f, z + .15f, 2.4f, .08f, .29f, Plank * (.88f + .2f * (MathF.Abs(MathF.Sin(z * 37)))));
        }

        for (float z = .3f; z < length; z += 1.8f)
        {
            foreach (int s in new[] { -1, 1 })
            {
                m.Cyl(new(s * 1.1f, -1.2f, z), new(s * 1.1f, .7f, z), .1f, .09f, 6, Wood);
                m.Cyl(new(s * 1.1f, .45f, z), new(s * 1.1f, .55f, z), .12f, .12f, 6, Cord);
            }
        }

        return m;
    }

    /// <summary>Stone arch along z with posts at both sides.</summary>
    public static Solid Bridge(float length, float wide)
    {
        const int steps = 14;
        var m = new Solid();
        float half = length / 2,
            side = wide / 2;
        float Y(float z) => BridgeHeight * MathF.Max(0, 1 - z * z / (half * half));
        for (int i = 0; i < steps; i++)
        {
            float z0 = -half + i * length / steps,
                z1 = z0 + length / steps;
            for (float x = -side - i % 2 * .5f; x < side; x++)
            {
                var (left, right, stone) = (MathF.Max(x, -side), MathF.Min(x + .97f, side),
                    Solid.C(0xC4B79C) * (1 + .13f * MathF.Sin(i * 5.1f + x * 7.7f)));
                m.Quad(new(left, Y(z0) + .02f, z0), new(right, Y(z0) + .02f, z0), new(right, Y(z1 - .03f) + .02f, z1 - .03f),
                    new(left, Y(z1 - .03f) + .02f, z1 - .03f), stone, stone);
            }

            m.Quad(new(-side, Y(z0), z0), new(side, Y(z0), z0), new(side, Y(z1), z1), new(-side, Y(z1), z1),
                Buildings.StoneD * .7f, Buildings.StoneD * .7f);
            foreach (int s in new[] { -1, 1 })
            {
                m.Sheet(new(s * side, -.6f, z0), new(s * side, -.6f, z1), new(s * side, Y(z1) + .5f, z1),
                    new(s * side, Y(z0) + .5f, z0), Buildings.Stone * .8f, Buildings.Cream);
                if (i % 2 == 0)
                {
                    m.Box(s * side, Y(z0), z0, .24f, .85f, .24f, Buildings.Cream * 1.05f);
                    new Lathe(6, Buildings.Cream).Ball(m, new(s * side, Y(z0) + .95f, z0), .12f, .13f);
                }
            }
        }

        return m;
    }

    /// <summary>Low stone railing along x.</summary>
    public static Solid Railing(float length)
    {
        var m = new Solid();
        m.Box(0, -.9f, 0, length, .95f, .3f, Buildings.Stone);
        for (float x = -length / 2 + .15f; x <= length / 2; x += 2.1f)
        {
            m.Box(x, 0, 0, .22f, .72f, .22f, Buildings.Cream);
            m.Ball(x, .8f, 0, .14f, .14f, .14f, Buildings.Cream);
            if (x + 2.1f <= length / 2)
            {
                m.Box(x + 1.05f, .18f, 0, 1.9f, .34f, .1f, Buildings.Cream * .9f);
            }
        }

        return m;
    }

    /// <summary>Two poles along x with lanterns on a sagging cord.</summary>
    public static Solid LanternString(float length)
    {
        var m = new Solid();
        float half = length / 2;
        float Y(float x) => 4.55f - .55f * (1 - x * x / (half * half));
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * half, 0, 0), new(s * half, 4.8f, 0), .09f, .07f, 6, Buildings.Red);
        }

        int count = (int)(length / 1.05f);
        for (int i = 0; i < count; i++)
        {
            float x0 = -half + i * length / count,
                x1 = -half + (i + 1) * length / count;
            m.Cyl(new(x0, Y(x0), 0), new(x1, Y(x1), 0), .02f, .02f, 4, Wood);
            if (i > 0)
            {
                m.Append(Buildings.Lantern(false), Matrix4x4.CreateScale(.8f) * Matrix4x4.CreateTranslation(x0, Y(x0) - .45f, 0));
            }
        }

        return m;
    }

    public static Solid Crates(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 4; i++)
        {
            m.Push();
            m.Tr(i < 3 ? i * .75f - .75f : -.3f, i < 3 ? 0 : .62f, random.NextSingle() * .3f);
            m.RY(random.NextSingle() * 30 - 15);
            if (i % 2 == 0)
            {
                m.Box(0, 0, 0, .64f, .62f, .62f, Plank * (.85f + .25f * random.NextSingle()));
                m.Box(0, .26f, 0, .67f, .1f, .65f, Wood);
            }
            else
            {
                m.Cyl(new(0, 0, 0), new(0, .75f, 0), .28f, .28f, 9, Wood * 1.15f);
                m.Cyl(new(0, .18f, 0), new(0, .24f, 0), .31f, .31f, 9, Solid.C(0x4A525E));
                m.Cyl(new(0, .52f, 0), new(0, .58f, 0), .31f, .31f, 9, Solid.C(0x4A525E));
            }

            m.Pop();
        }

        return m;
    }
}
