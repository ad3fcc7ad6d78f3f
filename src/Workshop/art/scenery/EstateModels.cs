using System.Numerics;

namespace Workshop;

/// <summary>The six estates as small models: a hall, and around it what its people work at.</summary>
public static class EstateModels
{
    static readonly Vector3 Earth = Solid.C(0xA8875A),
        Grass = Solid.C(0x8CB45C),
        Water = Solid.C(0x6FB4C4),
        Wood = Solid.C(0x8A5A34),
        Salt = Solid.C(0xF6F2E8);

    public static readonly Dictionary<string, Func<Solid>> All = new()
    {
        ["reedfields"] = Reeds,
        ["mill"] = Mill,
        ["saltpans"] = SaltPans,
        ["teaterrace"] = TeaTerrace,
        ["charcoalpits"] = CharcoalPits,
        ["paddock"] = Paddock,
    };

    /// <summary>The plot with its hall in the far corner.</summary>
    static Solid Plot(Vector3 ground, Vector3 tile)
    {
        var m = new Solid();
        m.Box(0, -.5f, 0, 8.4f, .5f, 6.8f, ground);
        m.Append(Buildings.Hall(1.35f, 1, 1, tile, Buildings.Cream, .3f), WorldPicture.Place(-1.9f, -1.5f, 0, 1.1f));
        return m;
    }

    static Solid Reeds()
    {
        var m = Plot(Grass, Buildings.Tile);
        m.Box(.6f, 0, 1.7f, 7, .06f, 3.2f, Water);
        m.Box(2.9f, 0, -1.5f, 2.4f, .06f, 3.4f, Water);
        var random = new Random(4);
        for (int i = 0; i < 74; i++)
        {
            var (x, z) = i < 52
                ? (random.NextSingle() * 6.4f - 2.6f, random.NextSingle() * 2.6f + .4f)
                : (random.NextSingle() * 2 + 1.9f, random.NextSingle() * 3 - 3);
            float high = .8f + random.NextSingle() * .7f;
            m.Cyl(new(x, 0, z), new(x + .12f, high, z), .06f, .03f, 3, Solid.C(0x6E8C3A), caps: false);
            m.Cyl(new(x + .1f, high - .1f, z), new(x + .13f, high + .26f, z), .08f, .06f, 4, Solid.C(0xA8683A));
        }

        return m;
    }

    static Solid Mill()
    {
        var m = Plot(Grass, Buildings.Tile);
        m.Box(2.2f, 0, 0, 2, .06f, 6.8f, Water);
        m.Push();
        m.Tr(1.25f, 1.45f, .3f).RY(90);
        for (int i = 0; i < 12; i++)
        {
            m.Push();
            m.RZ(i * 30);
            m.Box(0, .2f, 0, .12f, 1.35f, .12f, Wood);
            m.Box(0, 1.35f, 0, .75f, .14f, .8f, Wood * 1.25f);
            m.Pop();
        }

        m.Cyl(new(0, 0, -.7f), new(0, 0, 2.2f), .2f, .2f, 8, Wood * .7f);
        m.Pop();
        m.Append(Buildings.Tree(0, 3), WorldPicture.Place(-3.2f, 2.2f, 0, .5f));
        m.Box(-.6f, 0, 1.9f, 1.1f, .5f, .8f, Solid.C(0xD8B878));
        m.Box(-1.7f, 0, 2.1f, .8f, .7f, .7f, Solid.C(0xC8A868));
        return m;
    }

    static Solid SaltPans()
    {
        var m = Plot(Earth, Buildings.Tile);
        for (int i = 0; i < 8; i++)
        {
            var (x, z) = i < 4 ? (i * 1.95f - 2.9f, 2.3f) : i < 6 ? ((i - 4) * 1.95f + 1, .55f) : ((i - 6) * 1.95f + 1, -1.2f);
            m.Box(x, 0, z, 1.7f, .07f, 1.5f, i % 3 == 0 ? Water * 1.2f : Salt);
            if (i % 3 != 0)
            {
                m.Cyl(new(x, .05f, z), new(x, .75f, z), .5f, .04f, 8, Salt);
            }
        }

        return m;
    }

    static Solid TeaTerrace()
    {
        var m = Plot(Grass, Buildings.TileGreen);
        for (int step = 0; step < 4; step++)
        {
            float deep = 5.6f - step * 1.3f,
                z = -.4f - step * .65f;
            m.Box(2.1f, step * .5f, z, 3.8f, .5f, deep, step % 2 == 0 ? Earth : Earth * .88f);
            for (float x = .6f; x < 3.8f; x += .55f)
            {
                m.Ball(x, step * .5f + .62f, z + deep / 2 - .45f, .32f, .3f, .36f, Solid.C(0x4E8C44), seed: (int)(x * 9) + step);
            }
        }

        for (float x = -3.4f; x < 3.8f; x += .6f)
        {
            m.Ball(x, .18f, 2.9f, .33f, .3f, .32f, Solid.C(0x5C9A4C), seed: (int)(x * 7) + 40);
        }

        return m;
    }

    static Solid CharcoalPits()
    {
        var m = Plot(Earth * .8f, Buildings.Tile);
        m.Append(Miniature.Kiln(), WorldPicture.Place(2.2f, -.9f, -15, .95f));
        m.Append(Miniature.Kiln(), WorldPicture.Place(.6f, 1.9f, 10, .62f));
        for (int i = 0; i < 6; i++)
        {
            var (x, y) = i < 3 ? (i * .5f, .25f) : i < 5 ? ((i - 3) * .5f + .25f, .68f) : (.5f, 1.1f);
            m.Cyl(new(x - 3.3f, y, 1.2f), new(x - 3.3f, y, 2.9f), .25f, .25f, 7, Wood);
        }

        return m;
    }

    static Solid Paddock()
    {
        var m = Plot(Grass, Buildings.Tile);
        foreach (float z in new[] { .2f, 3.2f })
        {
            m.Append(Garden.Fence(7.6f), WorldPicture.Place(0, z));
        }

        foreach (float x in new[] { -3.8f, 3.8f })
        {
            m.Append(Garden.Fence(3), WorldPicture.Place(x, 1.7f, 90));
        }

        m.Append(Horse(Solid.C(0x8A4E2A)), WorldPicture.Place(-1.7f, 1.7f, 70, 1.15f));
        m.Append(Horse(Solid.C(0xE8DCC8)), WorldPicture.Place(1.6f, 1.8f, -60, 1.15f));
        m.Append(Buildings.Tree(0, 5), WorldPicture.Place(2.6f, -1.7f, 0, .55f));
        return m;
    }

    static Solid Horse(Vector3 coat)
    {
        var m = new Solid();
        m.Ball(0, 1.1f, 0, .36f, .38f, .72f, coat);
        foreach (int end in new[] { -1, 1 })
        {
            foreach (int side in new[] { -1, 1 })
            {
                m.Cyl(new(side * .2f, 0, end * .5f), new(side * .2f, 1, end * .45f), .07f, .13f, 5, coat * .85f, caps: false);
            }
        }

        m.Cyl(new(0, 1.2f, .5f), new(0, 1.95f, .95f), .25f, .15f, 6, coat);
        m.Cyl(new(0, 2, .85f), new(0, 1.72f, 1.45f), .17f, .1f, 6, coat);
        m.Box(0, 1.35f, .58f, .08f, .75f, .3f, coat * .4f);
        m.Cyl(new(0, 1.3f, -.65f), new(0, .55f, -.95f), .1f, .05f, 5, coat * .4f);
        return m;
    }
}
