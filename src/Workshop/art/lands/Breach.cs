using System.Numerics;
using static Workshop.Buildings;

namespace Workshop;

/// <summary>
/// What is left of a wall's gate when it has fallen: two torn ends of masonry, what came down from them,
/// and the splinters of the doors. The way between them stays open.
/// </summary>
public static class Breach
{
    const float Course = 1.45f,
        Step = 2.85f;

    /// <summary>Stones that are laid through the depth of the wall.</summary>
    const int Layers = 4;

    static readonly Vector3 Charred = Solid.C(0x4A3428),
        Timber = Solid.C(0x7C4A2C),
        Dust = Solid.C(0xA08C70);

    /// <param name="brick">Of the wall.</param>
    /// <param name="half">From the middle of the gate to where the wall still stands.</param>
    /// <param name="deep">From front to back.</param>
    public static Solid Gate(Vector3 brick, float half, float deep)
    {
        var m = new Solid();
        var random = new Random(7);
        foreach (int side in new[] { -1, 1 })
        {
            TornEnd(m, brick, side, half, deep, random);
            float middle = side * (CityWall.DoorHalf + 7.5f);
            Heap(m, middle, deep, side);
            Stones(m, brick, middle, deep, random);
            Timbers(m, middle, deep, random);
        }

        return m;
    }

    /// <summary>The doors, burst inwards: stumps on their hinges, and planks all over the way.</summary>
    public static Solid Doors()
    {
        var m = new Solid();
        var random = new Random(3);
        foreach (int side in new[] { -1, 1 })
        {
            Plank(m, new(side * (CityWall.DoorHalf - .6f), 0, 0), side * 3, -4, 8.2f, 1.15f, 0);
            Plank(m, new(side * (CityWall.DoorHalf - 1.8f), 0, -.2f), side * 7, -13, 4.6f, 1.1f, 1);
            Plank(m, new(side * (CityWall.DoorHalf - 1.2f), 0, -3.4f), side * 32, -58, 6.4f, 1.1f, 2);
        }

        for (int i = 0; i < 16; i++)
        {
            Vector3 at = new(random.NextSingle() * 11 - 5.5f, .12f + i % 4 * .14f, -1 - random.NextSingle() * 8);
            m.Push();
            m.Tr(at.X, at.Y, at.Z).RY(random.Next(360));
            Plank(m, default, 0, 86 + random.Next(5), 2.4f + random.NextSingle() * 4, .6f + random.NextSingle() * .6f, i);
            m.Pop();
        }

        return m;
    }

    /// <summary>A plank that ends in a splinter.</summary>
    static void Plank(Solid m, Vector3 foot, float aside, float back, float length, float wide, int number)
    {
        var paint = number % 3 == 2 ? Timber : Red * (.6f + number % 4 * .12f);
        m.Push();
        m.Tr(foot.X, foot.Y, foot.Z).RZ(-aside).RX(back);
        m.Box(0, 0, 0, wide, length * .72f, .34f, paint);
        m.Box(wide * .12f, length * .72f, 0, wide * .7f, length * .28f, .3f, Timber * 1.35f, .08f, .5f);
        m.Box(-wide * .36f, length * .72f, 0, wide * .26f, length * .13f, .26f, Timber * 1.2f, .1f, .5f);
        if (length > 4)
        {
            m.Box(0, length * .3f, 0, wide + .06f, .42f, .5f, Charred * .8f);
            m.Box(0, length * .3f + .04f, 0, .34f, .34f, .8f, TileGold);
        }

        m.Pop();
    }

    /// <summary>Courses of single stones, fewer towards the gap; those on top lie loose.</summary>
    static void TornEnd(Solid m, Vector3 brick, int side, float half, float deep, Random random)
    {
        int columns = (int)((half - CityWall.DoorHalf) / Step);
        float layer = deep / Layers;
        for (int column = 0; column < columns; column++)
        {
            float x = side * (half - (column + .5f) * Step),
                near = (column + .3f) / columns;
            for (int row = 0; row < Layers; row++)
            {
                float z = (row + .5f) * layer - deep / 2,
                    whim = .3f * (random.NextSingle() - .5f),
                    high = CityWall.High * MathF.Max(.1f, 1.04f - 1.05f * MathF.Pow(near, .75f) + whim);
                int courses = Math.Max(1, (int)(MathF.Min(high, CityWall.High) / Course));

                // Inside only the top is to be seen.
                bool isFace = row is 0 or Layers - 1;
                if (!isFace)
                {
                    m.Box(x, 0, z, Step, (courses - 1) * Course, layer, brick * .5f);
                }

                for (int i = isFace ? 0 : courses - 1; i < courses; i++)
                {
                    bool isLoose = i == courses - 1 && column > 0;
                    m.Push();
                    m.Tr(x + (i % 2 - .5f) * .5f, i * Course, z);
                    if (isLoose)
                    {
                        m.RY(random.Next(50) - 25).RZ(random.Next(22) - 11);
                    }

                    float wide = isLoose ? Step * (.6f + .3f * random.NextSingle()) : Step + .42f;
                    m.Box(0, 0, 0, wide, Course - .1f, layer - (isLoose ? .6f : .1f), brick * (.68f + .5f * random.NextSingle()));
                    m.Pop();
                }
            }
        }
    }

    /// <summary>Earth and mortar from inside the wall.</summary>
    static void Heap(Solid m, float middle, float deep, int side)
    {
        m.Push();
        m.Tr(middle, 0, 0);
        new Lathe(13, Dust)
        {
            Depth = (deep / 2 + 5.5f) / 8.6f,
            Stripe = Dust * .88f,
            Foot = .7f,
            Bend = p => p with
            {
                X = p.X * (p.X * side < 0 ? .82f : 1.3f) + .7f * MathF.Sin(p.Z * 1.7f),
                Y = p.Y * (1 + .2f * MathF.Sin(p.X * 2 + p.Z)),
            },
        }.Turn(m, (0, 8.6f), (1.3f, 6.2f), (2.9f, 3.4f), (4.1f, 0));
        m.Pop();
    }

    /// <summary>The further from the heap, the smaller.</summary>
    static void Stones(Solid m, Vector3 brick, float middle, float deep, Random random)
    {
        for (int i = 0; i < 64; i++)
        {
            float far = MathF.Sqrt(random.NextSingle()),
                angle = random.NextSingle() * MathF.Tau,
                x = middle + MathF.Cos(angle) * far * 10,
                z = MathF.Sin(angle) * far * (deep / 2 + 9),
                size = float.Lerp(2.5f, .7f, far) * (.7f + .5f * random.NextSingle());
            if (MathF.Abs(x) < CityWall.DoorHalf - .5f)
            {
                size = MathF.Min(size, .45f);
            }

            m.Push();
            m.Tr(x, MathF.Max(0, 3.4f - 4.6f * far) - .2f, z)
                .RY(random.Next(180)).RZ(random.Next(50) - 25).RX(random.Next(40) - 20);
            m.Box(0, 0, 0, size * 1.35f, size * .75f, size * .9f, brick * (.7f + .6f * random.NextSingle()), .92f, .92f);
            m.Pop();
        }
    }

    /// <summary>Beams and a piece of the roof of the gatehouse.</summary>
    static void Timbers(Solid m, float middle, float deep, Random random)
    {
        for (int i = 0; i < 7; i++)
        {
            m.Push();
            m.Tr(middle + random.NextSingle() * 9 - 4.5f, 1.6f + random.NextSingle() * 1.6f,
                    (random.NextSingle() - .5f) * (deep + 4))
                .RY(random.Next(360)).RX(34 + random.Next(44));
            m.Box(0, -1.5f, 0, .75f, 6.4f, .75f, i % 3 == 0 ? Charred : i % 3 == 1 ? Red * .75f : Timber);
            m.Box(0, 4.9f, 0, .7f, 1.5f, .7f, Timber * 1.3f, .1f, .3f);
            m.Pop();
        }

        for (int i = 0; i < 3; i++)
        {
            m.Push();
            m.Tr(middle + i * 3 - 3, 3 - i * .7f, (i - 1) * deep * .36f).RY(i * 57).RX(24).RZ(12 * (i - 1));
            for (int row = 0; row < 4; row++)
            {
                m.Box(row * .95f - 1.4f, 0, 0, .8f, .36f, 3.4f, Tile * (.85f + row % 2 * .25f));
            }

            m.Pop();
        }
    }
}
