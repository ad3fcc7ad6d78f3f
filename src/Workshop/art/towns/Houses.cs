using System.Numerics;

namespace Workshop;

/// <summary>The buildings of the towns. Windows and doors are flat, for a street of them is in view at once.</summary>
public static class Houses
{
    /// <summary>How much a window shines; a lantern has 1.</summary>
    public const float Lit = .9f;

    static readonly Vector3 Paper = Solid.C(0xF4DCAC),
        Dark = Solid.C(0x3E2418),
        Marble = Solid.C(0xD6CBB2);

    /// <summary>Posts and beams, the painted band under the eaves, and the cloth in the doorway.</summary>
    sealed record Colours(Vector3 Wall, Vector3 Timber, Vector3 Band, Vector3 Cloth);

    /// <summary>A rectangle that looks along z.</summary>
    public static void Panel(Solid m, float x, float y, float z, float wide, float high, Vector3 colour, float shine = 0)
    {
        m.Inside = new(x, y, z - 1);
        m.Quad(new(x - wide / 2, y, z), new(x + wide / 2, y, z), new(x + wide / 2, y + high, z), new(x - wide / 2, y + high, z),
            colour, colour, shine);
        m.Inside = Solid.Below;
    }

    public static Solid House(Words words)
    {
        float wide = words.Number("wide", 2.6f),
            deep = words.Number("deep", 2),
            high = words.Number("high", 2.55f),
            y = words.Number("base", .25f);
        int floors = (int)words.Number("floors", 1);
        bool plain = words.Option("timber") != "red";
        var colours = new Colours(
            Solid.C(words.Hex("wall", 0xF8F0DE)),
            plain ? Solid.C(0x7C5236) : Buildings.Red * 1.15f,
            plain ? Buildings.Wood * .7f : Buildings.Beam,
            Solid.C(words.Hex("tint", 0x2E6A96)));
        var m = new Solid();
        Terrace(m, wide + .4f, deep + .4f, y);
        for (int floor = 0; floor < floors; floor++)
        {
            bool isTop = floor == floors - 1;
            m.Push();
            m.Tr(0, y, 0);
            Storey(m, wide, deep, high, colours, floor == 0);
            m.Tr(0, high, 0);
            var tile = Things.Tiles[words.Option("roof", "grey")];
            Roof(m, wide + .75f, deep + .75f, isTop ? deep * .45f + .65f : .9f, wide * (isTop ? .66f : .85f), tile,
                words.Option("roof") == "thatch" ? tile * .6f : Buildings.Cream * .85f);
            foreach (int side in floor == 0 ? new[] { -1, 1 } : [])
            {
                Lights.Lantern(m, new(side * (wide - .1f), -.5f, deep + .5f), .85f);
            }

            m.Pop();
            (y, wide, deep, high) = (y + high + .42f, wide * .84f, deep * .78f, high * .8f);
        }

        return m;
    }

    public static Solid Pagoda(int floors, Vector3 tile)
    {
        var m = new Solid();
        var colours = new Colours(Buildings.Plaster, Buildings.Red * 1.15f, Buildings.Beam, Buildings.Red);
        Terrace(m, 2.6f, 2.6f, .6f);
        m.Tr(0, .6f, 0);
        for (int floor = 0; floor < floors; floor++)
        {
            float wide = 2 - floor * .22f;
            bool isTop = floor == floors - 1;
            Storey(m, wide, wide, 1.65f, colours, false);
            m.Tr(0, 1.65f, 0);
            Roof(m, wide + .75f, wide + .75f, isTop ? 1.4f : .7f, isTop ? .1f : wide * .6f, tile, Buildings.TileGold);
            m.Tr(0, .35f, 0);
        }

        new Lathe(6, Buildings.TileGold).Turn(m, (.9f, .12f), (1.5f, .08f), (1.7f, .26f), (1.9f, .08f), (2.7f, 0));
        return m;
    }

    /// <summary>Four posts and three roofs over a street.</summary>
    public static Solid Archway(float wide, Vector3 tile)
    {
        var m = new Solid();
        var red = Buildings.Red * 1.15f;
        foreach (int side in new[] { -1, 1 })
        {
            foreach (var (x, top) in new[] { (wide, 4.3f), (wide + 1.3f, 3.2f) })
            {
                m.Cyl(new(side * x, 0, 0), new(side * x, top, 0), .17f, .15f, 7, red, caps: false);
                m.Box(side * x, 0, 0, .5f, .6f, .7f, Marble, .8f, .7f);
            }

            m.Box(side * (wide + .65f), 2.8f, 0, 1.6f, .36f, .24f, Buildings.Beam);
            m.Push();
            m.Tr(side * (wide + .8f), 3.25f, 0);
            Roof(m, 1.15f, .7f, .5f, .6f, tile, Buildings.Cream);
            m.Pop();
            Lights.Lantern(m, new(side * (wide - .55f), 3.05f, 0), 1);
        }

        m.Box(0, 3.45f, 0, wide * 2, .22f, .24f, red);
        m.Box(0, 3.85f, 0, wide * 2 + .5f, .45f, .3f, Buildings.Beam);
        m.Box(0, 3.55f, 0, 1.5f, .66f, .38f, Buildings.TileGold);
        m.Box(0, 3.63f, 0, 1.32f, .5f, .42f, Solid.C(0x243E6A));
        m.Tr(0, 4.35f, 0);
        Roof(m, wide + .7f, .9f, .7f, wide * .8f, tile, Buildings.Cream);
        return m;
    }

    /// <summary>A house of the desert: clay, a flat roof, an awning over the door, and perhaps a dome.</summary>
    public static Solid Adobe(Words words)
    {
        float wide = words.Number("wide", 2.5f),
            deep = words.Number("deep", 2),
            y = 0;
        var clay = Solid.C(words.Hex("wall", 0xE2BE94));
        var cloth = Solid.C(words.Hex("tint", 0xB93A2A));
        var glaze = Solid.C(0x2F9C9A);
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            m.Cyl(new(side * 1.3f, 0, deep + 1.1f), new(side * 1.3f, 2.2f, deep + 1.1f), .05f, .05f, 4,
                Buildings.Wood, caps: false);
            Lights.Lantern(m, new(side * (wide - .3f), 2.2f, deep + .35f), .75f, Lights.Amber);
        }

        m.Tr(0, 0, deep + .55f);
        Market.Awning(m, 1.45f, .65f, 2.15f, 2.6f, cloth);
        m.Tr(0, 0, -deep - .55f);
        for (int floor = 0; floor < words.Number("floors", 1); floor++)
        {
            float high = floor == 0 ? 3 : 2.2f;
            m.Box(0, y, 0, wide * 2, high, deep * 2, clay, ao: .9f);
            for (int face = 0; face < 4; face++)
            {
                var (along, before) = face % 2 == 0 ? (wide, deep) : (deep, wide);
                m.Push();
                m.RY(face * 90).Tr(0, y, before);
                ClayFront(m, along, high, clay, glaze, floor == 0 && face == 0);
                m.Pop();
            }

            (y, wide, deep) = (y + high, wide * .68f, deep * .72f);
        }

        if (words.Option("dome") != "")
        {
            float r = MathF.Min(wide, deep) * 1.05f;
            new Lathe(12, Solid.C(words.Hex("dome", 0))).Turn(m, (y, r * .9f), (y + r * .45f, r), (y + r * .95f, r * .8f),
                (y + r * 1.3f, r * .35f), (y + r * 1.55f, 0));
            new Lathe(5, Buildings.TileGold).Ball(m, new(0, y + r * 1.6f, 0), .11f, .26f);
        }

        return m;
    }

    /// <summary>A round tent of felt with a lit doorway.</summary>
    public static Solid Yurt(Vector3 cloth)
    {
        var m = new Solid();
        var felt = Solid.C(0xF0E2C4);
        new Lathe(16, felt).Turn(m, (0, 2.05f), (1.75f, 2));
        new Lathe(16, cloth).Turn(m, (.15f, 2.07f), (.45f, 2.06f));
        new Lathe(16, cloth) { Stripe = cloth * .7f }.Turn(m, (1.5f, 2.27f), (1.8f, 2.27f));
        new Lathe(16, felt) { Stripe = felt * .85f }.Turn(m, (1.8f, 2.27f), (2.4f, 1.5f), (2.72f, .85f));
        new Lathe(16, cloth)
        {
            Bend = p => p.Y < 2.6f && (int)MathF.Round(MathF.Atan2(p.X, p.Z) * 16 / MathF.Tau) % 2 == 0
                ? new(p.X * 1.4f, 2.3f, p.Z * 1.4f)
                : p,
        }
            .Turn(m, (2.58f, 1.22f), (2.76f, .85f), (3.15f, .15f));
        new Lathe(5, Buildings.TileGold).Turn(m, (3.1f, .2f), (3.35f, .05f), (4, .02f));
        m.Sheet(new(0, 3.55f, 0), new(.8f, 3.7f, .1f), new(.8f, 3.74f, .1f), new(0, 3.95f, 0), cloth, cloth);
        m.Box(0, 0, 1.95f, 1.25f, 1.55f, .4f, cloth * .8f);
        Panel(m, 0, 0, 2.16f, .8f, 1.35f, Paper * new Vector3(.4f, .28f, .2f), Lit);
        return m;
    }

    /// <summary>A wall of rammed earth or brick along x, with battlements.</summary>
    public static Solid Rampart(float length, float high, Vector3 colour)
    {
        var m = new Solid();
        for (float x = -length / 2; x < length / 2; x += 3)
        {
            for (int course = 0; course < 4; course++)
            {
                m.Box(x + 1.5f, course * high / 4, 0, 3, high / 4, 2.2f - course * .14f,
                    colour * (.94f + .1f * MathF.Sin(x * 5 + course * 2.3f)), ao: .88f);
            }

            m.Box(x + .75f, high, .7f, .9f, .6f, .36f, colour);
            m.Box(x + 2.25f, high, .7f, .9f, .6f, .36f, colour);
        }

        return m;
    }

    /// <summary>Two piers, a passage between them, and a hall on top.</summary>
    public static Solid Gatehouse(Words words)
    {
        var colour = Solid.C(words.Hex("wall", 0xA89880));
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            m.Box(side * 3.7f, 0, 0, 3.4f, 4.2f, 4.2f, colour);
            m.Box(side * 1.85f, 0, 1, .16f, 3.3f, 1.8f, Buildings.Red * .7f);
            Panel(m, side * 3.7f, 1.2f, 2.13f, .9f, 2.6f, Buildings.Red * 1.2f);
            Panel(m, side * 3.7f, 2.7f, 2.15f, .5f, .5f, Buildings.TileGold);
            Lights.Lantern(m, new(side * 2.5f, 2.8f, 2.45f), 1.15f);
        }

        m.Box(0, 3.4f, 0, 10.9f, 1, 4.3f, colour * 1.08f);
        m.Append(House(new Words($"house wide=4 deep=1.4 high=1.9 base=.1 timber=red roof={words.Option("roof", "grey")}")),
            Matrix4x4.CreateTranslation(0, 4.4f, 0));
        return m;
    }

    static void Roof(Solid m, float wide, float deep, float high, float ridge, Vector3 tile, Vector3 trim)
    {
        Solid.Lod = 1;
        Buildings.Roof(m, wide, deep, high, ridge, tile, trim);
        Solid.Lod = 0;
    }

    /// <summary>A high one has stairs and a balustrade.</summary>
    static void Terrace(Solid m, float wide, float deep, float high)
    {
        if (high < 1)
        {
            m.Box(0, 0, 0, wide * 2, high, deep * 2, Buildings.Stone);
            return;
        }

        (wide, deep) = (wide + 1, deep + 1);
        m.Box(0, 0, 0, wide * 2, high, deep * 2, Marble * .85f);
        for (int step = 0; step < 7; step++)
        {
            m.Box(0, 0, deep + (6.5f - step) * .3f, 5, high * (step + 1) / 7, .3f, Marble, ao: .5f);
            m.Box(0, 0, deep + (6.5f - step) * .3f + .02f, 1.8f, high * (step + 1) / 7 + .02f, .3f, Buildings.Red, ao: .5f);
        }

        for (float x = 2.7f; x < wide; x += 1.2f)
        {
            foreach (int side in new[] { -1, 1 })
            {
                m.Box(side * x, high, deep - .15f, .2f, .8f, .2f, Marble);
                m.Box(side * (x + .55f), high + .2f, deep - .15f, 1, .36f, .1f, Marble);
            }
        }
    }

    static void Storey(Solid m, float wide, float deep, float high, Colours colours, bool hasDoor)
    {
        for (int face = 0; face < 4; face++)
        {
            var (along, before) = face % 2 == 0 ? (wide, deep) : (deep, wide);
            int bays = face % 2 == 0 ? (int)(along * 1.1f) | 1 : Math.Max(1, (int)(along * 1.1f));
            bays = along > 2 && face % 2 == 0 ? Math.Max(3, bays) : bays;
            float bay = along * 2 / bays;
            m.Push();
            m.RY(face * 90).Tr(0, 0, before);
            for (int i = 0; i < bays; i++)
            {
                float x = -along + (i + .5f) * bay;
                m.Cyl(new(x - bay / 2, 0, 0), new(x - bay / 2, high, 0), .12f, .11f, 5, colours.Timber, caps: false);
                Panel(m, x, high * .26f, 0, bay, high * .74f, colours.Wall);
                Panel(m, x, 0, 0, bay, high * .26f, hasDoor ? Buildings.Stone * (.8f + i % 2 * .1f) : colours.Timber * .62f);
                Panel(m, x, high - .42f, .05f, bay, .3f, colours.Band);
                Panel(m, x, high - .35f, .07f, bay * .36f, .16f, Buildings.TileGold * .85f);
                if (hasDoor && face == 0 && i == bays / 2)
                {
                    Door(m, x, bay - .4f, high * .8f, colours);
                }
                else
                {
                    Window(m, x, high * .36f, bay * .52f, high * .36f, colours.Timber * .55f);
                }
            }

            m.Pop();
        }
    }

    static void Window(Solid m, float x, float y, float wide, float high, Vector3 frame)
    {
        Panel(m, x, y - .07f, .02f, wide + .14f, high + .14f, frame);
        Panel(m, x, y, .035f, wide, high, Paper, Lit);
        for (int bar = 1; bar < 4; bar++)
        {
            Panel(m, x - wide / 2 + bar * wide / 4, y, .05f, .04f, high, frame);
        }

        Panel(m, x, y + high * .24f, .05f, wide, .04f, frame);
        Panel(m, x, y + high * .72f, .05f, wide, .04f, frame);
    }

    /// <summary>Open, behind a short curtain.</summary>
    static void Door(Solid m, float x, float wide, float high, Colours colours)
    {
        Panel(m, x, 0, .02f, wide + .16f, high + .08f, Dark);
        Panel(m, x, 0, .035f, wide, high, Paper * new Vector3(.3f, .2f, .16f), Lit);
        for (int strip = -1; strip <= 1; strip++)
        {
            Panel(m, x + strip * wide / 3, high * .58f, .08f, wide / 3 - .03f, high * .42f, colours.Cloth);
        }

        Panel(m, x, high * .72f, .095f, wide / 6, wide / 6, Buildings.Plaster);
    }

    static void ClayFront(Solid m, float along, float high, Vector3 clay, Vector3 glaze, bool hasDoor)
    {
        m.Box(0, high - .05f, -.1f, along * 2 + .12f, .38f, .32f, clay * 1.14f);
        Panel(m, 0, high - .62f, .02f, along * 2, .16f, glaze);
        int bays = Math.Max(1, (int)(along * 1.25f));
        for (int i = 0; i < bays; i++)
        {
            float x = -along + (i + .5f) * along * 2 / bays;
            m.Box(x, high - .32f, .15f, .14f, .14f, .4f, Buildings.Wood);
            if (!hasDoor || MathF.Abs(x) > 1.1f)
            {
                Arch(m, x, high * .36f, .5f, .62f, glaze * .7f);
            }
        }

        if (hasDoor)
        {
            Arch(m, 0, 0, 1, 1.55f, glaze);
        }
    }

    static void Arch(Solid m, float x, float y, float wide, float high, Vector3 frame)
    {
        foreach (var (more, z, colour, shine) in new[]
        {
            (.09f, .02f, frame, 0f), (0f, .04f, Paper * (y > 0 ? new Vector3(.6f, .5f, .45f) : new Vector3(.3f, .2f, .16f)), Lit),
        })
        {
            float half = wide / 2 + more;
            Panel(m, x, y - more, z, half * 2, high + more, colour, shine);
            m.Inside = new(x, y, -1);
            m.Add(new(x - half, y + high, z), new(x + half, y + high, z), new(x, y + high + half * .9f, z), colour, colour,
                colour, shine);
            m.Inside = Solid.Below;
        }
    }
}
