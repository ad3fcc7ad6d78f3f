using System.Numerics;
using static Workshop.Buildings;

namespace Workshop;

/// <summary>What wars are fought for, as the maps show it: small, and told apart from afar by its outline.</summary>
public static class Strongholds
{
    static readonly Vector3 Thatch = Solid.C(0xC9A458),
        Timber = Solid.C(0x8A5630);

    static readonly (int X, int Z)[] Corners = [(-1, -1), (-1, 1), (1, -1), (1, 1)];

    public static Solid House(Vector3 roof)
    {
        var m = new Solid();
        m.Box(0, 0, 0, 2, 1, 1.3f, Plaster);
        m.Box(.3f, 0, 0, .4f, .7f, 1.34f, Wood);
        m.Box(0, .95f, 0, 2.6f, .3f, 1.9f, roof, .82f, .6f);
        m.Box(0, 1.25f, 0, 2.13f, .5f, 1.14f, roof * 1.15f, .8f, .06f);
        return m;
    }

    /// <summary>As the people of the marsh build: dry feet, and a ladder.</summary>
    public static Solid StiltHouse()
    {
        const float Floor = 1.1f;
        var m = new Solid();
        foreach (var (x, z) in new[] { (-1.1f, -.75f), (0, -.75f), (1.1f, -.75f), (-1.1f, .75f), (0, .75f), (1.1f, .75f) })
        {
            m.Box(x, -.4f, z, .14f, Floor + .4f, .14f, Wood);
        }

        m.Box(0, Floor, 0, 2.7f, .1f, 2, Wood * 1.2f);
        m.Append(House(Thatch), Matrix4x4.CreateTranslation(0, Floor + .1f, 0));
        m.Box(-.2f, -.2f, 1.2f, .07f, Floor + .3f, .07f, Wood);
        m.Box(.2f, -.2f, 1.2f, .07f, Floor + .3f, .07f, Wood);
        for (var rung = .1f; rung < Floor; rung += .25f)
        {
            m.Box(0, rung, 1.2f, .4f, .05f, .07f, Wood);
        }

        return m;
    }

    /// <summary>Rank 0 is a village behind stakes, 1 a walled town, 2 a fortress, 3 a capital.</summary>
    public static Solid Town(int rank, Vector3 roof, Vector3 wall)
    {
        var m = new Solid();
        float half = 4.6f + rank * .8f;
        if (rank == 0)
        {
            Stakes(m, half + .4f);
            Set(m, House(roof), 0, -1.4f, 1.7f);
        }
        else
        {
            Walls(m, half, rank == 2 ? 2.2f : 1.5f, wall, roof);
            Set(m, Hall(2.2f, 1.5f, rank == 1 ? 1 : 2, rank == 3 ? TileGold : roof, Cream, .4f * rank), 0, -half * .28f,
                .72f + rank * .07f);
        }

        foreach (var (x, z) in new[] { (-.52f, .42f), (.52f, .42f), (-.66f, -.1f), (.66f, -.1f) })
        {
            Set(m, House(rank == 0 ? Thatch : roof), x * half, z * half, .8f, z < 0 ? 90 : 0);
        }

        if (rank == 3)
        {
            Set(m, Pagoda(4), -half * .62f, -half * .58f, .55f);
        }

        return m;
    }

    public static Solid Keep(Vector3 side)
    {
        var m = new Solid();
        Walls(m, 7.4f, 1.7f, Stone, side);
        Set(m, Hall(3.6f, 2.2f, 2, side, Cream, 1.2f), 0, -1.6f, 1);
        Banners(m, side, 3, 5);
        return m;
    }

    public static Solid Beacon(Vector3 side)
    {
        var m = new Solid();
        m.Box(0, 0, 0, 7, .7f, 7, StoneD);
        m.Box(0, .7f, 0, 4.6f, 5.2f, 4.6f, Stone, .72f, .72f);
        m.Box(0, .7f, 0, 1.1f, 1.7f, 4.5f, Wood);
        m.Box(0, 2.9f, 0, 1.3f, 2.8f, 4.1f, side, 1, .86f);
        m.Box(0, 5.7f, 0, 4.2f, .5f, 4.2f, side);
        Crown(m, 1.95f, 6.2f, Stone);
        m.Cyl(new(0, 6.2f, 0), new(0, 7.2f, 0), .6f, 1.1f, 8, Solid.C(0x4A4240));
        m.Cyl(new(0, 7.1f, 0), new(.1f, 8.8f, 0), .85f, 0, 6, Solid.C(0xFF9A2E), .9f);
        Set(m, Tent(side), 4.8f, 1.5f, 1.1f);
        Banners(m, side, 3.2f, 3.4f);
        return m;
    }

    public static Solid Granary(Vector3 side)
    {
        var m = new Solid();
        Stakes(m, 6);
        foreach (var (x, z, size) in new[] { (0f, -2.2f, 1.3f), (-2.9f, 1.2f, 1f), (2.9f, 1.2f, 1f) })
        {
            m.Cyl(new(x, 0, z), new(x, 2.4f * size, z), 1.5f * size, 1.6f * size, 10, Thatch * 1.2f);
            m.Cyl(new(x, 1.1f * size, z), new(x, 1.3f * size, z), 1.6f * size, 1.62f * size, 10, Wood);
            m.Cyl(new(x, 2.4f * size, z), new(x, 4 * size, z), 2.1f * size, .1f, 10, side);
            m.Ball(x, 4.05f * size, z, .25f, .3f, .25f, TileGold);
        }

        Set(m, Street.Crates(3), 0, 2.6f, 1.2f);
        Banners(m, side, 2, 6);
        return m;
    }

    public static Solid Watchtower(Vector3 side)
    {
        var m = new Solid();
        m.Box(0, 0, 0, 6, 3.2f, 5.4f, Stone, .86f, .86f);
        m.Box(0, 0, 0, 1.3f, 1.9f, 5.45f, Wood, 1, .93f);
        Crown(m, 2.35f, 3.2f, Stone);
        m.Append(Hall(1.6f, 1.5f, 2, side, Cream, .1f, true),
            Matrix4x4.CreateScale(.9f) * Matrix4x4.CreateTranslation(0, 3.2f, 0));
        Banners(m, side, 3.8f, 3);
        return m;
    }

    public static Solid GateCamp(Vector3 side)
    {
        var m = new Solid();
        Stakes(m, 6.4f);
        foreach (var (x, z, size) in new[] { (0f, -2.2f, 1.8f), (-3.4f, 1f, 1.2f), (3.4f, 1f, 1.2f) })
        {
            Set(m, Tent(side), x, z, size);
        }

        foreach (int x in new[] { -1, 1 })
        {
            m.Box(x * 1.8f, 0, 6.1f, .4f, 3, .4f, Red);
        }

        m.Push();
        m.Tr(0, 3, 6.1f);
        Roof(m, 2.6f, 1, .7f, 1.7f, side, Cream, .3f);
        m.Pop();
        Banners(m, side, 3.6f, 6);
        return m;
    }

    static void Set(Solid m, Solid thing, float x, float z, float size, float turn = 0) =>
        m.Append(thing, Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(x, 0, z));

    static void Banners(Solid m, Vector3 side, float x, float z)
    {
        Set(m, Banner(side), x, z, 1.2f);
        Set(m, Banner(side), -x, z, 1.2f, 180);
    }

    /// <summary>A ring that is open at the front.</summary>
    static void Stakes(Solid m, float reach)
    {
        int count = (int)(reach * 11);
        for (int i = 3; i < count - 2; i++)
        {
            var foot = new Vector3(MathF.Sin(i * MathF.Tau / count), 0, MathF.Cos(i * MathF.Tau / count)) * reach;
            m.Cyl(foot, foot + new Vector3(0, 1.1f + i % 3 * .14f, 0), .3f, .16f, 4, Timber * (.9f + i % 4 * .1f));
        }
    }

    /// <summary>Battlements around a square.</summary>
    static void Crown(Solid m, float half, float y, Vector3 tint)
    {
        int count = (int)(half * 2.2f);
        for (int i = 0; i < count * 4; i++)
        {
            m.Push();
            m.RY(i / count * 90);
            m.Box(half * (2f * (i % count) / count - 1), y, half, .5f, .4f, .3f, tint * 1.1f);
            m.Pop();
        }
    }

    static void Walls(Solid m, float half, float high, Vector3 wall, Vector3 roof)
    {
        m.Box(0, 0, 0, half * 2, .1f, half * 2, Solid.C(0xCDBC98));
        foreach (var (x, z) in Corners)
        {
            bool isAcross = x == z;
            m.Box(isAcross ? 0 : x * half, 0, isAcross ? z * half : 0, isAcross ? half * 2 : 1, high, isAcross ? 1 : half * 2,
                wall, isAcross ? 1 : .8f, isAcross ? .8f : 1, 0, .6f);
            m.Box(x * half, 0, z * half, 1.9f, high + .6f, 1.9f, wall * 1.05f, .85f, .85f, 0, .6f);
            m.Box(x * half, high + .6f, z * half, 1.1f, .6f, 1.1f, Red);
            m.Box(x * half, high + 1.2f, z * half, 2.1f, .8f, 2.1f, roof, .06f, .06f);
        }

        Crown(m, half + .25f, high, wall);
        m.Box(0, 0, half, 3.4f, high + .3f, 1.7f, wall * 1.05f, .94f, .9f, 0, .6f);
        m.Box(0, 0, half, 1.2f, high * .8f, 1.76f, Red * .4f);
        m.Append(House(roof), Matrix4x4.CreateScale(1.15f) * Matrix4x4.CreateTranslation(0, high + .3f, half));
    }
}
