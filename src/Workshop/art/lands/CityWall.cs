using System.Numerics;
using static Workshop.Buildings;

namespace Workshop;

/// <summary>
/// The wall that a siege is laid to, in the measures that the troops climb and shoot at.
/// The besiegers stand before it, along z.
/// </summary>
public static class CityWall
{
    public const float High = 17.9f,
        Thick = 12,
        End = 110,
        GateHalf = 24,
        GateFront = 11,
        DoorHalf = 7,
        DoorHigh = 12,
        PosternHalf = 12;

    /// <summary>From 0, which is none, to the fallen gate.</summary>
    public const int WorstHarm = 4;

    static readonly Vector3 Brick = Solid.C(0x9A8C7C);

    public static Solid Whole(int harm)
    {
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            m.Append(Rampart(End - GateHalf, harm), Matrix4x4.CreateTranslation(side * (End + GateHalf) / 2, 0, 0));
        }

        float deep = GateFront + Thick / 2;
        var gate = harm < WorstHarm ? Gate(GateHalf, deep, harm) : Breach.Gate(Brick, GateHalf, deep);
        m.Append(gate, Matrix4x4.CreateTranslation(0, 0, GateFront - deep / 2));
        return m;
    }

    /// <summary>Stands on the gate until that falls.</summary>
    public static Solid Gatehouse(int harm)
    {
        var m = new Solid();
        m.Append(
            Hall(5.2f, 1.7f, harm < 3 ? 2 : 1, Tile * (1 - harm * .18f), Cream, .2f, true),
            Matrix4x4.CreateScale(2.6f) * Matrix4x4.CreateTranslation(0, High, GateFront - (GateFront + Thick / 2) / 2));
        return m;
    }

    /// <summary>What the defenders have on the gate, to be seen where the gatehouse isn't.</summary>
    public static Solid GateWatch()
    {
        var m = new Solid();
        float middle = GateFront - (GateFront + Thick / 2) / 2;
        void Put(string thing, float x, float z, float size, float turn) =>
            m.Append(Things.All[thing](new Words(thing)),
                Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(x, High, middle + z));
        foreach (int side in new[] { -1, 1 })
        {
            Put("ballista", side * 8, 3, 2.2f, 0);
            Put("drum", side * 16, -2, 2.4f, side * .5f);
            Put("crates", side * 19, 4, 2, side);
            m.Append(Banner(Army.Blue), Matrix4x4.CreateScale(2.4f) * Matrix4x4.CreateTranslation(side * 21, High, middle - 5));
        }

        return m;
    }

    public static Solid Rampart(float length, int harm)
    {
        var m = new Solid();
        Block(m, 0, 0, length, High, Thick, harm);
        Battlements(m, length, Thick, harm);
        var random = new Random(harm);
        for (int i = 0; i < harm * 3; i++)
        {
            Rubble(m, (random.NextSingle() - .5f) * length, Thick / 2 + 1, 3 + harm, random);
        }

        for (float x = -length / 2 + 14; x < length / 2 && harm < 3; x += 29)
        {
            m.Append(Banner(Army.Blue), Matrix4x4.CreateScale(2.4f) * Matrix4x4.CreateTranslation(x, High, 1 - Thick / 2));
        }

        return m;
    }

    /// <summary>The side gate at each end, from which the defenders sally.</summary>
    public static Solid Postern()
    {
        var m = Gate(PosternHalf, Thick + 4, 0);
        m.Append(Hall(2.6f, 1.7f, 1, Tile, Cream, .2f, true),
            Matrix4x4.CreateScale(2.6f) * Matrix4x4.CreateTranslation(0, High, 0));
        return m;
    }

    /// <summary>Hangs at the origin.</summary>
    public static Solid DoorLeaf()
    {
        const int Planks = 6;
        const float Wide = (DoorHalf - .1f) / Planks;
        var m = new Solid();
        for (int i = 0; i < Planks; i++)
        {
            m.Box((i + .5f) * Wide, 0, 0, Wide - .06f, DoorHigh, .8f, Red * (i % 2 == 0 ? .8f : .68f));
        }

        foreach (float y in new[] { 1.5f, 5.9f, 10.3f })
        {
            m.Box(DoorHalf / 2, y, 0, DoorHalf - .2f, .7f, 1, Beam * .5f);
            for (int i = 0; i < 4; i++)
            {
                m.Box(1.1f + i * 1.6f, y + .1f, 0, .5f, .5f, 1.3f, TileGold);
            }
        }

        return m;
    }

    static Solid Gate(float half, float deep, int harm)
    {
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            Block(m, side * (half + DoorHalf) / 2, 0, half - DoorHalf, High, deep, harm);
            m.Box(side * (DoorHalf + .5f), 0, 0, 1.4f, DoorHigh, deep + .8f, Stone);
        }

        Block(m, 0, DoorHigh, DoorHalf * 2, High - DoorHigh, deep, harm);
        m.Box(0, DoorHigh, 0, DoorHalf * 2 + 3, 1.2f, deep + 1, Stone);
        m.Box(0, DoorHigh + 2, deep / 2, 7, 2.6f, .5f, TileGold);
        m.Box(0, DoorHigh + 2.3f, deep / 2, 6.3f, 2, .7f, Beam * .6f);
        Battlements(m, half * 2, deep, harm);
        return m;
    }

    /// <summary>A dark core with courses of stone on both faces; harm knocks some out and blackens others.</summary>
    static void Block(Solid m, float middle, float foot, float wide, float high, float deep, int harm)
    {
        m.Box(middle, foot, 0, wide, high - .3f, deep, Brick * .42f);
        foreach (int end in new[] { -1, 1 })
        {
            m.Box(middle + end * wide / 2, foot, 0, .1f, high - .3f, deep + .1f, Brick * 1.3f);
        }

        m.Box(middle, foot + high - .3f, 0, wide, .3f, deep + .5f, Stone * 1.1f);
        int rows = Math.Max(1, (int)(high / 1.45f));
        float tall = (high - .3f) / rows;
        m.Inside = new(middle, foot, 0);
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i * 3 - 1.5f < wide; i++)
            {
                float start = i * 3 - row % 2 * 1.5f,
                    left = middle - wide / 2 + MathF.Max(0, start),
                    right = middle - wide / 2 + MathF.Min(wide, start + 2.88f),
                    y = foot + row * tall,
                    hurt = .6f * Landscape.Chance((int)middle + i / 3, row / 2, 1) + .4f * Landscape.Chance(i, row, 2);
                var tint = Brick * (.78f + .4f * Landscape.Chance(i, row, 3)) * (.75f + .25f * y / High)
                    * (hurt < harm * .13f ? .6f : 1);
                foreach (float z in right > left && hurt >= harm * .09f ? new[] { deep / 2 + .1f, -deep / 2 - .1f } : [])
                {
                    m.Quad(new(left, y, z), new(right, y, z), new(right, y + tall - .12f, z), new(left, y + tall - .12f, z),
                        tint * .9f, tint);
                }
            }
        }

        m.Inside = Solid.Below;
    }

    static void Battlements(Solid m, float length, float deep, int harm)
    {
        m.Box(0, High, -deep / 2, length, .7f, .6f, Stone);
        for (int i = 0; i < (int)(length / 2.6f); i++)
        {
            m.Box(-length / 2 + 1.4f + i * 2.6f, High, deep / 2 - .1f, 1.7f,
                Landscape.Chance(i, 0, 5) < harm * .2f ? .3f : 1.3f, .8f, Stone);
        }
    }

    static void Rubble(Solid m, float x, float z, int count, Random random)
    {
        for (int i = 0; i < count; i++)
        {
            m.Push();
            m.Tr(x + random.NextSingle() * 7 - 3.5f, random.NextSingle() - .5f, z + random.NextSingle() * 5 - 1)
                .RY(random.Next(180)).RZ(random.Next(40));
            m.Box(0, 0, 0, 2.2f, 1.2f, 1.3f, Brick * (.6f + .5f * random.NextSingle()));
            m.Pop();
        }
    }
}
