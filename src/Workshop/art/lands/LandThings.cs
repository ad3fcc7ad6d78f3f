using System.Numerics;

namespace Workshop;

/// <summary>What lands can place beyond the <see cref="Things"/> of towns. Some wear the colour of whoever holds them.</summary>
public static class LandThings
{
    static readonly Dictionary<string, Func<Words, Vector3, Solid>> All = new()
    {
        ["peak"] = (words, _) => Peak((int)words.Number("seed", 1), Solid.C(words.Hex("tint", 0x6E9460))),
        ["tuft"] = (words, _) => Tuft((int)words.Number("seed", 1), Solid.C(words.Hex("tint", 0x6C9A3C))),
        ["stalks"] = (words, _) => Nature.Reeds((int)words.Number("seed", 1)),
        ["pebbles"] = (words, _) => Pebbles((int)words.Number("seed", 1)),
        ["spent"] = (words, _) => Spent((int)words.Number("seed", 1)),
        ["planks"] = (words, _) => Planks(words.Number("length", 6)),
        ["house"] = (words, _) => Strongholds.House(Solid.C(words.Hex("tint", 0x9E8250))),
        ["stilthouse"] = (_, _) => Strongholds.StiltHouse(),
        ["town"] = (words, _) => Strongholds.Town((int)words.Number("rank", 0), Solid.C(words.Hex("roof", 0x4C5F6B)),
            Solid.C(words.Hex("wall", 0xA9A294))),
        ["keep"] = (_, side) => Strongholds.Keep(side),
        ["beacon"] = (_, side) => Strongholds.Beacon(side),
        ["granary"] = (_, side) => Strongholds.Granary(side),
        ["watchtower"] = (_, side) => Strongholds.Watchtower(side),
        ["gatecamp"] = (_, side) => Strongholds.GateCamp(side),
        ["pointer"] = (_, _) => Props.Pointer(),
        ["rampart"] = (words, _) => CityWall.Rampart(words.Number("length", 40), 0),
        ["citywall"] = (words, _) => CityWall.Whole((int)words.Number("harm", 0)),
        ["gatehouse"] = (words, _) => CityWall.Gatehouse((int)words.Number("harm", 0)),
        ["gatewatch"] = (_, _) => CityWall.GateWatch(),
        ["postern"] = (_, _) => CityWall.Postern(),
        ["leaf"] = (_, _) => CityWall.DoorLeaf(),
        ["burstdoors"] = (_, _) => Breach.Doors(),
        ["baskets"] = (words, _) => SiegeWorks.Baskets((int)words.Number("count", 6), (int)words.Number("seed", 1)),
        ["mantlet"] = (_, _) => SiegeWorks.Mantlet(),
        ["boards"] = (words, _) => SiegeWorks.Boards(words.Number("length", 8), (int)words.Number("seed", 1)),
        ["shot"] = (words, _) => SiegeWorks.Shot((int)words.Number("seed", 1)),
        ["fallenladder"] = (words, _) => SiegeWorks.FallenLadder((int)words.Number("seed", 1)),
        ["dropped"] = (words, _) => SiegeWorks.Dropped((int)words.Number("seed", 1), Solid.C(words.Hex("tint", 0xC8341F))),
        ["palisade"] = (words, _) => SiegeWorks.Palisade(words.Number("length", 8), (int)words.Number("seed", 1)),
        ["campfire"] = (_, _) => SiegeWorks.Campfire(),
        ["burnt"] = (_, _) => SiegeWorks.Burnt(),
        ["ram"] = (words, _) => Army.Ram(0, Solid.C(words.Hex("tint", 0xC8341F))),
    };

    public static bool Knows(string name) => All.ContainsKey(name) || Things.All.ContainsKey(name);

    public static Solid Make(Words words, Vector3 side) =>
        All.TryGetValue(words.Name, out var make) ? make(words, side) : Things.All[words.Name](words);

    /// <summary>How much ground a scattered thing needs around its foot; none where troops may walk over it.</summary>
    public static float ReachOf(string name) => name == "peak" ? 3
        : name is "tuft" or "stalks" or "pebbles" or "spent" or "shot" or "dropped" or "fallenladder" or "boards" ? 0
        : 1.2f;

    /// <summary>The faces that are the same for every side, and in white those that are not.</summary>
    public static (Solid Plain, Solid Dyed) Split(Words words)
    {
        var (plain, dyed) = (new Solid(), new Solid());
        foreach (var (white, black) in Make(words, new(.8f)).T.Zip(Make(words, Vector3.Zero).T))
        {
            (white.CA == black.CA ? plain : dyed).T.Add(white);
        }

        return (plain, dyed);
    }

    /// <summary>A steep mountain with two lower ones beside it: wooded at the foot, bare rock above.</summary>
    static Solid Peak(int seed, Vector3 foot)
    {
        const int Around = 8;
        var m = new Solid();
        var random = new Random(seed);
        var rock = Vector3.Lerp(Solid.C(0x8C8678), foot, .25f);
        (float Wide, float High, Vector3 Tint)[] rings =
            [(1, -.12f, foot), (.72f, .2f, foot * 1.1f), (.5f, .52f, Vector3.Lerp(foot, rock, .7f)), (.3f, .84f, rock), (.04f, 1,
                rock * 1.35f)];
        foreach (var (x, z, wide, high) in new[] { (0f, 0f, 2.3f, 4.2f), (1.6f, .7f, 1.6f, 2.6f), (-1.3f, -1f, 1.5f, 1.9f) })
        {
            Vector3 Corner(int ring, int step)
            {
                float angle = (step + ring * .4f) * MathF.Tau / Around,
                    reach = wide * rings[ring].Wide * (.8f + .4f * random.NextSingle());
                return new(x + reach * MathF.Cos(angle),
                    high * (rings[ring].High + (ring % 4 == 0 ? 0 : .14f * random.NextSingle() - .07f)),
                    z + reach * MathF.Sin(angle));
            }

            var corners =
                rings.Select((_, ring) => Enumerable.Range(0, Around).Select(step => Corner(ring, step)).ToArray()).ToArray();
            m.Inside = new(x, -1, z);
            for (int i = 0; i < (rings.Length - 1) * Around; i++)
            {
                var (ring, step, next) = (i / Around, i % Around, (i + 1) % Around);
                float light = .88f + .24f * random.NextSingle();
                m.Quad(corners[ring][step], corners[ring][next], corners[ring + 1][next], corners[ring + 1][step],
                    rings[ring].Tint * light, rings[ring + 1].Tint * light);
            }

            m.Ball(x, high * .97f, z, wide * .09f, .1f, wide * .09f, rings[^1].Tint);
        }

        return m;
    }

    /// <summary>What earlier volleys have left: arrows in the ground.</summary>
    static Solid Spent(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        for (int i = 0; i < 7; i++)
        {
            Vector3 foot = new(random.NextSingle() * 3 - 1.5f, -.05f, random.NextSingle() * 3 - 1.5f),
                top = foot + new Vector3(.35f + .2f * random.NextSingle(), 1.05f, .3f * random.NextSingle() - .15f);
            m.Cyl(foot, top, .035f, .035f, 4, Solid.C(0x7A5A36));
            m.Cyl(Vector3.Lerp(foot, top, .78f), top, .1f, .1f, 4, Solid.C(i % 2 == 0 ? 0xF2E8D0u : 0xD8C49Au));
        }

        return m;
    }

    /// <summary>Long grass with a few flowers.</summary>
    static Solid Tuft(int seed, Vector3 blade)
    {
        var m = new Solid { Mat = FaceMesh.Grass };
        var random = new Random(seed);
        Vector3 root = default;
        for (int i = 0; i < 12; i++)
        {
            root = i % 4 == 0 ? new Vector3(random.NextSingle() * 3 - 1.5f, 0, random.NextSingle() * 3 - 1.5f) : root;
            var outwards = new Vector3(MathF.Cos(i * 1.7f), 0, MathF.Sin(i * 1.7f));
            var tip = root + outwards * .34f + Vector3.UnitY * (.4f + .35f * random.NextSingle());
            m.Cyl(root + outwards * .08f, tip, .1f, 0, 3, blade * (.7f + .6f * random.NextSingle()), 0, .45f, false);
            if (i % 7 == 0)
            {
                m.Box(tip.X, tip.Y - .05f, tip.Z, .13f, .08f, .13f, Solid.C(seed == 1 ? 0xF4E7CBu : 0xF0C04A));
            }
        }

        return m;
    }

    /// <summary>Stones so low that troops may walk over them.</summary>
    static Solid Pebbles(int seed)
    {
        var m = new Solid();
        var random = new Random(seed);
        foreach (float size in new[] { .36f, .22f, .15f })
        {
            var at = new Vector3(random.NextSingle() * 1.6f - .8f, 0, random.NextSingle() * 1.6f - .8f);
            m.Cyl(at, at + new Vector3(.03f, size * .5f, 0), size, size * .6f, 5,
                Solid.C(0xA39A8C) * (.8f + .3f * random.NextSingle()), 0, .5f);
        }

        return m;
    }

    /// <summary>A bridge so flat that marchers needn't know of it.</summary>
    static Solid Planks(float length)
    {
        var m = new Solid();
        for (int i = 0; i < length * 2; i++)
        {
            m.Box(0, 0, -length / 2 + .25f + i * .5f, 2.4f, .08f, .46f, Solid.C(0xB88A56) * (i % 3 == 0 ? .85f : 1));
        }

        foreach (int side in new[] { -1, 1 })
        {
            m.Box(side * 1.2f, .5f, 0, .12f, .1f, length, Buildings.Red);
            for (int post = 0; post <= 4; post++)
            {
                m.Box(side * 1.2f, 0, length * (post / 4f - .5f), .18f, .75f, .18f, Buildings.Red);
            }
        }

        return m;
    }
}
