using System.Numerics;

namespace Workshop;

/// <summary>Plants, rocks and rising ground beyond the trees of the towns.</summary>
public static class Nature
{
    public static Solid Palm(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        float lean = random.NextSingle() * .8f - .4f;
        var top = new Vector3(lean, 3.4f, .2f);
        for (int i = 0; i < 5; i++)
        {
            m.Cyl(Vector3.Lerp(default, top, i / 5f), Vector3.Lerp(default, top, (i + 1.1f) / 5), .17f - i * .012f,
                .14f - i * .012f, 6, Solid.C(0x8A6844) * (i % 2 == 0 ? 1 : .85f));
        }

        for (int i = 0; i < 9; i++)
        {
            float angle = i * MathF.Tau / 9 + random.NextSingle() * .3f;
            var out1 = top + new Vector3(MathF.Cos(angle) * .9f, .35f, MathF.Sin(angle) * .9f);
            var out2 = top + new Vector3(MathF.Cos(angle) * 1.8f, -.35f - random.NextSingle() * .3f, MathF.Sin(angle) * 1.8f);
            var side = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle)) * .24f;
            var green = Solid.C(i % 2 == 0 ? 0x5F8A44u : 0x6E9C48u);
            m.Sheet(top - side * .3f, out1 - side, out1 + side, top + side * .3f, green * .8f, green);
            m.Sheet(out1 - side, out2 - side * .1f, out2 + side * .1f, out1 + side, green, green * 1.15f);
        }

        return m;
    }

    public static Solid Rock(int seed, uint tint)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 3; i++)
        {
            float size = .9f - i * .25f;
            m.Ball(
                random.NextSingle() * 1.4f - .7f, size * .3f, random.NextSingle() * 1.2f - .6f,
                size * (1 + random.NextSingle() * .4f), size * .8f, size,
                Solid.C(tint) * (.85f + .25f * random.NextSingle()), .3f, 0, -.6f, .6f, seed + i);
        }

        return m;
    }

    public static Solid Reeds(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 14; i++)
        {
            float x = random.NextSingle() * 1.6f - .8f,
                z = random.NextSingle() * 1.2f - .6f,
                high = .9f + random.NextSingle() * .7f,
                lean = random.NextSingle() * .3f - .15f;
            m.Cyl(new(x, -.4f, z), new(x + lean, high, z), .025f, .008f, 3,
                Solid.C(0x8AA04A) * (.8f + .4f * random.NextSingle()));
            if (i % 3 == 0)
            {
                m.Cyl(new(x + lean * .8f, high * .8f, z), new(x + lean, high, z), .045f, .04f, 5, Solid.C(0x7A4A2B));
            }
        }

        return m;
    }

    public static Solid Bush(int seed, uint tint)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 3; i++)
        {
            m.Ball(random.NextSingle() * .8f - .4f, .3f, random.NextSingle() * .6f - .3f, .45f, .38f, .42f,
                Solid.C(tint) * (.85f + .3f * random.NextSingle()), .2f, 0, -.7f, .5f, seed + i);
        }

        return m;
    }

    /// <summary>A gentle rise of the land, flat at its foot.</summary>
    public static Solid Dune(float wide, float high, uint tint)
    {
        const int rings = 6,
            around = 18;
        var m = new Solid();
        var colour = Solid.C(tint);
        Vector3 At(int ring, int step)
        {
            float r = ring / (float)rings,
                angle = step * MathF.Tau / around,
                uneven = 1 + .12f * MathF.Sin(angle * 3 + wide);
            // At the foot the cosine is a little below zero, of which there is no such power.
            float rise = MathF.Pow(MathF.Max(0, MathF.Cos(r * MathF.PI / 2)), 1.6f);
            return new(wide * r * MathF.Cos(angle) * uneven, high * rise - .05f,
                wide * .7f * r * MathF.Sin(angle) * uneven);
        }

        for (int ring = 0; ring < rings; ring++)
        {
            for (int step = 0; step < around; step++)
            {
                var light = colour * (.92f + .16f * ((step * 7 + ring * 3) % 5) / 5f);
                m.Quad(At(ring, step), At(ring, step + 1), At(ring + 1, step + 1), At(ring + 1, step), light, light);
            }
        }

        return m;
    }
}
