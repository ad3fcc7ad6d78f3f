using System.Numerics;

namespace Workshop;

/// <summary>Lanterns and fires. Whatever shines fully lights its street at night.</summary>
public static class Lights
{
    public const uint Amber = 0xF89858;

    const uint Scarlet = 0xF04C28;

    static readonly uint[] Flags = [0xC8341F, 0xE8B03A, 0x2E8F86, 0xF0E2C4, 0x3B74B8];

    public static void Lantern(Solid m, Vector3 at, float size, uint paper = Scarlet)
    {
        m.Push();
        m.M = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(at) * m.M;
        new Lathe(8, Solid.C(paper)) { Shine = 1, Foot = 1, Stripe = Solid.C(paper) * .8f }.Turn(m, (-.22f, .1f), (-.11f, .25f),
            (.11f, .25f), (.22f, .1f));
        var gold = new Lathe(4, Buildings.TileGold);
        gold.Turn(m, (.21f, .13f), (.28f, .1f), (.29f, .012f), (.5f, .012f));
        gold.Turn(m, (-.55f, .04f), (-.29f, .015f), (-.21f, .13f));
        m.Pop();
    }

    /// <summary>Its arm reaches along z.</summary>
    public static Solid Post()
    {
        var m = new Solid();
        m.Box(0, 0, 0, .34f, .3f, .34f, Buildings.Stone, .8f, .8f);
        m.Cyl(default, new(0, 3, 0), .07f, .055f, 5, Buildings.Wood * 1.3f);
        m.Box(0, 2.8f, .25f, .07f, .08f, .85f, Buildings.Wood * 1.3f);
        Lantern(m, new(0, 2.3f, .55f), 1);
        return m;
    }

    /// <summary>Two poles along x, and on the cord between them lanterns with pennants between.</summary>
    public static Solid Garland(float length, bool withFlags, uint paper)
    {
        var m = new Solid();
        float half = length / 2;
        int count = (int)(length / 1.1f);
        Vector3 At(float i) => new(-half + i * length / count, 4.55f - 2.6f * i / count * (1 - i / count), 0);
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * half, 0, 0), new(side * half, 4.7f, 0), .08f, .06f, 5, Buildings.Red * 1.1f, caps: false);
            m.Box(side * half, 0, 0, .36f, .3f, .36f, Buildings.Stone, .8f, .8f);
            new Lathe(5, Buildings.TileGold).Ball(m, new(side * half, 4.78f, 0), .1f, .13f);
        }

        for (int i = 0; i < count; i++)
        {
            m.Cyl(At(i), At(i + 1), .016f, .016f, 3, Buildings.Wood, caps: false);
            if (i > 0 && (!withFlags || i % 2 == 0))
            {
                Lantern(m, At(i) - new Vector3(0, .45f, 0), .92f, paper == 0 ? Scarlet : paper);
            }

            for (int flag = 0; withFlags && flag < 3; flag++)
            {
                var (from, to, colour) =
                    (At(i + flag / 3f), At(i + (flag + .85f) / 3), Solid.C(Flags[(i * 3 + flag) % Flags.Length]));
                var tip = (from + to) / 2 - new Vector3(0, .42f, .08f);
                m.Sheet(from, to, tip, tip, colour, colour);
            }
        }

        return m;
    }

    public static Solid StoneLamp()
    {
        var m = new Solid();
        var stone = new Lathe(6, Buildings.Stone * 1.1f);
        stone.Turn(m, (0, .34f), (.16f, .3f), (.22f, .13f), (.72f, .11f), (.86f, .3f), (.88f, 0));
        new Lathe(6, Solid.C(0xF8C0A0)) { Shine = 1 }.Turn(m, (.86f, .19f), (1.16f, .19f));
        stone.Turn(m, (1.16f, .44f), (1.22f, .42f), (1.38f, .1f), (1.48f, .08f), (1.55f, 0));
        return m;
    }

    public static Solid Brazier()
    {
        var m = new Solid();
        var iron = Solid.C(0x4A4048);
        for (int leg = 0; leg < 3; leg++)
        {
            var (sin, cos) = MathF.SinCos(leg * MathF.Tau / 3);
            m.Cyl(new(sin * .36f, 0, cos * .36f), new(sin * -.16f, 1.05f, cos * -.16f), .04f, .04f, 4,
                Buildings.Wood, caps: false);
        }

        new Lathe(8, iron).Turn(m, (.95f, .14f), (1.2f, .4f), (1.2f, .33f));
        new Lathe(8, Solid.C(0xE86030)) { Shine = 1, Stripe = Solid.C(0x903018) }.Turn(m, (1.17f, .34f), (1.3f, 0));
        return m;
    }

    /// <summary>Floats on the river at night.</summary>
    public static Solid LotusLamp()
    {
        var m = new Solid();
        new Lathe(10, Solid.C(0xFF9CE0)) { Shine = 1, Stripe = Solid.C(0xFFD0FF) }.Turn(m, (0, .12f), (.16f, .34f), (.05f, 0));
        new Lathe(5, Solid.C(0xFFE090)) { Shine = 1 }.Ball(m, new(0, .22f, 0), .1f, .17f);
        return m;
    }

    public static Solid SkyLantern(uint paper)
    {
        var m = new Solid();
        new Lathe(6, Solid.C(paper)) { Shine = 1, Foot = 1.3f }.Turn(m, (0, 0), (0, .2f), (.55f, .33f), (.75f, .2f), (.78f, 0));
        return m;
    }
}
